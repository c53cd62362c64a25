import type { ParentClub } from '../../../club/parent-club/parent-club.ts';
import { isLight } from '../../../widgets/colour/is-light.ts';

/** Applies the club's colours to the whole app, until the app is closed. */
export function applyTheme(theme: Partial<NonNullable<ParentClub['Theme']>>): void {
  const header = validColour(theme.HeaderBG);
  const tabs = validColour(theme.TabBG) || header;
  const { style } = document.documentElement;
  style.setProperty('--toolbar-BG', header);
  style.setProperty('--header-text', textOn(header));
  style.setProperty('--header-logo', isLight(header) ? 'invert(1) hue-rotate(180deg)' : '');
  style.setProperty('--tab-BG', tabs);
  style.setProperty('--supertab-text-color', validColour(theme.TabText) || textOn(tabs));
}

/** Empty for other values, so that the default colour applies. */
function validColour(colour: string | undefined): string {
  return colour && isLight(colour) !== undefined ? colour : '';
}

/** Black on a light colour. Otherwise empty, because the default text is white. */
function textOn(colour: string): string {
  return isLight(colour) ? '#000' : '';
}
