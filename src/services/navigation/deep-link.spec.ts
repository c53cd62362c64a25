/*
 * Checks which page a link's hash opens, depending on sign-in, and that the hash is then gone.
 */
import { TestBed } from '@angular/core/testing';
import { DeepLink } from './deep-link.ts';
import { PAGES } from './pages.ts';

const load = async () => ({});

// Signed out, a page opens only if it's public. "#sessionlist" opens nothing because the slash is
// missing.
it.each([
  { hash: '#/sessionlist', isSignedIn: true, page: 'SessionList' },
  { hash: '#/sessionlist', isSignedIn: false, page: undefined },
  { hash: '#/termcondition', isSignedIn: false, page: 'TermCondition' },
  { hash: '#/unknown', isSignedIn: true, page: undefined },
  { hash: '#/', isSignedIn: true, page: undefined },
  { hash: '#sessionlist', isSignedIn: true, page: undefined },
])('opens $page for $hash, and removes the hash', ({ hash, isSignedIn, page }) => {
  const pages = {
    SessionList: { segment: 'sessionlist', load },
    TermCondition: { segment: 'termcondition', load, isPublic: true },
  };
  TestBed.configureTestingModule({ providers: [{ provide: PAGES, useValue: pages }] });
  // The query and the state are set so that the last check can show that `take` removes the hash
  // and keeps both.
  history.replaceState('entry', '', `?club=1${hash}`);
  expect(TestBed.inject(DeepLink).take(isSignedIn)).toBe(page);
  expect([location.search + location.hash, history.state]).toEqual(['?club=1', 'entry']);
});
