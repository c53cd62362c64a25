/*
 * Tests the form directive, the fields and the form service together, through a small page with
 * two fields. Each test types and taps as a member would, then looks at the errors, the toasts,
 * the button's ARIA attributes and the calls of the mocked `send`. `beforeEach` creates a new page
 * and makes `send` succeed, so a test only sets up answers that differ.
 */
import { Component, linkedSignal, signal } from '@angular/core';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { injectForm, sent, stopped, type SubmitResult } from '../../services/forms/form.ts';
import { allowLoggedError } from '../../testing/logged-errors.ts';
import { toasts } from '../../testing/screen.ts';
import { waitUntilStable } from '../../testing/wait-until-stable.ts';
import { Field } from '../field/field.ts';
import { ClubForm } from './club-form.ts';

interface Child {
  readonly name: string;
  readonly nickname: string;
}

/**
 * Shared by the tests and not reset between them. The last test leaves it at 'Mimi', after the
 * earlier one that expects 'Minnie'.
 */
const nickname = signal('Minnie');
const send = vi.fn<(child: Child) => Promise<SubmitResult<keyof Child>>>();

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
    // `linkedSignal` makes a copy that can be edited: typing changes only the form, but a new
    // value of `nickname` replaces what was typed.
    initialValues: () => ({ name: 'Mia', nickname: linkedSignal(nickname) }),
    // One check returns its value directly and the other returns a promise, so both kinds are
    // covered.
    checks: ({ name, nickname }) => [
      ['name', 'Please enter a name', () => name],
      ['nickname', 'Please enter a nickname', async () => nickname],
    ],
    send,
  });
}

let page: ComponentFixture<ChildPage>;

const element = () => page.nativeElement as HTMLElement;
/**
 * The label isn't quoted in the selector, so it has to be a single word.
 */
const field = (label: string) =>
  element().querySelector<HTMLInputElement>(`[aria-label=${label}]`)!;
const save = () => element().querySelector<HTMLButtonElement>('button:last-child')!;
const errors = () => [...element().querySelectorAll('.error')].map((error) => error.textContent);

function type(label: string, text: string): void {
  field(label).value = text;
  // Setting `value` from a script fires no event, so the field wouldn't notice the new text.
  field(label).dispatchEvent(new Event('input'));
}

beforeEach(async () => {
  send.mockReset().mockResolvedValue(sent);
  page = TestBed.createComponent(ChildPage);
  // An element can only get the focus while it is in the document.
  document.body.append(element());
  await waitUntilStable(page);
});

it('shows the first error beside its field and focuses it, until the field changes', async () => {
  type('Name', '');
  type('Nickname', '');
  save().click();
  await waitUntilStable(page);
  // Both fields are empty, but only the first failed check is reported.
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

it('sends the form only once if the button is tapped repeatedly', async () => {
  let respond = () => {};
  // The promise stays open until `respond` is called, which holds the form in its sending state.
  send.mockReturnValue(new Promise((resolve) => (respond = () => resolve(sent))));
  type('Name', 'Mia May');
  save().click();
  save().click();
  await waitUntilStable(page);
  expect([save().ariaBusy, save().ariaDisabled]).toEqual(['true', 'true']);
  respond();
  await waitUntilStable(page);
  save().click();
  // After a success the button is no longer busy but stays disabled for a moment, so this third
  // tap sends nothing.
  expect([save().ariaBusy, save().ariaDisabled]).toEqual(['false', 'true']);
  expect(send.mock.calls).toEqual([[{ name: 'Mia May', nickname: 'Minnie' }]]);

  // A later tap is intended.
  await vi.waitFor(() => expect(save().ariaDisabled).toBe('false'));
  save().click();
  await vi.waitFor(() => expect(send).toHaveBeenCalledTimes(2));
});

it.each([
  {
    what: 'an error from the club',
    submit: async () => ({ kind: 'error', field: 'name', message: 'Taken' }) as const,
    fieldErrors: ['Taken'],
  },
  {
    what: 'that the club did not respond',
    submit: () => Promise.reject(new Error()),
    fieldErrors: [],
  },
])('shows $what, and can be sent again immediately', async ({ submit, fieldErrors }) => {
  allowLoggedError('The form was not sent');
  // Only the first attempt fails. The second gets the `sent` answer from `beforeEach`.
  send.mockImplementationOnce(submit);
  save().click();
  await waitUntilStable(page);
  expect([errors(), toasts().length]).toEqual([fieldErrors, 1]);
  // There is no wait for the button here, unlike after a success: a failed attempt must not hold
  // up the next one.
  save().click();
  await waitUntilStable(page);
  expect(send).toHaveBeenCalledTimes(2);
});

it('can be sent again immediately if the member decided not to send it', async () => {
  send.mockResolvedValueOnce(stopped);
  save().click();
  await waitUntilStable(page);
  save().click();
  await waitUntilStable(page);
  expect([send.mock.calls.length, toasts()]).toEqual([2, []]);
});

it('shows an error even if the member has left the page', async () => {
  send.mockImplementation(async () => {
    // Destroys the page while the form is being sent, so the answer arrives when its fields no
    // longer exist.
    page.destroy();
    return { kind: 'error', field: 'name', message: 'Taken' };
  });
  save().click();
  await vi.waitFor(() => expect(toasts()).toEqual(['Taken']));
});

it('updates a field when its signal changes', async () => {
  nickname.set('Mimi');
  await waitUntilStable(page);
  expect(field('Nickname').value).toBe('Mimi');
});
