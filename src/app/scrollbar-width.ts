/**
 * Sets `--scrollbar` to the width that a scrollbar takes from the content. It is 0 on phones and most
 * Macs, where scrollbars cover the content. Zooming changes the width. `--scrollbar-gutter` keeps the
 * space free on pages that don't scroll.
 */
export function trackScrollbarWidth(): void {
  const { style } = document.documentElement;
  const box = document.createElement('div');
  box.style.cssText = 'position: fixed; width: 99px; overflow-y: scroll';
  const measure = () => {
    document.body.append(box);
    const width = box.offsetWidth - box.clientWidth;
    box.remove();
    style.setProperty('--scrollbar', `${width}px`);
    style.setProperty('--scrollbar-gutter', width ? 'stable' : 'auto');
  };
  measure();
  addEventListener('resize', measure);
}
