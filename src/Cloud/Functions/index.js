// What the game's cloud does that no rule can say. docs/cloud.md tells why, and how all of it comes into a project.
import { createHash, randomBytes } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { initializeApp } from 'firebase-admin/app';
import { getAuth } from 'firebase-admin/auth';
import { FieldValue, getFirestore } from 'firebase-admin/firestore';
import { logger, setGlobalOptions } from 'firebase-functions';
import { HttpsError, onCall } from 'firebase-functions/https';
import { beforeUserCreated } from 'firebase-functions/identity';
import { defineSecret, defineString, expr, projectID } from 'firebase-functions/params';
import { onSchedule } from 'firebase-functions/scheduler';
import { runWith } from 'firebase-functions/v1';
import { ask, drawKey, idFor, isReader } from './accounts.js';
import { forget, hasAccount, hasReader } from './forgetting.js';
import { isKind, needsKey, write } from './letters.js';

const mailServer = defineSecret('MAIL_SERVER'); // smtps://USER:PASSWORD@HOST
const mailSender = defineString('MAIL_SENDER', { description: 'The address from which the game writes to families' });
const gameKey = defineString('GAME_KEY', { description: 'The "key" of cloud.json' });
const site = defineString('SITE', { default: expr`https://${projectID}.web.app`, description: 'Where the pages lie that mails lead to' });

const firstKey = 'SecretKeyForNewUser'; // the only mail whose key opens an account
const hour = 3_600_000; // in milliseconds
const linkLife = 24 * hour; // as long as the game takes the key beside it
const mostToOne = 10; // mails an hour from one caller to one address: a family's first evening takes four
const mostFromAll = 30; // to one address
const mostToAll = 200; // from one caller: at a school's evening forty families are behind one network

const keyWords = new Set(readFileSync(new URL('key-words.txt', import.meta.url), 'utf8').split(/\r?\n/).filter(word => word)); // the game has the same

initializeApp();
setGlobalOptions({ maxInstances: 10 });
const [accounts, documents] = [getAuth(), getFirestore()];

/** Anybody can call it, for any address. So a mail has room for a key, and for no sentence or link of the caller's. */
export const sendMail = onCall({ secrets: [mailServer] }, async ({ data, auth, rawRequest }) => {
  const { mailType: kind, mailID: address, sKey: given = '', ...more } = data ?? {};
  if (!isKind(kind) || !isAddress(address) || needsKey(kind) && kind !== firstKey && !isKey(given) || Object.values(more).some(value => value !== ''))
    throw new HttpsError('invalid-argument', 'A mail of the game has room for a key alone.');
  if (kind === 'AccountDeletion')
    return; // it has gone by itself

  const mail = address.toLowerCase();
  const key = kind === firstKey ? drawKey() : given; // or whoever has the mail sent would know the key of her account
  const takeBack = await count(mail, callerOf(rawRequest), auth?.token);
  try {
    // Who asks for a first key may have an account, as the game can't always know: then a first one would open nothing. The caller learns of neither.
    if (![firstKey, 'ForgotSecretKey'].includes(kind))
      await post(mail, kind, { key });
    else if (await hasAccount(mail))
      await post(mail, 'ForgotSecretKey', { link: await linkToNewKey(mail) });
    else if (kind === firstKey)
      await post(mail, kind, { key, link: await linkToBegin(mail, key) });
  } catch (refusal) {
    await takeBack(); // none has left, and the mail server may be well again soon
    throw refusal;
  }
});

/** He has said yes behind the link of a mail with a key: so he reads the mails to this address, and gets its account. */
export const begin = onCall(async ({ data }) => {
  const { mail, key, proof } = data ?? {};
  const link = documents.doc(`beginnings/${hash(mail, key, proof)}`);
  if (!((await link.get()).get('until')?.toMillis() > Date.now()))
    throw new HttpsError('not-found', 'This link is too old, or was used.');

  try {
    await beginAccount(mail, key);
  } catch (refusal) {
    // Perhaps he has said yes to another mail before: its key stands there.
    throw refusal.code === 'auth/email-already-exists' ? new HttpsError('already-exists', 'There is an account.') : refusal;
  }
  await link.delete();
});

/** He has forgotten his key, and has typed a new one behind the link of a mail. */
export const takeNewKey = onCall(async ({ data }) => {
  const { mode, oobCode, newPassword } = data ?? {};
  const link = { oobCode: `${oobCode}` };
  const { email, requestType } = await reset(link); // without a new key the service only tells what a link is for
  if (mode !== 'resetPassword' || requestType !== 'PASSWORD_RESET' || typeof newPassword !== 'string' || newPassword === '')
    throw new HttpsError('not-found', 'This link is for something else.');

  await reset({ ...link, newPassword });
  for (let tries = 10; tries > 0; tries--) {
    const account = await accounts.getUserByEmail(email);
    if (isReader(account))
      return;

    // Somebody else has only let it take this address. He could take it away again, with all that it would have by then.
    await accounts.deleteUser(account.uid);
    try {
      await beginAccount(email, newPassword);
      return;
    } catch (refusal) {
      if (refusal.code !== 'auth/email-already-exists' || tries === 1)
        throw refusal; // else another account of his was quicker, and he has one less now
    }
  }
});

