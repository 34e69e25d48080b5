// Reads sounds for browsers that can't, in a thread of its own: the game goes on meanwhile.
let module;

function read(file, exports) {
  const place = exports.space(file.length);
  new Uint8Array(exports.memory.buffer, place, file.length).set(file);
  const frames = exports.decode(place, file.length), channels = exports.channels();
  exports.free(place);
  if (frames <= 0) throw new Error('damaged');
  const samples = new Int16Array(exports.memory.buffer, exports.samples(), frames * channels);
  const lines = Array.from({length: channels}, (_, channel) =>
    Float32Array.from({length: frames}, (_, i) => samples[i * channels + channel] / 32768));
  exports.free(exports.samples());
  return {lines, rate: exports.rate()};
}

onmessage = async ({data: {file, code, answer}}) => {
  try {
    module ??= fetch(code).then((got) => got.arrayBuffer()).then((bytes) => WebAssembly.instantiate(bytes, {}));
    const sound = read(file, (await module).instance.exports);
    answer.postMessage(sound, sound.lines.map((line) => line.buffer));
  } catch (fault) {
    answer.postMessage({fault: String(fault)});
  }
};
