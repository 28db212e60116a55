// A form that asks one of the project's functions, with all that stands in the link. What to say of each answer is on the page.
const form = document.querySelector('form');
const button = form.querySelector('button');
const link = Object.fromEntries([...new URLSearchParams(location.search), ...new URLSearchParams(location.hash.slice(1))]);

for (const place of document.querySelectorAll('[data-value]'))
  place.textContent = link[place.dataset.value] ?? place.textContent;

form.addEventListener('submit', async event => {
  event.preventDefault();
  button.disabled = true;
  const answer = await ask(form.dataset.function, { ...link, ...Object.fromEntries(new FormData(form)) });
  const answers = [...document.querySelectorAll('[data-answer]')];
  const fitting = answers.find(text => text.dataset.answer === answer) ?? answers.at(-1);
  answers.forEach(text => text.hidden = text !== fitting);
  form.hidden = ['done', 'ALREADY_EXISTS', 'NOT_FOUND'].includes(answer);
  button.disabled = false;
});

async function ask(name, data) {
  try {
    const answer = await fetch(`/functions/${name}`, { method: 'POST', headers: { 'content-type': 'application/json' }, body: JSON.stringify({ data }) });
    const { error } = await answer.json();
    return error ? error.status : 'done';
  } catch {
    return 'other';
  }
}
