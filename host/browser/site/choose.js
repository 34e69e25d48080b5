// The way in leads to the page of the player's language: the last one, or the browser's.
(function () {
  var pages = @pages@, wanted = [].concat(navigator.languages || navigator.language || 'en');
  if (/[?&]Language=[^&]/.test(location.search)) return;
  try { wanted.unshift(localStorage.getItem('tobal language') || 'none'); } catch (refused) { /* then not */ }
  var known = wanted.map(function (code) { return pages[code.slice(0, 2)]; }).filter(Boolean);
  location.replace((known[0] || pages.en) + location.search);
})();
