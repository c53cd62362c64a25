/*
 * Checks that readForm turns encoded names into nested records, that the keys 0, 1 and so on or
 * empty brackets make a list, and that an empty body gives an empty record.
 */
import { expect, it } from 'vitest';
import { readForm } from './form-body.ts';

it.each([
  {
    what: 'plain fields',
    body: 'Message=Hello+there%0AMia&Subject=',
    read: { Message: 'Hello there\nMia', Subject: '' },
  },
  {
    what: 'a list of records',
    body: 'Tokens%5B0%5D%5BId%5D=a&Tokens%5B0%5D%5BArn%5D=&Tokens%5B1%5D%5BId%5D=b',
    read: { Tokens: [{ Id: 'a', Arn: '' }, { Id: 'b' }] },
  },
  {
    what: 'a list of values within a record',
    body: 'Family[Names][]=Mia&Family[Names][]=Leo&Family[Club]=QRN',
    read: { Family: { Names: ['Mia', 'Leo'], Club: 'QRN' } },
  },
  { what: 'nothing', body: '', read: {} },
])('reads $what', ({ body, read }) => {
  expect(readForm(body)).toEqual(read);
});
