// Runs the game's module (host/browser/Module.cpp) in this page: its loop, its picture, its input.
import * as canvases from './canvas.js';
import {addressOf, download, stream} from './download.js';
import * as files from './files.js';
import {parts, say, sayLast} from './notice.js';
import {call} from './scripts.js';
import * as sounds from './sounds.js';
import * as turns from './turns.js';

const canvas = document.querySelector('canvas'), full = document.getElementById('full');
const stageWidth = 800, stageHeight = 600, fingertip = 12;  // pixels by which a finger may miss
const finest = 2.25;  // dots for each unit of the stage: on larger screens more would take memory and show little
let game, running = false, begun = false, over = false;
const times = {};  // milliseconds after the page was asked for, for measures
const note = (what) => { times[what] ??= performance.now(); };

const bytes = (at, size) => new Uint8Array(game.memory.buffer, at, size);
const text = (at, size) => new TextDecoder().decode(bytes(at, size));
function give(into, data) {
  const at = game.space(into, data.length);
  bytes(at, data.length).set(data);
}
const giveText = (into, words) => give(into, new TextEncoder().encode(words));

// The game's own pages lie where this one does.
function open(address, target) {
  const url = new URL(address, new URL(parts.root, document.baseURI));
  if (target === '_level0') location.reload();
  else if (target === '_parent') window.open(url, '_parent');
  else window.open(url, '_blank', 'noopener');
  return 1;
}

let awake = false;
function keepAwake() {
  awake = true;
  if (!document.hidden) navigator.wakeLock?.request('screen').catch(() => {});  // hidden, the page loses it by itself
}

const page = {
  paint: (at, count) => canvases.paint(new Float32Array(game.memory.buffer, at, count)),
  shape: (id, at, count) => canvases.defineShape(id, new Float32Array(game.memory.buffer, at, count)),
  picture: (id, name, size) => { window.tobal.pictures[text(name, size)] = canvases.pixelsOf(id); return 1; },
  time: () => performance.now() / 1000,
  clock: () => Date.now() / 1000,
  log: (at, size) => console.warn(text(at, size)),

  read(path, size, into) {
    const file = files.read(text(path, size));
    if (file) give(into, file);
    return file ? 1 : 0;
  },
  write: (path, size, at, length) => files.write(text(path, size), bytes(at, length).slice()),
  move: (from, fromSize, to, toSize) => files.move(text(from, fromSize), text(to, toSize)),
  erase: (path, size) => files.erase(text(path, size)),
  list: (folder, size, into) => giveText(into, files.list(text(folder, size)).map((name) => name + '\n').join('')),
  keeps: () => files.keeps() ? 1 : 0,

  play: sounds.play,
  stop: sounds.stop,
  volume: sounds.setVolume,
  playing: (handle) => sounds.playing(handle) ? 1 : 0,
  position: sounds.position,

  open: (url, size, target, targetSize) => open(text(url, size), text(target, targetSize)),
  language: (into) => giveText(into, navigator.language.slice(0, 2)),
  awake: keepAwake,
  call(script, size, into) {
    const answer = call(text(script, size));
    if (answer !== null) giveText(into, answer);
    return answer === null ? 0 : 1;
  },
  parameter: (name, size, into) => giveText(into, new URLSearchParams(location.search).get(text(name, size)) ?? ''),
  address: (into) => giveText(into, location.href),
};

// The few things that the standard library asks of a system
const system = new Proxy({}, {get: (_, name) => (...values) => {
  if (name === 'proc_exit') throw new Error('The game has ended with ' + values[0]);
  if (name.endsWith('_sizes_get')) values.forEach((at) => new DataView(game.memory.buffer).setUint32(at, 0, true));
  return name === 'fd_prestat_get' ? 8 : 0;
}});

async function compile() {
  const imports = {page, wasi_snapshot_preview1: system, env: system};
  for (let again = false;; again = true) {
    try {
      const answer = await stream('code', again);
      const typed = answer.headers.get('content-type')?.startsWith('application/wasm');
      const {instance} = typed && WebAssembly.instantiateStreaming
        ? await WebAssembly.instantiateStreaming(answer, imports)
        : await WebAssembly.instantiate(await answer.arrayBuffer(), imports);
      return instance.exports;
    } catch (fault) {
      console.warn(String(fault));
      if (fault instanceof WebAssembly.CompileError) await damaged('code');
      if (again) await say('broken', 'goOn');
    }
  }
}

