/** Milliseconds, by which a screen reader has noticed the place where the words will come. */
const NOTICED = 150;

/** Milliseconds, by which it has taken them up. They must not be found again beside what shows them. */
const READ = 1000;

/**
 * Tells a screen reader what has appeared by itself: most keep silent about a status whose words are
 * there from the start. Gives the way to say nothing, while there is time.
 */
export function announce(text: string, after = NOTICED): () => void {
  const line = document.createElement('p');
  line.className = 'visually-hidden';
  line.role = 'status';
  document.body.append(line);
  const timers = [
    setTimeout(() => line.append(text), after),
    setTimeout(() => line.remove(), after + READ),
  ];
  return () => {
    timers.forEach(clearTimeout);
    line.remove();
  };
}
