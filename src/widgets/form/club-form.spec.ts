import { Component, linkedSignal, signal } from '@angular/core';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import type { FormError } from '../../services/forms/checks.ts';
import { injectForm } from '../../services/forms/form.ts';
import { allowLoggedError } from '../../testing/logged-errors.ts';
import { toasts } from '../../testing/screen.ts';
import { waitUntilStable } from '../../testing/wait-until-stable.ts';
import { Field } from '../field/field.ts';
import { ClubForm } from './club-form.ts';

interface Child {
  readonly name: string;
  readonly nickname: string;
}

const nickname = signal('Minnie');
const send = vi.fn<(child: Child) => Promise<FormError<keyof Child> | undefined>>();

@Component({
  imports: [ClubForm, Field],
  template: `
    <form [clubForm]="form">
      <club-field label="Name" [field]="form.fields.name" />
      <club-field label="Nickname" [field]="form.fields.nickname" />
      <button type="button">Cancel</button>
      <button>Save</button>
    </form>
  `,
})
class ChildPage {
  readonly form = injectForm<Child>({
    initialValues: () => ({ name: 'Mia', nickname: linkedSignal(nickname) }),
    checks: ({ name, nickname }) => [
      ['name', 'Please enter a name', () => name],
      ['nickname', 'Please enter a nickname', async () => nickname],
    ],
    send,
  });
}

let page: ComponentFixture<ChildPage>;

const element = () => page.nativeElement as HTMLElement;
const field = (label: string) =>
  element().querySelector<HTMLInputElement>(`[aria-label=${label}]`)!;
const save = () => element().querySelector<HTMLButtonElement>('button:last-child')!;
const errors = () => [...element().querySelectorAll('.error')].map((error) => error.textContent);

function type(label: string, text: string): void {
  field(label).value = text;
  field(label).dispatchEvent(new Event('input'));
}

beforeEach(async () => {
  send.mockReset().mockResolvedValue(undefined);
  page = TestBed.createComponent(ChildPage);
  document.body.append(element());
  await waitUntilStable(page);
});

it('tells the first fault beside its field, which takes the focus, until the field changes', async () => {
  type('Name', '');
  type('Nickname', '');
  save().click();
  await waitUntilStable(page);
  expect([errors(), toasts()]).toEqual([['Please enter a name'], ['Please enter a name']]);
  expect(document.activeElement).toBe(field('Name'));

  type('Name', 'Mia May');
  await waitUntilStable(page);
  expect(errors()).toEqual([]);
  save().click();
  await waitUntilStable(page);
  expect(errors()).toEqual(['Please enter a nickname']);
  expect(send).not.toHaveBeenCalled();
});

it('sends what was entered once, however often the button is tapped', async () => {
  let answer = () => {};
  send.mockReturnValue(new Promise((resolve) => (answer = () => resolve(undefined))));
  type('Name', 'Mia May');
  save().click();
  save().click();
  await waitUntilStable(page);
  expect([save().ariaBusy, save().ariaDisabled]).toEqual(['true', 'true']);
  answer();
  await waitUntilStable(page);
  save().click();
  expect([save().ariaBusy, save().ariaDisabled]).toEqual(['false', 'true']);
  expect(send.mock.calls).toEqual([[{ name: 'Mia May', nickname: 'Minnie' }]]);

  // Who taps again a moment later means it.
  await vi.waitFor(() => expect(save().ariaDisabled).toBe('false'));
  save().click();
  await vi.waitFor(() => expect(send).toHaveBeenCalledTimes(2));
});

it.each([
  {
    when: 'a fault',
    found: async () => ({ field: 'name', message: 'Taken' }) as const,
    beside: ['Taken'],
  },
  { when: 'no answer', found: () => Promise.reject(new Error()), beside: [] },
])('tells $when of the club, and can be sent again at once', async ({ found, beside }) => {
  allowLoggedError('The form was not sent');
  send.mockImplementationOnce(found);
  save().click();
  await waitUntilStable(page);
  expect([errors(), toasts().length]).toEqual([beside, 1]);
  save().click();
  await waitUntilStable(page);
  expect(send).toHaveBeenCalledTimes(2);
});

it('tells a fault also when the member has left the page meanwhile', async () => {
  send.mockImplementation(async () => {
    page.destroy();
    return { field: 'name', message: 'Taken' };
  });
  save().click();
  await vi.waitFor(() => expect(toasts()).toEqual(['Taken']));
});

it('follows a signal that it was given', async () => {
  nickname.set('Mimi');
  await waitUntilStable(page);
  expect(field('Nickname').value).toBe('Mimi');
});
