import { validateEmail } from './email-address.ts';

it.each([
  { text: 'sam@club.example', valid: true },
  { text: 'Sam.O-Neill+tennis@post.club.example', valid: true },
  { text: 'zoë@club.example', valid: true },
  { text: '"sam hartley"@club.example', valid: true },
  { text: 'sam@[10.0.0.999]', valid: true },
  { text: 'sam@-club-.example', valid: true },
  { text: ' sam@club.example', valid: false },
  { text: 'sam@club.example ', valid: false },
  { text: 'sam@club', valid: false },
  { text: 'sam@club.e', valid: false },
  { text: 'sam@club.ex4mple', valid: false },
  { text: 'sam..hartley@club.example', valid: false },
  { text: 'sam,mia@club.example', valid: false },
  { text: 'sam@clüb.example', valid: false },
  { text: '', valid: false },
])('"$text" is a valid email address: $valid', ({ text, valid }) => {
  expect(validateEmail(text)).toBe(valid);
});
