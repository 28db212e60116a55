// For a project that had families before its rules: has a mail with a link for a new key sent to all accounts whose reader nobody knows.
// The service sends so many a day. The next time it goes on with those who have got none:
//     GOOGLE_APPLICATION_CREDENTIALS=account.json node mail-all.js KEY          (the "key" of cloud.json)
import { initializeApp } from 'firebase-admin/app';
import { getAuth } from 'firebase-admin/auth';
import { ask, isReader } from './accounts.js';

initializeApp();
const [key] = process.argv.slice(2);
const accounts = getAuth();

// What the service says of one account alone: it keeps nobody else waiting.
const isItsOwn = /^(EMAIL_NOT_FOUND|INVALID_EMAIL|INVALID_RECIPIENT_EMAIL|RESET_PASSWORD_EXCEED_LIMIT|USER_DISABLED)/;

let mailed = 0;
for (let page; page !== '';) {
  const { users, pageToken = '' } = await accounts.listUsers(1000, page);
  for (const { uid, email } of users.filter(user => user.email && !isReader(user) && !user.customClaims?.isMailed)) {
    const { error } = await ask('sendOobCode', { requestType: 'PASSWORD_RESET', email }, key);
    if (!error) {
      await accounts.setCustomUserClaims(uid, { isMailed: true });
      mailed++;
    } else if (isItsOwn.test(error.message))
      console.log(`None went to ${email}: ${error.message}`);
    else
      throw new Error(`${mailed} mails were sent, then the service said: ${error.message}`);
  }
  page = pageToken;
}
console.log(`${mailed} mails were sent.`);
