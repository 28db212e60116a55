import { readdirSync, readFileSync } from 'node:fs';
import { createTransport } from 'nodemailer';

// The game has the same files in it. Where a mail needs a link, the one whose name ends so has its words.
const folder = new URL('Mails/', import.meta.url);
const files = new Set(readdirSync(folder));
const read = name => readFileSync(new URL(name, folder), 'utf8');
const fileOf = kind => files.has(`${kind}Link.txt`) ? `${kind}Link` : kind;

/** Whether there is a mail of this kind. */
export const isKind = kind => typeof kind === 'string' && !kind.endsWith('Link') && files.has(`${kind}.txt`);

export const needsKey = kind => read(`${fileOf(kind)}.txt`).includes('{sKey}');

/** Sends a mail in the game's words, once as plain text and once with colours. */
export async function write(server, from, mail, kind, { key = '', link = '' }) {
  const fill = (text, escape = value => value) => text.replaceAll('{sKey}', () => key).replaceAll('%LINK%', () => escape(link));
  const [subject, ...lines] = fill(read(`${fileOf(kind)}.txt`)).split(/\r?\n/);
  await createTransport(server).sendMail({
    from,
    to: { name: '', address: mail },
    subject,
    text: lines.join('\n').trim(),
    html: fill(read(`${fileOf(kind)}.html`), value => value.replaceAll('&', '&amp;')),
  });
}
