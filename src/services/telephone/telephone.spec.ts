import { TestBed } from '@angular/core/testing';
import { PhoneCalls } from '../../phone/calls.ts';
import { Telephone } from './telephone.ts';

it.each([
  { device: 'a phone', canCall: true, called: ['0118 496 0201'], errors: [] },
  { device: 'a tablet', canCall: false, called: [], errors: ['No calls from here'] },
])('on $device, calls $called and shows the errors $errors', ({ canCall, called, errors }) => {
  const reached: string[] = [];
  const calls = { canCall: () => canCall, call: (number: string) => reached.push(number) };
  TestBed.configureTestingModule({ providers: [{ provide: PhoneCalls, useValue: calls }] });
  TestBed.inject(Telephone).call('0118 496 0201', 'No calls from here');
  expect(reached).toEqual(called);
  expect([...document.querySelectorAll('.toast.error')].map((toast) => toast.textContent)).toEqual(
    errors,
  );
});
