// Files that are taken up again where the line has broken.
import {parts, say} from './notice.js';

const tries = 4, patience = 20000;  // milliseconds without a byte
const after = (milliseconds) => new Promise((done) => setTimeout(done, milliseconds));

export const addressOf = (part) => new URL(parts.root + parts.files[part].name, document.baseURI);

// Where the server has a newer game, the page is too old to find it. A second try goes past the browser's cache,
// which may hold something damaged.
export async function ask(address, again, options) {
  const answer = await fetch(address, {...options, cache: again ? 'reload' : 'default'});
  if (answer.status === 404) {
    await say('broken', 'goOn');
    location.reload();
    await new Promise(() => {});
  }
  if (!answer.ok) throw new TypeError(`${address}: ${answer.status}`);
  return answer;
}

// Reads on from `has` and gives each piece to `take`.
async function read(address, has, again, take) {
  const stop = new AbortController();
  let timer = setTimeout(() => stop.abort(), patience);
  try {
    const answer = await ask(address, again, {signal: stop.signal, headers: has ? {Range: `bytes=${has}-`} : {}});
    let known = answer.status === 206 ? 0 : has;  // a server may begin anew
    const reader = answer.body.getReader();
    for (let piece; !(piece = await reader.read()).done;) {
      clearTimeout(timer);
      timer = setTimeout(() => stop.abort(), patience);
      const fresh = piece.value.subarray(Math.min(known, piece.value.length));
      known -= piece.value.length - fresh.length;
      if (fresh.length) take(fresh);
    }
  } finally {
    clearTimeout(timer);
  }
}

export async function download(part, take) {
  const address = addressOf(part), {size} = parts.files[part];
  let has = 0, again = false;
  for (let attempt = 1; has < size; ++attempt) {
    const before = has;
    try {
      await read(address, has, again, (piece) => { take(piece, has); has += piece.length; });
    } catch (fault) {
      console.warn(String(fault));
    }
    again = true;
    if (has > before) attempt = 1;
    if (has >= size) break;
    if (attempt < tries) await after(500 * attempt);
    else { await say('broken', 'goOn'); attempt = 0; }
  }
}
