/** Black contrasts more than white with what is lighter than this. */
const LIGHT = 0.179;

/**
 * Whether black reads better than white on a colour, which can be whatever the browser takes for
 * one; no value for anything else.
 */
export function isLight(colour: unknown): boolean | undefined {
  const known = channels(colour);
  return known && luminance(known) > LIGHT;
}

/** Red, green and blue, from 0 to 255. */
function channels(colour: unknown): readonly number[] | undefined {
  const probe = document.createElement('i');
  probe.style.color = String(colour);
  if (!probe.style.color) return undefined;
  const [red, green, blue] =
    inNumbers(probe)
      .match(/[\d.]+/g)
      ?.map(Number) ?? [];
  return [red ?? 0, green ?? 0, blue ?? 0];
}

/** The browser writes most colours as `rgb(…)` at once. Asking for a name's has it draw the page. */
function inNumbers(probe: HTMLElement): string {
  if (probe.style.color.startsWith('rgb')) return probe.style.color;
  document.body.append(probe);
  const { color } = getComputedStyle(probe);
  probe.remove();
  return color;
}

/** How light a colour is to the eye: 0 for black, 1 for white. */
function luminance(colour: readonly number[]): number {
  const [red = 0, green = 0, blue = 0] = colour.map((channel) => {
    const share = channel / 255;
    return share <= 0.04045 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4;
  });
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue;
}