// What lies damaged in the browser's cache has to be fetched past it.
const damaged = (part) =>
  sayLast('damaged', 'again', () => fetch(addressOf(part), {cache: 'reload'}).catch(() => {}));

function fit() {
  if (!game) return;
  // What a phone's edges need for themselves (safe-area-inset) lies around the canvas.
  const edges = getComputedStyle(canvas);
  const [up, right, down, left] = ['top', 'right', 'bottom', 'left'].map((side) => parseFloat(edges[side]) || 0);
  const roomWidth = innerWidth - left - right, roomHeight = innerHeight - up - down;
  const scale = Math.min(roomWidth / stageWidth, roomHeight / stageHeight), dots = Math.min(devicePixelRatio, finest / scale);
  const width = Math.max(1, Math.round(stageWidth * scale * dots)), height = Math.max(1, Math.round(stageHeight * scale * dots));
  canvas.style.width = width / dots + 'px';
  canvas.style.height = height / dots + 'px';
  if (canvas.width !== width || canvas.height !== height || !begun) {
    canvas.width = width;
    canvas.height = height;
    canvases.setSurface(game.resize(width, height), canvas);
  }
  // The button lies beside the picture, never on it.
  const beside = Math.max(innerWidth - stageWidth * scale, innerHeight - stageHeight * scale) / 2;
  const upright = innerWidth < Math.min(600, innerHeight);
  full.classList.toggle('upright', upright);
  full.disabled = !document.fullscreenEnabled;
  full.hidden = beside < 56 || (full.disabled && !upright);
}

// The page rests until the game's next frame is due or the player does something, and paints only what is new. It does
// so at once: who asks the browser for an animation frame has it go through the whole page for each picture.
let due, cursor;
function turn() {
  clearTimeout(due);
  if (!running) return;
  const isNew = game.advance();
  const wanted = ['none', 'default', 'pointer'][game.cursor()];
  if (wanted !== cursor) canvas.style.cursor = cursor = wanted;
  due = setTimeout(turn, Math.ceil(1000 * game.pause()));
  if (!isNew) return;
  game.paint();  // last, so that a picture that fails doesn't end the game
  if (begun) note('picture');
}
function run(on) {
  running = on && !over;
  turn();
}

async function toggleFull() {
  if (document.fullscreenElement) return document.exitFullscreen();
  try {
    await document.documentElement.requestFullscreen({navigationUI: 'hide'});
    await screen.orientation.lock('landscape');  // a phone, where the picture fills more so
  } catch { /* then as it is */ }
}
full.addEventListener('click', () => {  // also while the game is loaded
  full.blur();  // keys are the game's
  toggleFull();
});

