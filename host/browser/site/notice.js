// Sentences beside the game, in the page's language.
export const {words, ...parts} = JSON.parse(document.getElementById('parts').textContent);

const notice = document.getElementById('notice'), text = notice.querySelector('p'), button = notice.querySelector('button');

let isLast = false;

// With an answer the notice waits for it; without one it goes by itself.
export function say(sentence, answer) {
  if (isLast) return new Promise(() => {});
  text.textContent = words[sentence];
  button.textContent = words[answer];
  button.hidden = !answer;
  notice.hidden = false;
  if (!answer) setTimeout(() => { if (text.textContent === words[sentence]) notice.hidden = true; }, 8000);
  notice.onclick = () => { if (!answer) notice.hidden = true; };
  return new Promise((done) => { button.onclick = () => { notice.hidden = true; done(); }; });
}

// Nothing is said after it: with its answer the page is loaded anew, once `ready`.
export async function sayLast(sentence, answer, ready = () => {}) {
  const answered = say(sentence, answer);
  isLast = true;
  await answered;
  await ready();
  location.reload();
  return new Promise(() => {});
}
