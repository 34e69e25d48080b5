// One saved game, one tab: whoever plays holds a lock. Another tab may take it over once this one has saved.
import {say} from './notice.js';

const name = 'tobal', calls = window.BroadcastChannel && new BroadcastChannel(name);
let leave = () => {}, stopped = () => {};

// True once the lock is held.
const hold = (options) => new Promise((done) => {
  navigator.locks.request(name, options, () => {
    done(true);
    return new Promise((release) => { leave = release; });
  }).catch(() => { done(false); stopped(false); });  // no time left, or the lock was taken away
});
const within = (milliseconds) => {
  const stop = new AbortController();
  setTimeout(() => stop.abort(), milliseconds);
  return {signal: stop.signal};
};

// Resolves when the game may be played here. `stop` ends it when another tab takes over; it may still save then,
// or not.
export async function wait(stop) {
  if (!navigator.locks) return;  // a page that came over an open line has none
  if (!await hold(within(1500))) {  // a page that is loaded anew overlaps with itself
    await say('elsewhere', 'here');
    calls?.postMessage('give');
    await hold(within(3000)) || await hold({steal: true});  // the other tab sleeps
  }
  let over = false;
  stopped = async (maySave) => {
    if (over) return;
    over = true;
    await stop(maySave);
    leave();
    await say('moved', 'here');
    location.reload();
  };
  if (calls) calls.onmessage = () => stopped(true);
}
