// What the page of a language answers when the game asks it. A page of somebody else who shows the game may have
// these functions as well, or none.
const {language} = document.documentElement.dataset;

const kept = (name) => { try { return localStorage.getItem(name); } catch { return null; } };
const keep = (name, value) => { try { localStorage.setItem(name, value); } catch { /* then not */ } };

if (language) {
  window.GetLanguage = () => language;
  window.SaveTime = () => {};
  // The title shows: from now on this is the player's language.
  window.SaveTimeEn = () => keep('tobal language', document.documentElement.lang);
  // Milliseconds since he had one, of which only 0 matters here: never, and on the English page the game asks for it.
  window.GetTimeEn = () => kept('tobal language') ? 1 : 0;
}

export function call(script) {
  try {
    const answer = window[script]?.();
    return typeof window[script] === 'function' ? String(answer ?? '') : null;
  } catch { return null; }
}
