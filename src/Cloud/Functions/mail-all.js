// For a project that had families before its rules: has a mail with a link for a new key sent to all accounts whose reader nobody knows.
// The service sends so many a day. Whoever has a new key is left out the next time:
//     GOOGLE_APPLICATION_CREDENTIALS=account.json node mail-all.js KEY          (the "key" of cloud.json)
import { initializeApp } from 'firebase-admin/app';
import { getAuth } from 'firebase-admin/auth';
import { ask, isReader } from './accounts.js';

initializeApp();
const [key] = process.argv.slice(2);
let mailed = 0;
for (let page; page !== '';) {
  const { users, pageToken = '' } = await getAuth().listUsers(1000, page);
  for (const { email } of users.filter(user => user.email && !isReader(user))) {
    const { error } = await ask('sendOobCode', { requestType: 'PASSWORD_RESET', email }, key);
    if (error)
      throw new Error(`${mailed} mails were sent, then the service said: ${error.message}`);
    mailed++;
  }
  page = pageToken;
}
console.log(`${mailed} mails were sent.`);
