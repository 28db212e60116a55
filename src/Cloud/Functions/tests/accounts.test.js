import assert from 'node:assert/strict';
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { createServer, request } from 'node:http';
import { text } from 'node:stream/consumers';
import test from 'node:test';
import { fileURLToPath } from 'node:url';

// On the emulators of accounts and documents alone.
const { FIREBASE_AUTH_EMULATOR_HOST: accountsHost, FIRESTORE_EMULATOR_HOST: documentsHost } = process.env;
const skip = !accountsHost || !documentsHost;
Object.assign(process.env, { GCLOUD_PROJECT: 'demo-game', FIREBASE_CONFIG: '{"projectId":"demo-game"}', GAME_KEY: 'any' });
const [{ sendMail, takeNewKey }, { ask, idFor }, { getAuth }] = await Promise.all([import('../index.js'), import('../accounts.js'), import('firebase-admin/auth')]);

const address = name => `${name}+${Date.now()}@example.com`;
const askAsPlayer = (what, body) => ask(what, { returnSecureToken: true, ...body }, 'any');
const take = (oobCode, newPassword) => takeNewKey.run({ data: { mode: 'resetPassword', oobCode, newPassword } });

// There is no document, but he may ask for it.
async function mayRead({ idToken }, mail) {
  const answer = await fetch(`http://${documentsHost}/v1/projects/demo-game/databases/(default)/documents/players/${mail}`, { headers: { authorization: `Bearer ${idToken}` } });
  return answer.status === 404;
}

// The service's own mails, oldest first.
async function findMails(isIt) {
  const { oobCodes } = await (await fetch(`http://${accountsHost}/emulator/v1/projects/demo-game/oobCodes`)).json();
  return oobCodes.filter(isIt);
}

const newestCode = async isIt => (await findMails(isIt)).at(-1).oobCode;

test('Only who reads the mails to an address gets in there, whatever an account of somebody else has taken', { skip }, async () => {
  const [mail, his, other] = ['ann', 'his', 'other'].map(address);
  await getAuth().createUser({ uid: idFor(his), email: his, emailVerified: true, password: 'stolen42' });
  const stranger = await askAsPlayer('signInWithPassword', { email: his, password: 'stolen42' });
  assert.equal(await mayRead(stranger, his), true);
  const taken = await askAsPlayer('update', { idToken: stranger.idToken, email: mail });
  assert.equal(await mayRead(taken, mail), false);

  // This mail comes to an address of his, and its code only tells what it is for.
  await askAsPlayer('sendOobCode', { requestType: 'VERIFY_AND_CHANGE_EMAIL', idToken: taken.idToken, newEmail: other });
  const code = await newestCode(({ newEmail }) => newEmail === other);
  for (const key of [undefined, null, '', [], [''], 'garden42'])
    await assert.rejects(take(code, key), { code: 'not-found' });

  // Her own does more, and he can't take that back.
  await askAsPlayer('sendOobCode', { requestType: 'PASSWORD_RESET', email: mail });
  await take(await newestCode(({ email, requestType }) => email === mail && requestType === 'PASSWORD_RESET'), 'garden42');
  const reader = await askAsPlayer('signInWithPassword', { email: mail, password: 'garden42' });
  assert.equal(await mayRead(reader, mail), true);
  assert.ok((await askAsPlayer('update', { oobCode: await newestCode(({ email, requestType }) => email === his && requestType === 'RECOVER_EMAIL') })).error);
  assert.ok((await askAsPlayer('lookup', { idToken: taken.idToken })).error);

  // Elsewhere she is nobody, also when she comes back from there.
  const away = await askAsPlayer('update', { idToken: reader.idToken, email: other });
  assert.equal(await mayRead(away, other), false);
  assert.equal(await mayRead(await askAsPlayer('update', { idToken: away.idToken, email: mail }), mail), false);
});

// As a real project does at first.
async function hideWhoHasAccount(isHidden) {
  const body = JSON.stringify({ emailPrivacyConfig: { enableImprovedEmailPrivacy: isHidden } });
  await fetch(`http://${accountsHost}/emulator/v1/projects/demo-game/config`, { method: 'PATCH', headers: { authorization: 'Bearer owner', 'content-type': 'application/json' }, body });
}

