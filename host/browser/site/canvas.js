// Paints the commands of the game's painter (host/browser/canvas/Commands.h) on canvases.
const surfaces = new Map();
const shapes = [];

const makeCanvas = (width, height) => {
  const canvas = new OffscreenCanvas(Math.max(1, width), Math.max(1, height));
  return {canvas, context: canvas.getContext('2d')};
};

// Its memory, at once
const free = (canvas) => { canvas.width = canvas.height = 0; };

const caps = ['round', 'butt', 'square'], joins = ['round', 'miter', 'bevel'];
const measuring = new OffscreenCanvas(1, 1).getContext('2d');

// `d` are floats, as host/browser/canvas/Fill.cpp writes them; none when it isn't needed any more.
export function defineShape(id, d) {
  if (!d.length) return delete shapes[id];
  let at = 0;
  const colour = () => `rgba(${d[at++]},${d[at++]},${d[at++]},${d[at++] / 255})`;
  const paint = () => {
    const kind = d[at++];
    if (kind === 0) return null;
    if (kind === 1) return {style: colour()};
    const m = [...d.subarray(at, at + 6)];
    at += 6;
    const stops = [];
    for (let n = d[at++]; n > 0; --n) stops.push([d[at++], colour()]);
    if (!stops.length) return null;
    const area = m[0] * m[3] - m[1] * m[2];
    if (Math.abs(area) < 1e-12) return {style: stops.at(-1)[1]};
    const gradient = kind === 2 ? measuring.createLinearGradient(0, 0, 1, 0) : measuring.createRadialGradient(0, 0, 0, 0, 0, 1);
    for (const [offset, style] of stops) gradient.addColorStop(offset, style);
    return {style: gradient, matrix: new DOMMatrix(m), kind, stops};
  };
  const paths = [];
  for (let n = d[at++]; n > 0; --n) {
    const path = {evenOdd: d[at++] ? 'evenodd' : 'nonzero', width: d[at++], cap: caps[d[at++]], join: joins[d[at++]]};
    path.fill = paint();
    path.stroke = path.width > 0 ? (paint()) : (paint(), null);
    const verbs = d.subarray(at + 1, at + 1 + d[at]);
    at += 1 + verbs.length;
    const p = d.subarray(at + 1, at + 1 + d[at]);
    at += 1 + p.length;
    const outline = path.outline = new Path2D();
    let i = 0;
    for (const verb of verbs) {
      if (verb === 0) outline.moveTo(p[i++], p[i++]);
      else if (verb === 1) outline.lineTo(p[i++], p[i++]);
      else if (verb === 2) outline.bezierCurveTo(p[i++], p[i++], p[i++], p[i++], p[i++], p[i++]);
      else outline.closePath();
    }
    if (path.fill?.matrix) {  // seen from the gradient, so that the canvas can place both at once
      path.inGradient = new Path2D();
      path.inGradient.addPath(outline, path.fill.matrix.inverse());
    }
    if (path.stroke?.matrix) {
      const m = path.stroke.matrix, r = Math.sqrt(Math.abs(m.a * m.d - m.b * m.c));
      const g = path.stroke.kind === 2 ? measuring.createLinearGradient(m.e, m.f, m.e + m.a, m.f + m.b)
                                       : measuring.createRadialGradient(m.e, m.f, 0, m.e, m.f, r);
      for (const [offset, style] of path.stroke.stops) g.addColorStop(offset, style);
      path.stroke = {style: g};
    }
    paths.push(path);
  }
  shapes[id] = paths;
}

export const setSurface = (id, canvas) =>
  surfaces.set(id, {canvas, context: canvas.getContext('2d', {alpha: false})});
export function pixelsOf(id) {
  const {canvas, context} = surfaces.get(id);
  return context.getImageData(0, 0, canvas.width, canvas.height);
}

let context, left, top, clip, clips, groups;

// Canvases for groups. Each is used only once in a picture: browsers copy all of one that is painted on again after
// it was laid down, and new ones cost as much.
let pool = [], pictures = 0;

function borrow(width, height) {
  const step = 128, area = ({canvas}) => canvas.width * canvas.height;
  let best = null;
  for (const one of pool) {
    const fits = one.usedIn < pictures && one.canvas.width >= width && one.canvas.height >= height;
    if (fits && (!best || area(one) < area(best))) best = one;
  }
  if (!best) pool.push(best = makeCanvas(Math.ceil(width / step) * step, Math.ceil(height / step) * step));
  best.usedIn = pictures;
  return best;
}
function nextPicture() {
  const forgetAfter = 25;
  if (++pictures % forgetAfter) return;
  const old = ({usedIn}) => usedIn <= pictures - forgetAfter;
  pool.filter(old).forEach(({canvas}) => free(canvas));
  pool = pool.filter((one) => !old(one));
}

const toPixels = () => context.setTransform(1, 0, 0, 1, left, top);
function clipTo(x, y, width, height) {
  context.beginPath();
  context.rect(x, y, width, height);
  context.clip();
}

function beginGroup() {
  const width = Math.ceil(clip[2]), height = Math.ceil(clip[3]), group = borrow(width, height);
  groups.push({context, left, top, clip: [...clip], group});
  context = group.context;
  context.save();
  clipTo(0, 0, width, height);
  context.clearRect(0, 0, width, height);
  left = -clip[0];
  top = -clip[1];
}
function endGroup() {
  const done = groups.pop();
  context.restore();
  ({context, left, top} = done);
  return done;
}
function lay(done, alpha) {
  const [x, y, width, height] = done.clip;
  if (width <= 0 || height <= 0) return;
  toPixels();
  context.globalAlpha = alpha;
  context.drawImage(done.group.canvas, 0, 0, width, height, x, y, width, height);
  context.globalAlpha = 1;
}