function listen() {
  const reachOf = ({pointerType}) => pointerType === 'touch' ? fingertip * stageWidth / canvas.clientWidth : 0;
  const pointOf = (event) => {
    const box = canvas.getBoundingClientRect();
    const x = (event.clientX - box.left) * stageWidth / box.width, y = (event.clientY - box.top) * stageHeight / box.height;
    const nearX = Math.min(Math.max(x, 0), stageWidth - 0.01), nearY = Math.min(Math.max(y, 0), stageHeight - 0.01);
    return Math.hypot(x - nearX, y - nearY) < reachOf(event) ? [nearX, nearY] : [x, y];  // the edge was missed by a little
  };
  const place = (event) => game.pointerMoved(...pointOf(event));
  // The pointer that was pressed on the stage last plays. A thumb that rests beside the picture isn't it; two that tap
  // in turns are heard both, also when one comes down before the other is up.
  let holds;
  const on = (name, answer) => addEventListener(name, (event) => {
    if (running && event.pointerId === (holds ?? event.pointerId)) answer(event);
  });
  const release = () => {
    holds = undefined;
    game.pointerReleased();
  };
  on('pointermove', place);
  addEventListener('pointerdown', (event) => {
    if (!running || event.button !== 0 || event.target.closest('button, #notice')) return;
    const [x, y] = pointOf(event);
    if (x < 0 || y < 0 || x >= stageWidth || y >= stageHeight) return;
    release();
    holds = event.pointerId;
    game.pointerMoved(x, y);
    game.pointerPressed(reachOf(event));
  });
  on('pointerup', (event) => {
    if (event.button !== 0) return;
    place(event);
    release();
    if (event.pointerType === 'touch') game.pointerLeft();
  });
  on('pointercancel', () => {  // it taps nothing
    game.pointerMoved(-1, -1);
    release();
    game.pointerLeft();
  });
  document.documentElement.addEventListener('pointerleave', () => game.pointerLeft());
  for (const name of ['pointerup', 'click']) addEventListener(name, sounds.allow);
  for (const name of ['contextmenu', 'dragstart', 'gesturestart']) addEventListener(name, (event) => event.preventDefault());
  addEventListener('wheel', (event) => event.preventDefault(), {passive: false});  // two fingers on a touch pad

  const key = ({keyCode}) => keyCode >= 96 && keyCode <= 105 ? keyCode - 48 : keyCode;  // those of the number pad
  const own = (event) => running && !event.ctrlKey && !event.metaKey && !/^F\d/.test(event.key) && event.target === document.body;
  addEventListener('keydown', (event) => {
    if (event.altKey && event.key === 'Enter') return toggleFull();
    if (!own(event)) return;
    if (/^(Arrow|Page|Home|End|Tab| |Backspace)/.test(event.key)) event.preventDefault();  // the page stands still
    sounds.allow();
    if (!event.repeat) game.keyPressed(key(event));
  });
  addEventListener('keyup', (event) => game.keyReleased(key(event)));
  // Last of all: what has been done is seen at once.
  for (const name of ['pointermove', 'pointerdown', 'pointerup', 'keydown', 'keyup']) addEventListener(name, turn);
}

function hide(hidden) {
  if (over) return;
  sounds.hush(hidden);
  if (hidden) game.hidden();
  else game.shown();
  run(!hidden);
  if (awake) keepAwake();
}

const tellOfHiding = () => {
  let hidden = document.hidden;
  const change = (now) => { if (now !== hidden) hide(hidden = now); };
  document.addEventListener('visibilitychange', () => change(document.hidden));
  addEventListener('pagehide', () => {
    change(true);
    files.leave();
  });
  addEventListener('pageshow', ({persisted}) => {
    if (persisted) location.reload();  // the browser had put the page aside, and others may have played
    change(document.hidden);
  });
};

// Here nobody plays on: the last picture stays behind what there is to say.
async function end(maySave) {
  if (over) return;
  over = true;
  run(false);
  sounds.hush(true);
  document.body.classList.add('over');
  if (begun && maySave) game.hidden();
  files.close();
  await files.written();
}

// After a fault in its midst the game is not to be trusted: it saves no more, and the last saved game goes on.
addEventListener('error', ({error}) => {
  if (!begun || !error) return;
  end(false);
  sayLast('stopped', 'playOn');
});

async function start() {
  document.body.className = 'waiting';
  const ours = turns.wait(() => end(true));
  const grids = [], gridsCome = download('grids', (piece) => grids.push(piece));
  game = await compile();
  game._initialize();
  note('code');

  // The game shows how much of its movie has come.
  const place = game.movieSpace(parts.files.movie.size);
  let counting = false, state = 0;
  await download('movie', (piece, at) => {
    bytes(place + at, piece.length).set(piece);
    if (state >= 0) state = game.movieHas(at + piece.length);
    if (!counting && state > 0) {
      counting = true;
      fit();
      document.body.className = 'playing';
      addEventListener('resize', () => { fit(); turn(); });
      run(true);
    }
  });
  if (state < 0) await damaged('movie');
  await gridsCome;
  note('movie');
  const all = new Uint8Array(await new Blob(grids).arrayBuffer());
  bytes(game.gridSpace(all.length), all.length).set(all);
  await ours;
  if (over) return;

  game.start();
  begun = true;
  document.body.className = 'playing begun';
  listen();
  tellOfHiding();
  run(!document.hidden);
  files.onFail(game.saveFailed);
  if (!files.keeps()) say('forgets');
  sounds.load(game, parts.files.sounds.size);
}

start();

// For tests and measures
const scene = () => { const at = game.scene(); return text(at, bytes(at, 100).indexOf(0)); };
window.tobal = {times, scene, pictures: {}, module: () => game, written: files.written};
