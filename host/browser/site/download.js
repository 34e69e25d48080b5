// Files that are taken up again where the line has broken.
import {parts, say, sayLast} from './notice.js';

const tries = 4, silence = 20000;  // milliseconds without a byte
export const after = (milliseconds) => new Promise((done) => setTimeout(done, milliseconds));

export const addressOf = (part) => new URL(parts.root + parts.files[part].name, document.baseURI);

// Where the server has a newer game, the page is too old to find it. A second try goes past the browser's cache,
// which may hold something damaged.
export async function ask(address, again, options) {
  const answer = await fetch(address, {...options, cache: again ? 'reload' : 'default'});
  if (answer.status === 404) await sayLast('broken', 'goOn');
  if (!answer.ok) throw new TypeError(`${address}: ${answer.status}`);
  return answer;
}

// Gives a download up of which nothing comes any more.
class Patience extends AbortController {
  renew() {
    clearTimeout(this.timer);
    this.timer = setTimeout(() => this.abort(), silence);
  }
  end() { clearTimeout(this.timer); }
}

// Hands on each piece of an answer, until `take` wants no more.
async function read(answer, patience, take) {
  const reader = answer.body.getReader();
  try {
    for (let piece; !(piece = await reader.read()).done && take(piece.value);) patience.renew();
  } finally {
    patience.end();
    reader.cancel().catch(() => {});
  }
}

// For a reader of the browser's own, which would wait for ever.
export async function stream(part, again) {
  const patience = new Patience();
  patience.renew();
  const answer = await ask(addressOf(part), again, {signal: patience.signal});
  read(answer.clone(), patience, () => true).catch(() => {});
  return answer;
}

// Goes on from `has`, where the server can do that. `take` gets each piece with its place, and no more than `size` bytes.
async function goOn(address, has, size, again, take) {
  const patience = new Patience(), headers = has ? {Range: `bytes=${has}-`} : {};
  patience.renew();
  const answer = await ask(address, again, {signal: patience.signal, headers});
  let at = answer.status === 206 ? Number(/^bytes (\d+)-/.exec(answer.headers.get('Content-Range'))?.[1]) : 0;
  if (!(at <= has)) throw new RangeError(`${address} goes on from ${at}, not from ${has}`);
  await read(answer, patience, (piece) => {
    const fresh = piece.subarray(Math.max(0, has - at), size - at);
    at += piece.length;
    if (fresh.length) take(fresh, has);
    has += fresh.length;
    return has < size;
  });
}

// `pause` is waited for after some tries in vain.
export async function download(part, take, pause = () => say('broken', 'goOn')) {
  const address = addressOf(part), {size} = parts.files[part];
  let has = 0, again = false;
  for (let attempt = 1; has < size; ++attempt) {
    const before = has;
    try {
      await goOn(address, has, size, again, (piece, at) => { take(piece, at); has = at + piece.length; });
    } catch (fault) {
      console.warn(String(fault));
    }
    again = true;
    if (has > before) attempt = 1;
    if (has >= size) break;
    if (attempt < tries) await after(500 * attempt);
    else { await pause(); attempt = 0; }
  }
}
