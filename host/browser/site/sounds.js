// The game's sounds. Their time goes by the clock, not by the loudspeaker: a browser is silent until the first
// tap, sounds come after the first picture, and the game waits for neither.
import {addressOf, download} from './download.js';

const files = new Map(), decoded = new Map(), voices = new Map();
let audio, lastVoice = 0, hiddenSince = 0, hiddenFor = 0;

const now = () => (hiddenSince || performance.now() / 1000) - hiddenFor;
const ends = (voice) => voice.began + voice.seconds * voice.times - voice.start;
const isLong = (seconds) => seconds > 20;  // music: decoded anew each time, for it takes much memory

// Some browsers can't read these files: then we do it.
let reader;
async function decodeHere(file) {
  reader ??= new Worker(new URL('reader.js', import.meta.url));
  const {port1, port2} = new MessageChannel();
  reader.postMessage({file, code: addressOf('vorbis').href, answer: port2}, [port2]);
  const {lines, rate, fault} = await new Promise((done) => { port1.onmessage = ({data}) => done(data); });
  if (fault) throw new Error(fault);
  const buffer = audio.createBuffer(lines.length, lines[0].length, rate);
  lines.forEach((line, channel) => buffer.copyToChannel(line, channel));
  return buffer;
}

function decode(voice) {
  const file = files.get(voice.name);
  if (!decoded.has(voice.name)) {
    const buffer = audio.decodeAudioData(file.slice().buffer).catch(() => decodeHere(file));
    buffer.catch((fault) => console.warn(voice.name, String(fault)));
    if (isLong(voice.seconds)) return buffer;
    decoded.set(voice.name, buffer);
  }
  return decoded.get(voice.name);
}

// As far into the sound as it is by now
async function sound(voice) {
  if (voice.source || voice.waits || audio?.state !== 'running' || !files.has(voice.name)) return;
  voice.waits = true;
  const buffer = await decode(voice).catch(() => null);
  voice.waits = false;
  const late = now() - voice.began, left = ends(voice) - now();
  if (!buffer || left <= 0 || !voices.has(voice.handle) || audio.state !== 'running') return;
  voice.gain = audio.createGain();
  voice.gain.gain.value = voice.volume;
  voice.gain.connect(audio.destination);
  const source = voice.source = audio.createBufferSource();
  source.buffer = buffer;
  source.loop = voice.times > 1;
  source.connect(voice.gain);
  // What has only just begun is heard from its very start.
  source.start(0, late < 0.15 ? voice.start : (voice.start + late) % buffer.duration);
  if (source.loop && left < 1e5) source.stop(audio.currentTime + left);
}
const soundAll = () => voices.forEach(sound);

export function play(name, seconds, start, times, volume) {
  const handle = ++lastVoice, voice = {handle, name, seconds, start, times, volume, began: now()};
  voices.set(handle, voice);
  sound(voice);
  return handle;
}
export function stop(handle) {
  const voice = voices.get(handle);
  voices.delete(handle);
  if (!voice?.source) return;
  voice.gain.gain.setTargetAtTime(0, audio.currentTime, 0.004);  // no click
  voice.source.stop(audio.currentTime + 0.03);
}
export function setVolume(handle, volume) {
  const voice = voices.get(handle);
  if (!voice) return;
  voice.volume = volume;
  voice.gain?.gain.setTargetAtTime(volume, audio.currentTime, 0.006);
}
export function playing(handle) {
  const voice = voices.get(handle);
  if (voice && now() < ends(voice)) return true;
  voices.delete(handle);
  return false;
}
export function position(handle) {
  const voice = voices.get(handle);
  return voice?.seconds ? (voice.start + now() - voice.began) % voice.seconds : 0;
}

// Browsers allow sound from within a tap.
export function allow() {
  if (hiddenSince || audio?.state === 'running') return;
  if (!audio) {
    audio = new (window.AudioContext ?? window.webkitAudioContext)({latencyHint: 'interactive'});
    audio.onstatechange = soundAll;
  }
  audio.resume().then(soundAll, () => {});
}
export function hush(on) {
  if (on === Boolean(hiddenSince)) return;
  const time = performance.now() / 1000;
  if (on) {
    hiddenSince = time;
    audio?.suspend();
  } else {
    hiddenFor += time - hiddenSince;
    hiddenSince = 0;
    audio?.resume();
  }
}

// One file: a line that tells names and sizes, then the sounds. Each can be heard as soon as it is there.
export async function load() {
  let bytes = new Uint8Array(0), list;
  await download('sounds', (piece) => {
    const all = new Uint8Array(bytes.length + piece.length);
    all.set(bytes);
    all.set(piece, bytes.length);
    bytes = all;
    const lineEnd = list ? 0 : bytes.indexOf(10);
    if (lineEnd < 0) return;
    if (!list) {
      list = JSON.parse(new TextDecoder().decode(bytes.subarray(0, lineEnd)));
      bytes = bytes.slice(lineEnd + 1);
    }
    for (; list.length && bytes.length >= list[0][1]; bytes = bytes.slice(list.shift()[1])) files.set(list[0][0], bytes.slice(0, list[0][1]));
    soundAll();
  });
}
