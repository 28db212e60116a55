import { getApp } from 'firebase-admin/app';
import { getAuth } from 'firebase-admin/auth';
import { getDatabase } from 'firebase-admin/database';
import { getFirestore } from 'firebase-admin/firestore';
import { getStorage } from 'firebase-admin/storage';
import { forgetRecords } from './journal.js';

/** Deletes what an account has left that ended at this moment; one part also where another fails. If its address has one again, all that is newer stays. */
export async function forget(mail, end) {
  const { databaseURL, storageBucket } = getApp().options;
  const isBack = await hasAccount(mail);
  const isOver = time => !isBack || time <= end.getTime();
  const parts = await Promise.allSettled([
    forgetDocuments(getFirestore().collection('players').doc(mail), isOver),
    storageBucket && forgetFiles(getStorage().bucket(), mail, isOver),
    databaseURL && forgetRecords(getDatabase().ref(), mail, isOver, hasAccount),
  ]);
  const faults = parts.filter(part => part.reason).map(part => part.reason);
  if (faults.length > 0)
    throw new AggregateError(faults, faults.join('; '));
}

async function hasAccount(mail) {
  const { users } = await getAuth().getUsers([{ email: mail }]);
  return users.length > 0;
}

async function forgetDocuments(document, isOver) {
  const below = await Promise.all((await document.listCollections()).map(collection => collection.listDocuments()));
  await Promise.all(below.flat().map(other => forgetDocuments(other, isOver)));
  const { exists, updateTime } = await document.get();
  if (exists && isOver(updateTime.toMillis()))
    await document.delete({ lastUpdateTime: updateTime });
}

async function forgetFiles(bucket, mail, isOver) {
  const [isThere] = await bucket.exists(); // some projects keep no files
  const [files] = isThere ? await bucket.getFiles({ prefix: `save-data/${mail}/` }) : [[]];
  await Promise.all(files.filter(file => isOver(Date.parse(file.metadata.updated))).map(file => file.delete({ ignoreNotFound: true })));
}