test('Nobody uses up the mails that somebody else needs', { skip }, async context => {
  await hideWhoHasAccount(true);
  context.after(() => hideWhoHasAccount(false));
  const [mail, friend] = ['ann', 'friend'].map(address);
  const house = `2001:db8:${Date.now() % 10_000}`;
  const send = (caller, token, mailID = mail) => {
    const request = { data: { mailType: 'ForgotSecretKey', mailID }, auth: token && { token }, rawRequest: { get: () => `10.0.0.1, ${caller}` } };
    return sendMail.run(request).then(() => 'sent', ({ code }) => code); // nobody has an account here, so none really goes
  };
  for (let count = 0; count < 10; count++)
    assert.equal(await send(`${house}:${count}::1`), 'sent');

  assert.equal(await send(`${house}::1`), 'resource-exhausted');
  assert.equal(await send('2001:db9:1::1'), 'sent'); // in another house
  for (const alike of [`${mail}.`, mail.replace('exam', 'exam\u00ad'), mail.replace('example', '\uff45xample')]) // to a mail server all are hers
    assert.equal(await send('2001:db9:1::1', undefined, alike), 'invalid-argument');
  assert.equal(await send(`${house}::1`, { uid: idFor(friend), email: mail, email_verified: true }), 'resource-exhausted'); // he has only taken her address
  assert.equal(await send(`${house}::1`, { uid: idFor(mail), email: mail, email_verified: true }), 'sent');
});

test('Forty families make their accounts at a school, on its one network, and nobody sends mails without end', { skip }, async () => {
  const school = `${Date.now()}`;
  const send = family => sendMail.run({ data: { mailType: 'ForgotSecretKey', mailID: address(`family${family}`) }, rawRequest: { get: () => school } }).then(() => true, () => false);
  let sent = 0;
  while (sent < 1000 && await send(sent))
    sent++;
  assert.ok(sent >= 4 * 40 && sent < 1000, `${sent} mails`);
});

test('A mail that the mail server refuses is not counted', { skip }, async () => {
  Object.assign(process.env, { MAIL_SERVER: 'smtp://127.0.0.1:9', MAIL_SENDER: 'game@example.com' }); // nobody answers there
  const [mail, caller] = [address('ann'), `${Date.now()}`];
  const send = mailType => sendMail.run({ data: { mailType, mailID: mail, sKey: 'acorn42' }, rawRequest: { get: () => caller } }).then(() => 'sent', ({ code }) => code);
  for (let count = 0; count < 10; count++)
    assert.notEqual(await send('SecretKeyForExistingUser'), 'sent');
  assert.equal(await send('ForgotSecretKey'), 'sent');
});

test('Who chooses a new key asks for another link only where that helps', async context => {
  let message;
  context.mock.method(globalThis, 'fetch', async () => Response.json({ error: { message } }));
  const codes = { EXPIRED_OOB_CODE: 'not-found', USER_DISABLED: 'not-found', 'WEAK_PASSWORD : Too short': 'invalid-argument', 'QUOTA_EXCEEDED : Too many': undefined, 'API key not valid.': undefined };
  for (message in codes)
    await assert.rejects(take('any', 'garden42'), refusal => refusal.code === codes[message]);
});

test('Each family of an old project gets one mail for a new key, also where the service has none for another', { skip }, async context => {
  const [refused, mail] = ['a', 'b'].map(address);
  for (const email of [refused, mail])
    await getAuth().createUser({ uid: email, email, password: 'garden42' }); // they come in this order

  // Stands before the emulator, which never refuses one.
  const service = createServer(async (call, answer) => {
    const [{ method, headers, url }, body] = [call, await text(call)];
    if (url.includes('sendOobCode') && body.includes(refused))
      answer.writeHead(400).end('{ "error": { "message": "RESET_PASSWORD_EXCEED_LIMIT" } }');
    else
      request(`http://${accountsHost}${url}`, { method, headers }, reply => reply.pipe(answer.writeHead(reply.statusCode, reply.headers))).end(body);
  }).listen(0, '127.0.0.1');
  context.after(() => service.close());
  await once(service, 'listening');

  const env = { ...process.env, FIREBASE_AUTH_EMULATOR_HOST: `127.0.0.1:${service.address().port}` };
  for (let day = 0; day < 2; day++)
    await once(spawn(process.execPath, [fileURLToPath(new URL('../mail-all.js', import.meta.url)), 'any'], { env }), 'exit');
  assert.equal((await findMails(({ email }) => email === mail)).length, 1);
});
