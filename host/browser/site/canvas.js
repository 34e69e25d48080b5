// Paints the commands of the game's painter (host/browser/canvas/Commands.h) on canvases.
const surfaces = new Map();
const shapes = [];

const makeCanvas = (width, height) => {
  const canvas = new OffscreenCanvas(Math.max(1, width), Math.max(1, height));
  return {canvas, context: canvas.getContext('2d')};
};

const caps = ['round', 'butt', 'square'], joins = ['round', 'miter', 'bevel'];
const measuring = new OffscreenCanvas(1, 1).getContext('2d');

// `description` are floats, as host/browser/canvas/Fill.cpp writes them.
export function defineShape(id, d) {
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

// Desynchronized: a new picture is shown without going through the rest of the page.
export const setSurface = (id, canvas) =>
  surfaces.set(id, {canvas, context: canvas.getContext('2d', {alpha: false, desynchronized: true})});
export function pixelsOf(id) {
  const {canvas, context} = surfaces.get(id);
  return context.getImageData(0, 0, canvas.width, canvas.height);
}

let context, left, top, clip, clips, groups;

// Canvases for groups. Each is used only once in a picture: browsers copy all of one that is painted on again after
// it was laid down, and new ones cost as much.
const pool = [];
let pictures = 0;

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
  const forgetAfter = 250;
  if (++pictures % forgetAfter) return;
  for (let i = pool.length; i-- > 0;) if (pool[i].usedIn < pictures - forgetAfter) pool.splice(i, 1);
}

function push() {
  const width = Math.ceil(clip[2]), height = Math.ceil(clip[3]), group = borrow(width, height);
  groups.push({context, left, top, clip: [...clip], group});
  context = group.context;
  context.save();
  context.beginPath();
  context.rect(0, 0, width, height);
  context.clip();
  context.clearRect(0, 0, width, height);
  left = -clip[0];
  top = -clip[1];
}
function pop() {
  const done = groups.pop();
  context.restore();
  ({context, left, top} = done);
  return done;
}
function lay(done, alpha) {
  const [x, y, w, h] = done.clip;
  if (w > 0 && h > 0) {
    context.setTransform(1, 0, 0, 1, left, top);
    context.globalAlpha = alpha;
    context.drawImage(done.group.canvas, 0, 0, w, h, x, y, w, h);
    context.globalAlpha = 1;
  }
}
// The outline of a mask that is a single surface
function outlineOf(c, i) {
  const shape = 8, popMask = 11, paths = c[i] === shape && c[i + 11] === popMask && shapes[c[i + 1]];
  return paths && paths.length === 1 && paths[0].fill && !paths[0].stroke ? paths[0] : null;
}

const rings = [[1, 0.3], [0.85, 0.5], [0.65, 1]];

