import { getApp } from 'firebase-admin/app';
import { getAuth } from 'firebase-admin/auth';
import { getDatabase } from 'firebase-admin/database';
import { getFirestore } from 'firebase-admin/firestore';
import { getStorage } from 'firebase-admin/storage';
import { isReader } from './accounts.js';
import { forgetRecords } from './journal.js';

const atOnce = 100; // documents or families that are looked at together: an account can name any number

/** Deletes what an account has left that ended at this moment; one part also where another fails. If its address has one again, all that is newer stays. */
export async function forget(mail, end) {
  const { databaseURL, storageBucket } = getApp().options;
  const isBack = await hasReader(mail);
  const isOver = time => !isBack || time <= end.getTime();
  const parts = await Promise.allSettled([
    forgetDocuments(getFirestore().collection('players').doc(mail), isOver, isBack),
    storageBucket && forgetFiles(getStorage().bucket(), mail, isOver),
    databaseURL && forgetRecords(getDatabase().ref(), mail, isOver, hasAccount),
  ]);
  const faults = parts.filter(part => part.reason).map(part => part.reason);
  if (faults.length > 0)
    throw new AggregateError(faults, faults.join('; '));
}

/** Whether somebody who reads the mails to this address has an account there. One of a stranger may have taken it. */
export const hasReader = async mail => (await findAccounts(mail)).some(isReader);

export const hasAccount = async mail => (await findAccounts(mail)).length > 0;

const findAccounts = async mail => (await getAuth().getUsers([{ email: mail }])).users;

async function forgetDocuments(home, isOver, isBack) {
  const known = await Promise.all((await findCircle(home)).map(place => place.listDocuments()));
  const families = [...new Set(known.flat().map(({ id }) => id))].slice(0, atOnce); // nobody plays with more
  await Promise.all(families.map(family => leave(home.parent.doc(family), home.id, isOver)));
  if (!isBack)
    return getFirestore().recursiveDelete(home); // the fastest way

  for (const left = [home]; left.length > 0;) {
    const part = left.splice(-atOnce);
    const below = await Promise.all(part.map(document => document.listCollections()));
    for (const collection of below.flat())
      for (const document of await collection.listDocuments())
        left.push(document); // found also when nothing lies above it any more
    const found = await getFirestore().getAll(...part);
    await Promise.all(found.map(document => forgetDocument(document, isOver)));
  }
}

async function forgetDocument({ exists, ref, updateTime }, isOver) {
  if (exists && isOver(updateTime.toMillis()))
    await ref.delete({ lastUpdateTime: updateTime });
}

// The game takes an account out of other families before it deletes it. Where the makers have ended one, nobody has done that, and whoever gets its address next would see their children.
async function leave(family, mail, isOver) {
  const letters = await family.collection('invitesInfo').where('ownerEmailId', '==', mail).get();
  const places = await Promise.all((await findCircle(family)).map(place => place.doc(mail).get()));
  const isNo = found => found.ref.parent.id === 'senders' && found.get('tribeId') === ''; // the family wants no more letters from there, whoever writes them
  await Promise.all([...letters.docs, ...places].filter(found => !isNo(found)).map(found => forgetDocument(found, isOver)));
}

// Where a family names whom it plays with, and who has written to it.
async function findCircle(home) {
  const children = (await home.collection('profiles').listDocuments()).slice(0, atOnce);
  const tribes = await Promise.all(children.map(child => child.collection('tribesInfo').listDocuments()));
  return [...children.map(child => child.collection('friends')), ...tribes.flat().map(tribe => tribe.collection('playersInfo')), home.collection('senders')];
}

async function forgetFiles(bucket, mail, isOver) {
  const [isThere] = await bucket.exists(); // some projects keep no files
  const [files] = isThere ? await bucket.getFiles({ prefix: `save-data/${mail}/` }) : [[]];
  await Promise.all(files.filter(file => isOver(Date.parse(file.metadata.updated))).map(file => file.delete({ ignoreNotFound: true })));
}
