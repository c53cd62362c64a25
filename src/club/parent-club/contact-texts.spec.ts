/*
 * Checks how the club's website and address are shortened to one line for display, including
 * records with missing parts.
 */
import { corporateAddress, websiteText } from './contact-texts.ts';

it.each([
  { Website: 'https://www.qrn.example', shown: 'www.qrn.example' },
  { Website: 'http://qrn.example/start', shown: 'qrn.example/start' },
  { Website: 'www.qrn.example', shown: 'www.qrn.example' },
  { Website: 'HTTPS://qrn.example', shown: 'HTTPS://qrn.example' },
  { Website: undefined, shown: '' },
])('the website $Website shows as "$shown"', ({ Website, shown }) => {
  expect(websiteText({ Website })).toBe(shown);
});

// The state alone decides the separator: with one, commas join the parts; with an empty or
// undefined one, spaces do. Empty parts drop out first, so no separator is doubled or left at the
// start.
it.each([
  {
    line: '1 High Street',
    city: 'Reading',
    state: 'Berkshire',
    shown: '1 High Street, Reading, Berkshire',
  },
  { line: '1 High Street', city: 'Reading', state: '', shown: '1 High Street Reading' },
  { line: '1 High Street', city: '', state: 'Berkshire', shown: '1 High Street, Berkshire' },
  { line: '1 High Street', city: 'Reading', state: undefined, shown: '1 High Street Reading' },
  { line: '', city: 'Reading', state: 'Berkshire', shown: 'Reading, Berkshire' },
])('the address of "$line", "$city" and "$state" is "$shown"', ({ line, city, state, shown }) => {
  const address = {
    CorporateAddressFirstLine: line,
    CorporateAddressCity: city,
    CorporateAddressState: state,
  };
  expect(corporateAddress(address)).toBe(shown);
});