function paintShape(paths, a, b, c, d, e, f, alpha, tint, tintAlpha, glow) {
  const style = tintAlpha > 0 ? `rgba(${tint >> 16},${tint >> 8 & 255},${tint & 255},${tintAlpha})` : null;
  context.setTransform(a, b, c, d, e + left, f + top);
  if (glow > 0) {
    context.lineJoin = context.lineCap = 'round';
    context.strokeStyle = style;
    for (const [width, ringAlpha] of rings) {
      context.lineWidth = 2 * glow * width;
      context.globalAlpha = alpha * ringAlpha;
      for (const path of paths) context.stroke(path.outline);
    }
    context.globalAlpha = 1;
    return;
  }
  context.globalAlpha = alpha;
  for (const path of paths) {
    if (path.fill) {
      context.fillStyle = style ?? path.fill.style;
      if (path.inGradient && !style) {
        const m = path.fill.matrix;
        context.transform(m.a, m.b, m.c, m.d, m.e, m.f);
        context.fill(path.inGradient, path.evenOdd);
        context.setTransform(a, b, c, d, e + left, f + top);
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
  context.globalAlpha = 1;
}

export function paint(c) {
  nextPicture();
  for (let i = 0; i < c.length;) {
    switch (c[i++]) {
      case 0: surfaces.set(c[i], makeCanvas(c[i + 1], c[i + 2])); i += 3; break;
      case 1: { const s = surfaces.get(c[i]); surfaces.delete(c[i++]); if (s?.canvas instanceof OffscreenCanvas) s.canvas.width = s.canvas.height = 0; break; }
      case 2: {
        const surface = surfaces.get(c[i++]);
        context = surface.context; left = c[i++]; top = c[i++];
        clips = []; groups = []; clip = [-left, -top, surface.canvas.width, surface.canvas.height];
        context.save();
        break;
      }
      case 3: context.restore(); break;
      case 4: context.save(); clips.push([...clip]); break;
      case 5: context.restore(); clip = clips.pop(); break;
      case 6: {
        const x = Math.max(c[i], clip[0]), y = Math.max(c[i + 1], clip[1]);
        const right = Math.min(c[i] + c[i + 2], clip[0] + clip[2]), bottom = Math.min(c[i + 1] + c[i + 3], clip[1] + clip[3]);
        clip = [x, y, Math.max(0, right - x), Math.max(0, bottom - y)];
        context.setTransform(1, 0, 0, 1, left, top);
        context.beginPath(); context.rect(...clip); context.clip();
        i += 4;
        break;
      }
      case 7: {
        context.setTransform(1, 0, 0, 1, left, top);
        if (c[i + 3] === 0) context.clearRect(...clip);
        else { context.fillStyle = `rgba(${c[i]},${c[i + 1]},${c[i + 2]},${c[i + 3]})`; context.fillRect(...clip); }
        i += 4;
        break;
      }
      case 8: paintShape(shapes[c[i]], c[i + 1], c[i + 2], c[i + 3], c[i + 4], c[i + 5], c[i + 6], c[i + 7], c[i + 8], c[i + 9], c[i + 10]); i += 11; break;
      case 9: {
        const outline = outlineOf(c, i);
        if (!outline) { push(); break; }
        groups.push({outline});  // what is masked needs no group
        context.save();
        context.setTransform(c[i + 2], c[i + 3], c[i + 4], c[i + 5], c[i + 6] + left, c[i + 7] + top);
        context.clip(outline.outline, outline.evenOdd);
        i += 13;
        break;
      }
      case 10: lay(pop(), c[i++]); break;
      case 11: { const mask = pop(); groups.push({mask, context, left, top}); break; }
      case 12: {  // what stands in the upper group, where the mask is
        if (groups.at(-1).outline) { groups.pop(); context.restore(); break; }
        const done = pop(), {mask} = groups.pop(), [, , w, h] = done.clip, upper = done.group.context;
        upper.save(); upper.setTransform(1, 0, 0, 1, 0, 0); upper.globalCompositeOperation = 'destination-in';
        upper.beginPath(); upper.rect(0, 0, w, h); upper.clip();
        upper.drawImage(mask.group.canvas, 0, 0); upper.restore();
        lay(done, 1);
        break;
      }
      case 13: {
        const source = surfaces.get(c[i]).canvas, ox = c[i + 7], oy = c[i + 8], x = c[i + 10], y = c[i + 11], w = c[i + 12], h = c[i + 13];
        if (w > 0 && h > 0) {
          if (!c[i + 9]) {
            context.setTransform(1, 0, 0, 1, left, top);
            context.drawImage(source, x - ox, y - oy, w, h, x, y, w, h);
          } else {
            context.save();
            context.setTransform(1, 0, 0, 1, left, top);
            context.beginPath(); context.rect(x, y, w, h); context.clip();
            context.transform(c[i + 1], c[i + 2], c[i + 3], c[i + 4], c[i + 5], c[i + 6]);
            context.drawImage(source, ox, oy);
            context.restore();
          }
        }
        i += 14;
        break;
      }
      default: throw new Error('unknown command ' + c[i - 1] + ' at ' + (i - 1));
    }
  }
}
