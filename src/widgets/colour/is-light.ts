/** Above this luminance, black has a higher contrast than white. */
const LIGHT_LUMINANCE = 0.179;

/**
 * Whether black is more readable than white on a colour. Accepts all colours that CSS does. Returns
 * undefined for other values.
 */
export function isLight(colour: unknown): boolean | undefined {
  const rgb = channels(colour);
  return rgb && luminance(rgb) > LIGHT_LUMINANCE;
}

/** Red, green and blue, from 0 to 255. */
function channels(colour: unknown): readonly number[] | undefined {
  const probe = document.createElement('i');
  probe.style.color = String(colour);
  if (!probe.style.color) return undefined;
  const [red, green, blue] =
    rgbText(probe)
      .match(/[\d.]+/g)
      ?.map(Number) ?? [];
  return [red ?? 0, green ?? 0, blue ?? 0];
}

/** Only resolves names with `getComputedStyle`, because that forces a layout. */
function rgbText(probe: HTMLElement): string {
  if (probe.style.color.startsWith('rgb')) return probe.style.color;
  document.body.append(probe);
  const { color } = getComputedStyle(probe);
  probe.remove();
  return color;
}

/** The relative luminance: 0 for black, 1 for white. */
function luminance(colour: readonly number[]): number {
  const [red = 0, green = 0, blue = 0] = colour.map((channel) => {
    const fraction = channel / 255;
    return fraction <= 0.04045 ? fraction / 12.92 : ((fraction + 0.055) / 1.055) ** 2.4;
  });
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue;
}