/** Or whoever asks fastest would get the account, with the letters that wait for its address. */
export const refuseStrangers = beforeUserCreated(() => {
  throw new HttpsError('permission-denied', 'An account begins behind the link of a mail.');
});

/** An account is gone: so goes all that was its own, and its reader is told. */
export const forgetAccount = runWith({ secrets: [mailServer.name], timeoutSeconds: 540 }).auth.user().onDelete(async (account, { timestamp }) => {
  if (!isReader(account))
    return; // what lies at an address that he has only taken isn't his

  const [mail, at] = [account.email, new Date(timestamp)];
  await documents.doc(`endings/${hash(mail)}`).set({ mail, at });
  const isBack = await hasReader(mail); // he would take the mail for the end of his new one
  await Promise.all([isBack || post(mail, 'AccountDeletion', {}).catch(logger.error), forget(mail, at).catch(logger.error)]); // the rest is tried again
});

/** A sign-in on another device holds for an hour after its account is gone. What that has sent goes, too. */
export const forgetRest = onSchedule({ schedule: 'every 30 minutes', timeoutSeconds: 540 }, async () => {
  const over = await documents.collection('endings').where('at', '<', new Date(Date.now() - hour)).get();
  // None waits for another that has left too much.
  await Promise.all(over.docs.map(ending => forget(ending.get('mail'), ending.get('at').toDate()).then(() => ending.ref.delete()).catch(logger.error)));
});

const beginAccount = (mail, key) => accounts.createUser({ uid: idFor(mail), email: mail, emailVerified: true, password: key });

async function reset(body) {
  const { error, ...answer } = await ask('resetPassword', body, gameKey.value());
  if (!error)
    return answer;

  const { message } = error;
  throw message.startsWith('WEAK_PASSWORD') ? new HttpsError('invalid-argument', message)
    : /OOB_CODE|^USER_/.test(message) ? new HttpsError('not-found', message)
    : new Error(message); // the makers find it in the log, and another link wouldn't help her
}

// Nobody uses up the mails that another needs. Whoever is signed in gets his own, however many others have asked for.
async function count(mail, caller, { uid, email, email_verified: emailVerified } = {}) {
  const isOwn = email === mail && isReader({ uid, email, emailVerified });
  const limits = isOwn ? [[hash('own', mail), mostToOne]] : [[hash('to', mail, caller), mostToOne], [hash('to', mail), mostFromAll], [hash('from', caller), mostToAll]];
  const now = Date.now();
  await documents.runTransaction(async change => {
    const found = await change.getAll(...limits.map(([who]) => documents.doc(`mailCounts/${who}`)));
    found.forEach((document, place) => {
      const times = (document.get('times') ?? []).filter(time => time > now - hour);
      if (times.length >= limits[place][1])
        throw new HttpsError('resource-exhausted', 'So many mails an hour are enough.');
      change.set(document.ref, { times: [...times, now], until: new Date(now + hour) });
    });
  });
  // The wider limits go on: whoever names addresses that don't exist is refused by the mail server, too.
  return () => documents.doc(`mailCounts/${limits[0][0]}`).update({ times: FieldValue.arrayRemove(now) });
}

// What it opens stands behind the "#", which no server is sent and no log keeps. Of the key there is only a hash here, with a proof that nobody can guess.
async function linkToBegin(mail, key) {
  const proof = randomBytes(16).toString('base64url');
  await documents.doc(`beginnings/${hash(mail, key, proof)}`).set({ until: new Date(Date.now() + linkLife) });
  return `${site.value()}/begin#${new URLSearchParams({ mail, key, proof })}`;
}

async function linkToNewKey(mail) {
  const { searchParams } = new URL(await accounts.generatePasswordResetLink(mail));
  return `${site.value()}/new-key?${new URLSearchParams({ mode: 'resetPassword', oobCode: searchParams.get('oobCode') })}`;
}

const post = (mail, kind, values) => write(mailServer.value(), mailSender.value(), mail, kind, values);

const hash = (...parts) => createHash('sha256').update(JSON.stringify(parts)).digest('hex');

// One of those that the game draws, a word and two digits. Whoever could choose it would have the game write to any parent what he likes.
const isKey = text => typeof text === 'string' && /^\D+\d\d$/.test(text) && keyWords.has(text.slice(0, -2));

// One address and nothing else: no list, no name, and nothing that leads to another document. An account's id has no room for a longer one.
const isAddress = text => typeof text === 'string' && text.length <= 110 && /^[^\s@/<>()[\]\\,;:"]+@([a-z0-9-]+\.)+[a-z0-9-]+$/i.test(text);

// The service adds the true address of whoever calls after all that he says himself. With IPv6 a house can have all that begin with the same three groups.
function callerOf(request) {
  const address = (request.get('x-forwarded-for')?.split(',').at(-1).trim() ?? request.ip ?? '').replace(/^::ffff:/i, '');
  const zeros = ':0'.repeat(Math.max(9 - address.split(':').length, 0)); // as many as "::" stands for
  return address.replace('::', `${zeros}:`).split(':').slice(0, 3).join(':');
}
