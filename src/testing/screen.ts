import { ApplicationRef, type Type } from '@angular/core';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { waitUntilStable } from './wait-until-stable.ts';

/** Opens a page or a widget, and waits until it shows what it reads. */
export async function showPage<Page>(
  page: Type<Page>,
  parameters: object = {},
): Promise<ComponentFixture<Page>> {
  const shown = TestBed.createComponent(page);
  for (const [name, value] of Object.entries(parameters)) {
    shown.componentRef.setInput(name, value);
  }
  await waitUntilStable(shown);
  return shown;
}

/** Everything on the screen that fits: in the page of the test and in what lies over it. */
export function findAll<E extends HTMLElement>(selector: string): E[] {
  return [...document.querySelectorAll<E>(selector)];
}

/** What is read there, on one line. */
export function textOf(part: Element | null | undefined): string {
  return part?.textContent.replace(/\s+/g, ' ').trim() ?? '';
}

export function texts(selector: string): string[] {
  return findAll(selector).map(textOf);
}

/** The words of the toasts, without their buttons to close. */
export function toasts(): (string | null | undefined)[] {
  return findAll('.toast').map((toast) => toast.firstChild?.textContent);
}

/**
 * What can be tapped and has this name. Whole names come before those that only begin with it or
 * hold it.
 */
export function findControl(name: string): HTMLElement | undefined {
  const named = findAll('button, label, a, [role=switch]').map((element) => ({
    element,
    is: element.ariaLabel ?? textOf(element),
  }));
  const found =
    named.find(({ is }) => is === name) ??
    named.find(({ is }) => is.startsWith(name)) ??
    named.find(({ is }) => is.includes(name));
  return found?.element;
}

/** Taps one control after the other, and waits each time until the page shows what came of it. */
export async function tap(...names: readonly string[]): Promise<void> {
  for (const name of names) {
    const wanted = findControl(name);
    if (!wanted) throw new Error(`Nothing on the screen is called "${name}"`);
    wanted.click();
    await waitUntilStable(TestBed.inject(ApplicationRef));
  }
}

type Field = HTMLInputElement | HTMLSelectElement | HTMLTextAreaElement;

/** The first field whose name begins so, or that is of this kind, such as "textarea". */
export function findField(name: string): Field {
  const found = findAll<Field>('input, select, textarea').find(
    (one) => one.localName === name || (one.ariaLabel ?? textOf(one.labels?.[0])).startsWith(name),
  );
  if (!found) throw new Error(`No field on the screen is called "${name}"`);
  return found;
}

/**
 * Types into a field, or chooses the option of this text or value, and waits until the page shows
 * what came of it.
 */
export async function enter(name: string, text: string): Promise<void> {
  const wanted = findField(name);
  wanted.value = wanted instanceof HTMLSelectElement ? optionOf(wanted, text) : text;
  wanted.dispatchEvent(new Event('input', { bubbles: true }));
  wanted.dispatchEvent(new Event('change', { bubbles: true }));
  await waitUntilStable(TestBed.inject(ApplicationRef));
}

function optionOf({ options }: HTMLSelectElement, text: string): string {
  const option = [...options].find((one) => one.value === text || textOf(one) === text);
  if (!option) throw new Error(`"${text}" can't be chosen`);
  return option.value;
}

/** Swipes to a slide of the first strip on the screen, which is as wide as the strip. */
export async function swipeTo(slide: number): Promise<void> {
  const [strip] = findAll('.strip');
  Object.defineProperties(strip, {
    clientWidth: { value: 100, configurable: true },
    scrollLeft: { value: slide * 100, configurable: true },
  });
  strip!.dispatchEvent(new Event('scroll'));
  await waitUntilStable(TestBed.inject(ApplicationRef));
}
