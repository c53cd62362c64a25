import type { ParentClub } from '../../../club/parent-club/parent-club.ts';
import { isLight } from '../../../widgets/colour/is-light.ts';

/** Applies the club's colours to the whole app, until the app is closed. */
export function applyTheme(theme: Partial<NonNullable<ParentClub['Theme']>>): void {
  const { style } = document.documentElement;
  const isLightHeader = isLight(theme.HeaderBG);
  style.setProperty('--toolbar-BG', isLightHeader === undefined ? '' : (theme.HeaderBG ?? ''));
  style.setProperty('--header-text', isLightHeader ? '#000' : '');
  style.setProperty('--header-logo', isLightHeader ? 'invert(1) hue-rotate(180deg)' : '');
  style.setProperty('--tab-BG', theme.TabBG ?? '');
  style.setProperty('--supertab-text-color', theme.TabText ?? '');
}
