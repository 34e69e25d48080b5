// One saved game, one tab: whoever plays holds a lock. Another tab may take it over once this one has saved.
import {say} from './notice.js';

const name = 'tobal';
let calls;
try {
  calls = new BroadcastChannel(name);
} catch { /* A browser that keeps nothing may refuse this, and the lock: there is nothing to take turns at. */ }
let leave = () => {}, stopped = () => {};

// Whether the lock could be had. It is held until `leave`.
const hold = (options) => new Promise((done) => {
  let asked = false;
  navigator.locks.request(name, options, (lock) => {
    asked = true;
    done(Boolean(lock));
    return lock && new Promise((release) => { leave = release; });
  }).catch(() => asked ? stopped(false) : done(true));  // another tab took it away; or it is refused
});

// Asks again and again for a while. A single question with a deadline would fail on a machine that is busy.
async function holdWithin(milliseconds) {
  const pause = 250;
  for (let left = milliseconds; !await hold({ifAvailable: true}); left -= pause) {
    if (left <= 0) return false;
    await new Promise((done) => setTimeout(done, pause));
  }
  return true;
}

// Asks the player, then the other tab, which saves first.
async function takeOver(sentence) {
  await say(sentence, 'here');
  calls?.postMessage('give');
  await holdWithin(3000) || await hold({steal: true});  // the other tab sleeps
}

// Resolves when the game may be played here. `stop` ends it when another tab takes over; it may still save then,
// or not.
export async function wait(stop) {
  if (!navigator.locks) return;  // a page that came over an open line has none
  if (!await holdWithin(1500)) await takeOver('elsewhere');  // a page that is loaded anew overlaps with itself
  let over = false;
  stopped = async (maySave) => {
    if (over) return;
    over = true;
    await stop(maySave);
    leave();
    await takeOver('moved');
    location.reload();
  };
  if (calls) calls.onmessage = () => stopped(true);
}
