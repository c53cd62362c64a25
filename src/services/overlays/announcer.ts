/** Milliseconds before the text is added. Screen readers must have noticed the empty element. */
const TEXT_DELAY = 150;

/** Milliseconds until the element is removed, so that nobody finds the text twice on the page. */
const REMOVAL_DELAY = 1000;

/**
 * Makes a screen reader say what has appeared by itself. Most say nothing about a status that has
 * its text from the start, so the text is added later. The returned function cancels it.
 */
export function announce(text: string, delay = TEXT_DELAY): () => void {
  const status = document.createElement('p');
  status.className = 'visually-hidden';
  status.role = 'status';
  document.body.append(status);
  const timers = [
    setTimeout(() => status.append(text), delay),
    setTimeout(() => status.remove(), delay + REMOVAL_DELAY),
  ];
  return () => {
    timers.forEach(clearTimeout);
    status.remove();
  };
}
