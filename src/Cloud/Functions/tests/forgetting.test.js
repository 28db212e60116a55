import assert from 'node:assert/strict';
import test from 'node:test';

// On the emulators of accounts and documents alone.
const isHere = 'FIRESTORE_EMULATOR_HOST' in process.env && 'FIREBASE_AUTH_EMULATOR_HOST' in process.env;

test('What another device has still sent goes an hour later, but not what a new account has', { skip: !isHere }, async () => {
  Object.assign(process.env, { GCLOUD_PROJECT: 'demo-game', FIREBASE_CONFIG: '{"projectId":"demo-game"}' });
  const { forgetRest } = await import('../index.js');
  const { getAuth } = await import('firebase-admin/auth');
  const { getFirestore } = await import('firebase-admin/firestore');
  const documents = getFirestore();
  const hour = 3_600_000;
  const address = name => `${name}+${Date.now()}@example.com`;
  const [gone, back, fresh] = ['gone', 'back', 'fresh'].map(address);
  await getAuth().createUser({ email: back, password: 'garden42' });
  for (const [mail, age] of [[gone, 2 * hour], [back, 2 * hour], [fresh, hour / 2]]) {
    await documents.doc(`players/${mail}/profiles/Ann`).set({ name: 'Ann' }); // nothing lies above it any more
    await documents.doc(`endings/${mail}`).set({ mail, at: new Date(Date.now() - age) });
  }

  await forgetRest.run({});

  const left = async path => (await documents.doc(path).get()).exists;
  assert.deepEqual(await Promise.all([gone, back, fresh].map(mail => left(`players/${mail}/profiles/Ann`))), [false, true, true]);
  assert.deepEqual(await Promise.all([gone, back, fresh].map(mail => left(`endings/${mail}`))), [false, false, true]);
});
