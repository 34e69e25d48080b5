// One saved game, one tab. Whoever is chosen takes the next number from the database and calls it out. Who hears of a
// higher number than his own, or meets it when he saves, saves once more, stops and lets go of the lock. Then the chosen
// one reads the files. He waits three seconds at most: what a sleeper saves later lies under the sleeper's number.
import * as files from './files.js';
import {say, sayLast} from './notice.js';

const name = 'tobal', after = (milliseconds) => new Promise((done) => setTimeout(done, milliseconds));
let calls, own, over = false, leave;
try {
  calls = new BroadcastChannel(name);
} catch { /* A browser that keeps nothing may refuse this, and the lock: there is nothing to take turns at. */ }

function call(number) {
  own = number;
  calls?.postMessage(own);
}

// Whether the lock could be had. It is held until `leave`.
const hold = (options) => new Promise((done) => {
  navigator.locks.request(name, options, (lock) => {
    done(Boolean(lock));
    return lock && !over && new Promise((release) => { leave = release; });
  }).catch(() => done(true));
});

// Asks again and again for a while. A single question with a deadline would fail on a machine that is busy.
async function holdWithin(milliseconds) {
  const pause = 250;
  if (!navigator.locks) await after(pause);  // the page came over an open line: time enough for a save
  else for (let left = milliseconds; !leave && !await hold({ifAvailable: true}); left -= pause) {
    if (left <= 0) return false;
    await after(pause);
  }
  return true;
}

// Resolves when the game may be played here. `stop` saves and ends it when another tab is chosen.
export async function wait(stop) {
  const lose = async () => {
    if (over) return;
    over = true;
    await stop();
    leave?.();
    sayLast('moved', 'here', async () => {
      call(await files.nextTurn());
      history.replaceState(own, '');  // the page is loaded anew, and goes on with this number
    });
  };
  if (calls) calls.onmessage = ({data}) => {
    if (own && data > own) lose();
    else if (data < own) calls.postMessage(own);  // he hasn't heard of it
  };
  files.onOvertaken(lose);

  if (history.state) call(history.state);
  else {
    if (!await holdWithin(1500)) await say('elsewhere', 'here');  // a page that is loaded anew overlaps with itself
    call(await files.nextTurn());
  }
  history.replaceState(null, '');
  await holdWithin(3000) || hold({});  // later, when the sleeper wakes
  if (!await files.open(own)) lose();
}
