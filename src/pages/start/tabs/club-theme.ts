import type { ParentClub } from '../../../club/parent-club/parent-club.ts';

/** Gives the whole app the club's colours. They stay until the app ends. */
export function applyTheme(theme: Partial<NonNullable<ParentClub['Theme']>>): void {
  const { style } = document.documentElement;
  style.setProperty('--toolbar-BG', theme.HeaderBG ?? '');
  style.setProperty('--tab-BG', theme.TabBG ?? '');
  style.setProperty('--supertab-text-color', theme.TabText ?? '');
}
