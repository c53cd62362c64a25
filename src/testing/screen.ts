import { ApplicationRef, type Type } from '@angular/core';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { waitUntilStable } from './wait-until-stable.ts';

/** Renders a page or a widget, and waits until its data has loaded. */
export async function showPage<Page>(
  page: Type<Page>,
  parameters: object = {},
): Promise<ComponentFixture<Page>> {
  const fixture = TestBed.createComponent(page);
  for (const [name, value] of Object.entries(parameters)) {
    fixture.componentRef.setInput(name, value);
  }
  await waitUntilStable(fixture);
  return fixture;
}

/** Finds elements in the page and in overlays. */
export function findAll<E extends HTMLElement>(selector: string): E[] {
  return [...document.querySelectorAll<E>(selector)];
}

/** The element's text on one line. */
export function textOf(element: Element | null | undefined): string {
  return element?.textContent.replace(/\s+/g, ' ').trim() ?? '';
}

export function texts(selector: string): string[] {
  return findAll(selector).map(textOf);
}

/** The messages of all toasts, without their Close buttons. */
export function toasts(): (string | null | undefined)[] {
  return findAll('.toast').map((toast) => toast.firstChild?.textContent);
}

/**
 * Finds a button, label, link or switch by its name. An exact match comes first, then a name that
 * starts with the text, then one that contains it.
 */
export function findControl(name: string): HTMLElement | undefined {
  const controls = findAll('button, label, a, [role=switch]').map((element) => ({
    element,
    label: element.ariaLabel ?? textOf(element),
  }));
  const found =
    controls.find(({ label }) => label === name) ??
    controls.find(({ label }) => label.startsWith(name)) ??
    controls.find(({ label }) => label.includes(name));
  return found?.element;
}

/** Taps one control after another. Waits for the page to update after each tap. */
export async function tap(...names: readonly string[]): Promise<void> {
  for (const name of names) {
    const control = findControl(name);
    if (!control) throw new Error(`There is no control "${name}" on the screen`);
    control.click();
    await waitUntilStable(TestBed.inject(ApplicationRef));
  }
}

/** Whether the app ignores taps for a moment. Otherwise, a double tap would also hit what is next. */
export function ignoresTaps(): boolean {
  const tap = new MouseEvent('click', { detail: 1, bubbles: true, cancelable: true });
  return !document.body.dispatchEvent(tap);
}

type Field = HTMLInputElement | HTMLSelectElement | HTMLTextAreaElement;

/** `name` is the start of the field's label, or an element: "textarea". */
export function findField(name: string): Field {
  const found = findAll<Field>('input, select, textarea').find(
    (field) =>
      field.localName === name || (field.ariaLabel ?? textOf(field.labels?.[0])).startsWith(name),
  );
  if (!found) throw new Error(`There is no field "${name}" on the screen`);
  return found;
}

/**
 * Types into a field, or chooses an option by its text or value. Waits for the page to update
 * afterwards.
 */
export async function enter(name: string, text: string): Promise<void> {
  const field = findField(name);
  field.value = field instanceof HTMLSelectElement ? optionValue(field, text) : text;
  field.dispatchEvent(new Event('input', { bubbles: true }));
  field.dispatchEvent(new Event('change', { bubbles: true }));
  await waitUntilStable(TestBed.inject(ApplicationRef));
}

function optionValue({ options }: HTMLSelectElement, text: string): string {
  const found = [...options].find((option) => option.value === text || textOf(option) === text);
  if (!found) throw new Error(`There is no option "${text}"`);
  return found.value;
}

/** Swipes to a slide of the first `.strip` on the screen. */
export async function swipeTo(slide: number): Promise<void> {
  const [strip] = findAll('.strip');
  Object.defineProperties(strip, {
    clientWidth: { value: 100, configurable: true },
    scrollLeft: { value: slide * 100, configurable: true },
  });
  strip!.dispatchEvent(new Event('scroll'));
  await waitUntilStable(TestBed.inject(ApplicationRef));
}
