// What the page of a language answers when the game asks it. A page of somebody else who shows the game may have
// these functions as well, or none.
const {language} = document.documentElement.dataset, notedAt = 'tobal English page';
let asked = false;

const kept = (name) => { try { return localStorage.getItem(name); } catch { return null; } };
const keep = (name, value) => { try { localStorage.setItem(name, value); } catch { /* then not */ } };

if (language) {
  keep('tobal language', document.documentElement.lang);
  window.GetLanguage = () => language;
  window.SaveTime = () => {};
  window.SaveTimeEn = () => { if (language === 'English') keep(notedAt, Date.now()); asked = true; };
  // Milliseconds since somebody was on the English page; 0: never. Who is on it has chosen it.
  window.GetTimeEn = () => asked ? 1 : Math.max(0, Date.now() - (kept(notedAt) ?? Date.now()));
}

export function call(script) {
  try {
    const answer = window[script]?.();
    return typeof window[script] === 'function' ? String(answer ?? '') : null;
  } catch { return null; }
}
