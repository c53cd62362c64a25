import type { ParentClub } from '../../../club/parent-club/parent-club.ts';

/** Black contrasts more than white with what is lighter than this. */
const LIGHT = 0.179;

/** Gives the whole app the club's colours. They stay until the app ends. */
export function applyTheme(theme: Partial<NonNullable<ParentClub['Theme']>>): void {
  const { style } = document.documentElement;
  const header = channels(theme.HeaderBG);
  const isLight = header !== undefined && luminance(header) > LIGHT;
  style.setProperty('--toolbar-BG', header ? (theme.HeaderBG ?? '') : '');
  style.setProperty('--header-text', isLight ? '#000' : '');
  style.setProperty('--header-logo', isLight ? 'invert(1) hue-rotate(180deg)' : '');
  style.setProperty('--tab-BG', theme.TabBG ?? '');
  style.setProperty('--supertab-text-color', theme.TabText ?? '');
}

/** Red, green and blue, from 0 to 255, of whatever the browser takes for a colour. */
function channels(colour: unknown): readonly number[] | undefined {
  const probe = document.createElement('i');
  probe.style.color = String(colour);
  if (!probe.style.color) return undefined;
  document.body.append(probe);
  const [red, green, blue] =
    getComputedStyle(probe)
      .color.match(/[\d.]+/g)
      ?.map(Number) ?? [];
  probe.remove();
  return [red ?? 0, green ?? 0, blue ?? 0];
}

/** How light a colour is to the eye: 0 for black, 1 for white. */
function luminance(colour: readonly number[]): number {
  const [red = 0, green = 0, blue = 0] = colour.map((channel) => {
    const share = channel / 255;
    return share <= 0.04045 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4;
  });
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue;
}
