// The game's private files. All are read before the game starts, and each save puts all of them into the browser's
// database in one step. They lie there under the number of the tab's turn (turns.js), so that a tab which has lost its
// turn, and saves before it learns of it, harms no newer game.
const longest = 60000;  // bytes of a piece: larger ones the browser fetches later, when the page may be gone
const kept = new Map();
let turn, database, keeping = false, lost = false, saving = 0;
let fails = () => {}, overtaken = () => {};

export const keeps = () => keeping;
export const onFail = (tell) => { fails = tell; };
export const onOvertaken = (tell) => { overtaken = tell; };

const answerOf = (request) => new Promise((done, failed) => {
  request.onsuccess = () => done(request.result);
  request.onerror = request.onblocked = () => failed(request.error);
});
const endOf = ({transaction}) => new Promise((done, failed) => {
  transaction.oncomplete = done;
  transaction.onabort = () => failed(transaction.error);
});

// The browser clears its storage, and closes what is opened anew meanwhile.
const cleared = () => new Promise((done) => setTimeout(done, 1000));

// Some browsers never answer, until the page is loaded anew.
const silence = () => new Promise((_, failed) => setTimeout(failed, 10000, 'The database does not answer'));

async function connect() {
  const asked = indexedDB.open('tobal', 1);
  asked.onupgradeneeded = () => asked.result.createObjectStore('files');
  database = await Promise.race([answerOf(asked), silence()]);
  database.onclose = async () => {
    await cleared();
    store();
  };
}

// To be changed in one step
const change = () => database.transaction('files', 'readwrite', {durability: 'strict'}).objectStore('files');
async function records() {
  try { return change(); } catch { await connect(); }  // it isn't open yet, or no more
  return change();
}

// Each piece of a file has its turn, its name and where it begins. At first there were no turns.
const placeOf = (key) => typeof key === 'string' ? [0, key, 0] : key;

// The time, as long as nobody sets the clock back. Nothing where the browser keeps no files.
export async function nextTurn() {
  let next = Date.now();
  try {
    const all = await records(), turns = (await answerOf(all.getAllKeys())).map((key) => placeOf(key)[0]);
    const highest = Math.max(...turns);
    if (highest > Date.now()) next = highest;
    while (turns.includes(next)) ++next;
    all.put(null, [next]);  // the files come when it begins
    await endOf(all);
    return next;
  } catch (refused) {
    console.warn(String(refused));
  }
}

// The browser may give up what a page has told the database just before it is gone. The next page finds it here.
const lastWords = 'tobal saved at the end';
export function leave() {
  if (!saving) return;
  const letters = new TextDecoder('x-user-defined');  // one for each byte, which is the lower half of its code
  const all = [...kept].map(([name, bytes]) => [name, letters.decode(bytes)]);
  try { localStorage.setItem(lastWords, JSON.stringify([turn, all])); } catch { /* then there is the database only */ }
}
function takeLastWords(latest) {
  try {
    const [number, all] = JSON.parse(localStorage.getItem(lastWords)) ?? [];
    if (!(number >= latest)) return;
    kept.clear();
    for (const [name, letters] of all) kept.set(name, Uint8Array.from(letters, (letter) => letter.charCodeAt(0)));
  } catch (refused) {
    console.warn(String(refused));
  }
}
function forgetLastWords() {
  try { localStorage.removeItem(lastWords); } catch { /* there are none */ }
}

// Reads the files that were saved last. False when another tab has been chosen since.
export async function open(own) {
  if (!own) return true;
  try {
    const all = await records();
    const [keys, contents] = await Promise.all([answerOf(all.getAllKeys()), answerOf(all.getAll())]);
    const places = keys.map(placeOf);
    if (places.some(([number]) => number > own)) return false;
    const latest = Math.max(...places.map(([number, name]) => name ? number : 0));
    for (const [i, [number, name]] of places.entries())
      if (name && number === latest) kept.set(name, new Blob([kept.get(name) ?? '', contents[i]]));
    for (const [name, file] of kept) kept.set(name, new Uint8Array(await file.arrayBuffer()));
    takeLastWords(latest);
    turn = own;
    await put();
    forgetLastWords();
    keeping = true;
  } catch (refused) {
    console.warn(String(refused));
  }
  return true;
}

let last = Promise.resolve();
export const written = () => last;
export const close = () => { keeping = false; };

async function put() {
  const all = await records();
  all.delete(IDBKeyRange.upperBound([turn, []]));
  all.put(null, [turn]);  // also while there are no files
  try {
    for (const [name, bytes] of kept)
      for (let at = 0; at === 0 || at < bytes.length; at += longest) all.put(bytes.slice(at, at + longest), [turn, name, at]);
  } catch (fault) {  // no memory for a copy
    all.transaction.abort();
    throw fault;
  }
  const later = all.count(IDBKeyRange.lowerBound([turn, []]));
  all.transaction.commit?.();  // it arrives although the page is closed now
  await endOf(all);
  if (later.result) overtaken();
}

async function save() {
  try {
    await put();
  } catch (fault) {
    console.warn(String(fault));
    await cleared();
    await put();
  }
}

// False when the save before could not be kept. This one has all that it had.
function store() {
  if (!keeping) return 0;
  ++saving;
  last = save().then(() => { lost = false; }, (fault) => {
    console.warn(String(fault));
    if (!lost) fails();
    lost = true;
  }).finally(() => { --saving; });
  return lost ? 0 : 1;
}

export const read = (name) => kept.get(name);
export const write = (name, bytes) => { kept.set(name, bytes); return store(); };
export const erase = (name) => { kept.delete(name); return store(); };
export function move(from, to) {
  if (!kept.has(from)) return 0;
  kept.set(to, kept.get(from));
  kept.delete(from);
  return store();
}
export function list(folder) {
  const start = folder && folder.replace(/\/?$/, '/');
  return [...kept.keys()].filter((name) => name.startsWith(start)).map((name) => name.slice(start.length))
    .filter((name) => name && !name.includes('/')).sort();
}