const rings = [[1, 0.3], [0.85, 0.5], [0.65, 1]];

function paintGlow(paths, style, size, alpha) {
  context.lineJoin = context.lineCap = 'round';
  context.strokeStyle = style;
  for (const [width, ringAlpha] of rings) {
    context.lineWidth = 2 * size * width;
    context.globalAlpha = alpha * ringAlpha;
    for (const path of paths) context.stroke(path.outline);
  }
}

function paintPath(path, style) {
  if (path.fill) {
    context.fillStyle = style ?? path.fill.style;
    if (path.inGradient && !style) {
      const m = path.fill.matrix;
      context.save();
      context.transform(m.a, m.b, m.c, m.d, m.e, m.f);
      context.fill(path.inGradient, path.evenOdd);
      context.restore();
    } else {
      context.fill(path.outline, path.evenOdd);
    }
  }
  if (path.stroke) {
    context.strokeStyle = style ?? path.stroke.style;
    context.lineWidth = path.width;
    context.lineCap = path.cap;
    context.lineJoin = path.join;
    context.stroke(path.outline);
  }
}

let row, at;  // the commands of this picture, and the next number in them
const next = () => row[at++];

// By the names and in the order of Commands.h. Each takes the numbers that belong to it.
const commands = {
  NewSurface() { surfaces.set(next(), makeCanvas(next(), next())); },
  FreeSurface() {
    const id = next(), canvas = surfaces.get(id)?.canvas;
    surfaces.delete(id);
    if (canvas instanceof OffscreenCanvas) free(canvas);
  },
  Begin() {
    const surface = surfaces.get(next());
    context = surface.context;
    left = next();
    top = next();
    clip = [-left, -top, surface.canvas.width, surface.canvas.height];
    clips = [];
    groups = [];
    context.save();
  },
  End() { context.restore(); },
  Save() {
    context.save();
    clips.push(clip);
  },
  Restore() {
    context.restore();
    clip = clips.pop();
  },
  Clip() {
    const x = next(), y = next(), right = x + next(), bottom = y + next();
    const [oldX, oldY, width, height] = clip, newX = Math.max(x, oldX), newY = Math.max(y, oldY);
    clip = [newX, newY, Math.max(0, Math.min(right, oldX + width) - newX),
            Math.max(0, Math.min(bottom, oldY + height) - newY)];
    toPixels();
    clipTo(...clip);
  },
  Clear() {
    const red = next(), green = next(), blue = next(), alpha = next();
    toPixels();
    if (alpha === 0) return context.clearRect(...clip);
    context.fillStyle = `rgba(${red},${green},${blue},${alpha})`;
    context.fillRect(...clip);
  },
  Shape() {
    const paths = shapes[next()];
    context.setTransform(next(), next(), next(), next(), next() + left, next() + top);
    const alpha = next(), tint = next(), tintAlpha = next(), glow = next();
    const style = tintAlpha > 0 ? `rgba(${tint >> 16},${tint >> 8 & 255},${tint & 255},${tintAlpha})` : null;
    context.globalAlpha = alpha;
    if (glow > 0) paintGlow(paths, style, glow, alpha);
    else for (const path of paths) paintPath(path, style);
    context.globalAlpha = 1;
  },
  Push() {
    const mask = maskBelow();
    if (!mask) return beginGroup();
    groups.push({});
    context.save();
    at += 2;
    context.setTransform(next(), next(), next(), next(), next() + left, next() + top);
    context.clip(mask.outline, mask.evenOdd);
    at += 6;  // past the end of the mask, and the beginning of what it masks
  },
  Pop() { lay(endGroup(), next()); },
  PopMask() { groups.push({mask: endGroup().group.canvas}); },
  // Leaves of the group above the mask what stands where the mask is.
  Mask() {
    if (!groups.at(-1).group) {
      groups.pop();
      return context.restore();
    }
    const done = endGroup(), {mask} = groups.pop(), upper = done.group.context;
    upper.save();
    upper.setTransform(1, 0, 0, 1, 0, 0);
    upper.globalCompositeOperation = 'destination-in';
    upper.beginPath();
    upper.rect(0, 0, done.clip[2], done.clip[3]);
    upper.clip();
    upper.drawImage(mask, 0, 0);
    upper.restore();
    lay(done, 1);
  },
  Image() {
    const {canvas} = surfaces.get(next()), matrix = [next(), next(), next(), next(), next(), next()];
    const originX = next(), originY = next(), smooth = next();
    const x = next(), y = next(), width = next(), height = next();
    if (width <= 0 || height <= 0) return;
    toPixels();
    if (!smooth) return context.drawImage(canvas, x - originX, y - originY, width, height, x, y, width, height);
    context.save();
    clipTo(x, y, width, height);
    context.transform(...matrix);
    context.drawImage(canvas, originX, originY);
    context.restore();
  },
};
const byNumber = Object.values(commands);
const [shape, popMask] = ['Shape', 'PopMask'].map((name) => Object.keys(commands).indexOf(name));

// A mask that is a single surface needs no group: its outline clips what follows.
function maskBelow() {
  const afterShape = at + 12;
  const paths = row[at] === shape && row[afterShape] === popMask && shapes[row[at + 1]];
  return paths && paths.length === 1 && paths[0].fill && !paths[0].stroke ? paths[0] : null;
}

export function paint(commandsOfPicture) {
  nextPicture();
  row = commandsOfPicture;
  at = 0;
  while (at < row.length) byNumber[next()]();
}
