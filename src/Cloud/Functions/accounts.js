const emulator = process.env.FIREBASE_AUTH_EMULATOR_HOST;
const service = `${emulator ? `http://${emulator}/` : 'https://'}identitytoolkit.googleapis.com/v1`;

/** Asks the service for accounts what only players can ask, with the key that they have. */
export async function ask(what, body, key) {
  const headers = { 'content-type': 'application/json', 'x-goog-api-key': key };
  const answer = await fetch(`${service}/accounts:${what}`, { method: 'POST', headers, body: JSON.stringify(body) });
  return answer.json();
}
