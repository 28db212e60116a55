/*
 * Checks which records forgetRecords removes from a journal once an address has given up its
 * account. Each run fills a database client that stays offline with dated records, lets
 * forgetRecords work on it, and compares the names still there with the expected ones.
 */
import assert from 'node:assert/strict';
import test from 'node:test';
import { initializeApp } from 'firebase-admin/app';
import { getDatabase } from 'firebase-admin/database';
import { forgetRecords } from '../journal.js';

/**
 * In the order of their character codes, so keys written with these digits sort as their moments
 * do.
 */
const letters = '-0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ_abcdefghijklmnopqrstuvwxyz';
const end = Date.parse('2026-12-20T06:35:21Z');
let made = 0;

// A key as the database makes it: its moment, then what tells it from others.
const keyAt = time => [...Array(8).keys()].map(place => letters[Math.floor(time / 64 ** (7 - place)) % 64]).join('') + `${made++}`.padStart(12, '0');

// The service's own client, which answers from its memory as long as it has no line. It only can't say then that something is written.
function journalOf(records) {
  // An app's name must be unique. Filling the first journal moves the counter from 0 to 1207, so
  // the second gets another name.
  const database = getDatabase(initializeApp({ databaseURL: 'http://127.0.0.1:9?ns=journal' }, `${made}`));
  database.goOffline();
  const root = database.ref();
  root.set(Object.fromEntries(records.map(([time, record]) => [keyAt(time), record])));
  return {
    orderByChild: field => root.orderByChild(field),
    update: changes => void root.update(changes),
    names: async () => Object.values((await root.once('value')).val() ?? {}).map(record => record.name).sort().join(' '),
  };
}

/**
 * An empty address leaves the field out altogether, as for a device that nobody has signed in on.
 */
const record = (name, emailID, deviceID) => ({ name, deviceID, ...emailID && { emailID } });

for (const { what, isBack, left } of [
  { what: 'All goes that an account and its devices have left, and nothing of others', isBack: false, left: 'Ben BensTablet Stranger' },
  { what: 'What an address has noted since it has an account again stays', isBack: true, left: 'AnnAgain Ben BensTablet Stranger' },
])
  test(what, async () => {
    // Ann's tablet also holds records without an address and from others. The 1200 older ones make
    // sure that a long journal is emptied too.
    const journal = journalOf([
      [end - 9, record('Ann', 'ann@example.com', 'tablet')],
      [end - 8, record('BeforeAnn', '', 'tablet')],
      [end - 7, record('Ben', 'ben@example.com', 'tablet')],
      [end - 6, record('GoneLongAgo', 'cid@example.com', 'tablet')],
      [end - 5, record('BensTablet', 'ben@example.com', 'other')],
      [end - 4, record('Stranger', '', 'other')],
      [end + 5, record('AnnAgain', 'ann@example.com', 'tablet')],
      ...Array.from({ length: 1200 }, (_, place) => [end - 2000 + place, record('Ann', 'ann@example.com', 'tablet')]),
    ]);

    await forgetRecords(journal, 'ann@example.com', time => !isBack || time <= end, async mail => mail === 'ben@example.com');

    assert.equal(await journal.names(), left);
  });
