import assert from 'node:assert/strict';
import test from 'node:test';

// On the emulators of accounts and documents alone.
const isHere = 'FIRESTORE_EMULATOR_HOST' in process.env && 'FIREBASE_AUTH_EMULATOR_HOST' in process.env;
Object.assign(process.env, { GCLOUD_PROJECT: 'demo-game', FIREBASE_CONFIG: '{"projectId":"demo-game"}' });
const [{ forgetRest }, { idFor }, { forget }, { getAuth }, { getFirestore }] =
  await Promise.all([import('../index.js'), import('../accounts.js'), import('../forgetting.js'), import('firebase-admin/auth'), import('firebase-admin/firestore')]);
const documents = getFirestore();
const address = name => `${name}+${Date.now()}@example.com`;

test('What another device has still sent goes an hour later, but not what a new account has', { skip: !isHere }, async () => {
  const hour = 3_600_000;
  const [gone, taken, back, fresh] = ['gone', 'taken', 'back', 'fresh'].map(address);
  await getAuth().createUser({ uid: idFor(back), email: back, emailVerified: true, password: 'garden42' });
  await getAuth().createUser({ uid: idFor(address('stranger')), email: taken, password: 'stolen42' }); // the address is free, and his account has taken it
  for (const [mail, age] of [[gone, 2 * hour], [taken, 2 * hour], [back, 2 * hour], [fresh, hour / 2]]) {
    await documents.doc(`players/${mail}/profiles/Ann`).set({ name: 'Ann' }); // nothing lies above it any more
    await documents.doc(`endings/${mail}`).set({ mail, at: new Date(Date.now() - age) });
  }

  await forgetRest.run({});

  const left = async path => (await documents.doc(path).get()).exists;
  assert.deepEqual(await Promise.all([gone, taken, back, fresh].map(mail => left(`players/${mail}/profiles/Ann`))), [false, false, true, true]);
  assert.deepEqual(await Promise.all([gone, taken, back, fresh].map(mail => left(`endings/${mail}`))), [false, false, false, true]);
});

test('An account that ends is no longer among the friends of other families', { skip: !isHere }, async () => {
  const [gone, friend, asking, strict] = ['gone', 'friend', 'asking', 'strict'].map(address);
  const own = `players/${gone}/profiles/Bob`;
  const there = [
    `players/${friend}/profiles/Ann/friends/${gone}`, `players/${friend}/profiles/Ann/tribesInfo/T1/playersInfo/${gone}`, `players/${friend}/senders/${gone}`, `players/${friend}/invitesInfo/T2`,
    `players/${asking}/profiles/Cid/friends/${gone}`,
  ];
  const kept = [`players/${friend}/profiles/Ann/friends/${asking}`, `players/${friend}/invitesInfo/T3`, `players/${strict}/senders/${gone}`];
  for (const path of [...there, ...kept, `${own}/friends/${friend}`, `${own}/tribesInfo/T4/playersInfo/${strict}`, `players/${gone}/senders/${asking}`])
    await documents.doc(path).set({ tribeId: path.includes(strict) ? '' : 'T', ownerEmailId: path.endsWith('T3') ? asking : gone });

  await forget(gone, new Date());

  const found = await Promise.all([...there, ...kept].map(path => documents.doc(path).get()));
  assert.deepEqual(found.filter(({ exists }) => exists).map(({ ref }) => ref.path), kept);
});
