// Each record's key begins with its moment, in these letters.
const letters = '-0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ_abcdefghijklmnopqrstuvwxyz';
const timeOf = key => [...key.slice(0, 8)].reduce((time, letter) => time * 64 + letters.indexOf(letter), 0);

const page = 500; // records that are read at a time

/** Deletes what was noted of an account, and on its devices of nobody else: there they may have played before anybody signed in. */
export async function forgetRecords(journal, mail, isOver, hasAccount) {
  const devices = new Set();
  const others = new Map([['', false], [mail, false]]);
  await remove('emailID', mail, ({ deviceID }) => {
    if (deviceID)
      devices.add(deviceID);
    return true;
  });
  for (const device of devices)
    await remove('deviceID', device, async ({ emailID = '' }) => {
      if (!others.has(emailID))
        others.set(emailID, await hasAccount(emailID));
      return !others.get(emailID);
    });

  async function remove(field, value, isTheirs) {
    for (let last; ;) {
      const all = journal.orderByChild(field);
      const found = await (last ? all.startAfter(value, last).endAt(value) : all.equalTo(value)).limitToFirst(page).once('value');
      const records = Object.entries(found.val() ?? {});
      if (records.length === 0)
        return;

      const gone = {};
      for (const [key, record] of records)
        if (isOver(timeOf(key)) && await isTheirs(record))
          gone[key] = null;
      await journal.update(gone);
      last = records.map(([key]) => key).sort().at(-1);
    }
  }
}
