/*
 * Checks which pages the loader finds by name, which parameters it hands on and how loading in
 * advance fails, each time with a small registry in place of `PAGES`. The last test is different:
 * its real check happens when the types are compiled.
 */
import { Component, input } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { PageLoader } from './page-loader.ts';
import { type PageParameters, PAGES } from './pages.ts';

@Component({ selector: 'club-fees', template: '' })
class Fees {
  readonly sessionKey = input('none');
  readonly memberKey = input('none');
}

it('passes only parameters that the page declares and that have a value', async () => {
  const pages = { Fees: { segment: 'fees', load: async () => ({ Fees }) } };
  TestBed.configureTestingModule({ providers: [{ provide: PAGES, useValue: pages }] });
  const loader = TestBed.inject(PageLoader);
  // `memberKey` is declared but undefined, so it's dropped and the input keeps its default 'none'.
  // `rootNavCtrl` has a value, but `Fees` has no such input.
  const given = { sessionKey: 'tennis', memberKey: undefined, rootNavCtrl: 'stack' };
  expect((await loader.load('Fees', given))?.parameters).toEqual({ sessionKey: 'tennis' });
  // Every plain object inherits `constructor`, so a lookup without `Object.hasOwn` would find a
  // function here instead of no page.
  expect([await loader.load('Nowhere'), await loader.load('constructor')]).toEqual([
    undefined,
    undefined,
  ]);
});

it('never looks for a reason to reload the app when it loads a page in advance', async () => {
  const request = vi.fn();
  vi.stubGlobal('fetch', request);
  const load = () => Promise.reject(new Error('offline'));
  const pages = { Fees: { segment: 'fees', load } };
  TestBed.configureTestingModule({ providers: [{ provide: PAGES, useValue: pages }] });
  await expect(TestBed.inject(PageLoader).preload('Fees')).rejects.toThrow('offline');
  expect(request).not.toHaveBeenCalled();
});

it('lets the compiler check the parameters of a page', () => {
  const opened = (parameters: PageParameters<'Attendance'>) => Object.keys(parameters);
  expect(opened({ Session: { SessionName: 'Red' } })).toEqual(['Session']);
  // @ts-expect-error A misspelt parameter would open the page without it.
  expect(opened({ Sesion: {} })).toEqual(['Sesion']);
  // @ts-expect-error A session isn't a number.
  expect(opened({ Session: 5 })).toEqual(['Session']);
});
