import { randomInt } from 'node:crypto';

const emulator = process.env.FIREBASE_AUTH_EMULATOR_HOST;
const service = `${emulator ? `http://${emulator}/` : 'https://'}identitytoolkit.googleapis.com/v1`;
const [letters, digits] = ['cdjkmprtwx', '23456789'];

/**
 * The id of a new account, for whoever reads the mails to this address. Nobody can change an id, so the rules go by it.
 * Each is new, as sign-ins to an older account may still hold.
 */
export const idFor = mail => `${mail}:${Date.now()}`;

/** The key of a new account, like "kd47pt93rx": one of some billions. Nothing in it is taken for something else, and no two letters make a word. */
export const drawKey = () => [letters, digits, letters, digits, letters].flatMap(some => [some, some]).map(some => some[randomInt(some.length)]).join('');

/** Whether an account's owner reads the mails to its address. The mark goes when it takes another one, and doesn't come back with it. */
export const isReader = ({ uid, email, emailVerified }) => emailVerified && uid.startsWith(`${email}:`);

/** Asks the service for accounts what only players can ask, with the key that they have. */
export async function ask(what, body, key) {
  const headers = { 'content-type': 'application/json', 'x-goog-api-key': key };
  const answer = await fetch(`${service}/accounts:${what}`, { method: 'POST', headers, body: JSON.stringify(body) });
  return answer.json();
}
