// The game's sounds. Their time goes by the clock, not by the loudspeaker: a browser is silent until the first
// tap, sounds come after the first picture, and the game waits for neither.
import {after, download} from './download.js';

const rate = 24000;  // samples a second, as most sounds have them: more would take memory and give nothing
const short = 5, piece = 1, soon = 0.1;  // seconds
const voices = new Map();
let game, audio, lastVoice = 0, hiddenSince = 0, hiddenFor = 0;

const now = () => (hiddenSince || performance.now() / 1000) - hiddenFor;

// Decodes what comes next of it. A short sound is one piece, and heard at once. Of a long one there are always two, and
// the end of one calls for the one after the other.
function feed(voice) {
  if (!voice.reel) return;
  const channels = game.channels(voice.reel), frames = game.readReel(voice.reel, rate * (voice.isShort ? short : piece));
  if (!frames) return close(voice);
  const samples = new Float32Array(game.memory.buffer, game.samples(), frames * channels);
  const buffer = audio.createBuffer(channels, frames, rate);
  for (let channel = 0; channel < channels; ++channel) {
    const line = buffer.getChannelData(channel);
    for (let i = 0, from = channel; i < frames; ++i, from += channels) line[i] = samples[from];
  }
  const source = audio.createBufferSource();
  source.buffer = buffer;
  source.connect(voice.gain);
  source.onended = () => {
    voice.sources.delete(source);
    feed(voice);
  };
  voice.sources.add(source);
  if (voice.isShort) return source.start();
  voice.next = Math.max(voice.next, Math.round((audio.currentTime + soon) * rate));
  source.start(voice.next / rate);
  voice.next += frames;
}
function close(voice) {
  game.closeReel(voice.reel);
  voice.reel = 0;
}

// As far into the sound as it is by now
function sound(voice) {
  if (voice.gain || audio?.state !== 'running') return;
  const late = now() - voice.began;
  const at = late < 0.15 ? voice.start : voice.start + late;  // what has only just begun is heard from its very start
  const round = Math.floor(at / voice.seconds);
  if (round >= voice.times) return;
  voice.reel = game.openReel(voice.file, at - round * voice.seconds, voice.times - round, rate);
  if (!voice.reel) return;  // it is still to come
  voice.gain = audio.createGain();
  voice.gain.gain.value = voice.volume;
  voice.gain.connect(audio.destination);
  voice.sources = new Set();
  voice.isShort = voice.times === 1 && voice.seconds < short;
  voice.next = 0;  // sample at which the next piece begins
  feed(voice);
  feed(voice);
}
const soundAll = () => voices.forEach(sound);

export function play(file, seconds, start, times, volume) {
  const handle = ++lastVoice, voice = {file, seconds, start, times, volume, began: now()};
  voices.set(handle, voice);
  sound(voice);
  return handle;
}
export function stop(handle) {
  const voice = voices.get(handle);
  voices.delete(handle);
  if (!voice?.gain) return;
  if (voice.reel) close(voice);
  voice.gain.gain.setTargetAtTime(0, audio.currentTime, 0.004);  // no click
  for (const source of voice.sources) source.stop(audio.currentTime + 0.03);
}
export function setVolume(handle, volume) {
  const voice = voices.get(handle);
  if (!voice) return;
  voice.volume = volume;
  voice.gain?.gain.setTargetAtTime(volume, audio.currentTime, 0.006);
}
export function playing(handle) {
  const voice = voices.get(handle);
  if (voice && voice.start + now() - voice.began < voice.seconds * voice.times) return true;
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
    audio = new AudioContext({latencyHint: 'interactive', sampleRate: rate});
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

// They come in one file. Each can be heard as soon as it is there. Nobody is disturbed in play while the line is dead.
export async function load(module, size) {
  game = module;
  const place = game.soundSpace(size);
  await download('sounds', (bytes, at) => {
    new Uint8Array(game.memory.buffer, place + at, bytes.length).set(bytes);
    game.soundsHave(at + bytes.length);
    soundAll();
  }, () => after(5000));
}
