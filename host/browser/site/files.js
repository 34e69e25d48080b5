// The game's private files. All are read before the game starts; what it writes reaches the browser's database
// in one transaction each, whole or not at all.
const kept = new Map(), unsaved = new Map();  // unsaved: changes that aren't in the database yet, by name
let database, changes = 0, lost = false, fails = () => {};

export const keeps = () => Boolean(database);
export const onFail = (tell) => { fails = tell; };

const answerOf = (request) => new Promise((done, failed) => {
  request.onsuccess = () => done(request.result);
  request.onerror = request.onblocked = () => failed(request.error);
});
const endOf = (transaction) => new Promise((done, failed) => {
  transaction.oncomplete = done;
  transaction.onabort = () => failed(transaction.error);
});
const change = () => database.transaction('files', 'readwrite', {durability: 'strict'});

export async function open() {
  try {
    const asked = indexedDB.open('tobal', 1);
    asked.onupgradeneeded = () => asked.result.createObjectStore('files');
    const opened = await answerOf(asked);
    const store = opened.transaction('files').objectStore('files');
    const [names, contents] = await Promise.all([answerOf(store.getAllKeys()), answerOf(store.getAll())]);
    names.forEach((name, i) => kept.set(name, contents[i]));
    database = opened;
    const trial = change();  // some let one read only
    trial.objectStore('files').put(new Uint8Array(1), '');
    trial.objectStore('files').delete('');
    await endOf(trial);
  } catch (refused) {
    console.warn(String(refused));
    database = undefined;
  }
}

let last = Promise.resolve();
export const written = () => last;
export const close = () => { database = undefined; };

// False when the change before could not be kept. This one takes it along.
function store(...names) {
  if (!database) return 0;
  const answer = lost ? 0 : 1;
  for (const name of names) unsaved.set(name, ++changes);
  const now = [...unsaved];
  try {
    const transaction = change(), all = transaction.objectStore('files');
    for (const [name] of now) kept.has(name) ? all.put(kept.get(name), name) : all.delete(name);
    last = endOf(transaction).then(() => {
      lost = false;
      for (const [name, number] of now) if (unsaved.get(name) === number) unsaved.delete(name);
    }, (fault) => {
      console.warn(String(fault));
      if (!lost) fails();
      lost = true;
    });
    transaction.commit?.();  // it arrives although the page is closed now
  } catch (fault) {
    console.warn(String(fault));
    return 0;
  }
  return answer;
}

export const read = (name) => kept.get(name);
export const write = (name, bytes) => { kept.set(name, bytes); return store(name); };
export const erase = (name) => { kept.delete(name); return store(name); };
export function move(from, to) {
  if (!kept.has(from)) return 0;
  kept.set(to, kept.get(from));
  kept.delete(from);
  return store(from, to);
}
export function list(folder) {
  const start = folder && folder.replace(/\/?$/, '/');
  return [...kept.keys()].filter((name) => name.startsWith(start)).map((name) => name.slice(start.length))
    .filter((name) => name && !name.includes('/')).sort();
}
