/*
 * Checks the texts that describe a session to its readers: days, times, duration, dates, pay-by
 * date and comments. Each table row becomes a partial session, is passed to one formatter, and the
 * result must match the whole string, so padding and separators count too. The formatters share no
 * state, so rows can be added or reordered freely. Several rows hold missing or unreadable values,
 * which must give an empty or shorter text instead of an error.
 */
import {
  commentsAsHtml,
  datesText,
  daysText,
  dayText,
  durationText,
  payByText,
  timesText,
} from './session-texts.ts';

// The order comes from the stored text and isn't sorted by weekday. An unknown name is dropped
// together with its comma, so "Mon,Funday" leaves just "Monday".
it.each([
  { what: 'several days', Days: 'Tue,Thu', text: 'Tuesday, Thursday' },
  { what: "days in the session's order", Days: 'Sat,Mon', text: 'Saturday, Monday' },
  { what: 'only days that exist', Days: 'Mon,Funday', text: 'Monday' },
])('lists $what', ({ Days, text }) => {
  expect(daysText({ Days })).toBe(text);
});

// Times are added up as minutes of the day and wrap at 24 hours: 23:30 is 1410, plus 45 is 1455,
// which is hour 24, written as 00:15AM. An empty start has no minute part, so start and end are
// both NaN and both are left out.
it.each([
  { StartTime: '17:05', Duration: '60', text: '05:05PM - 06:05PM' },
  { StartTime: '09:50', Duration: 45, text: '09:50AM - 10:35AM' },
  { StartTime: '12:00', Duration: 30, text: '12:00PM - 12:30PM' },
  { StartTime: '00:30', Duration: 150, text: '00:30AM - 03:00AM' },
  { StartTime: '23:30', Duration: 45, text: '11:30PM - 00:15AM' },
  { StartTime: '9:5', Duration: 60, text: '09:05AM - 10:05AM' },
  { StartTime: '17:05', Duration: '', text: '05:05PM' },
  { StartTime: '', Duration: 60, text: '' },
])('writes $StartTime and $Duration minutes as "$text"', ({ text, ...session }) => {
  expect(timesText(session)).toBe(text);
});

it.each([
  { Duration: '60', text: '60min' },
  { Duration: 45, text: '45min' },
  { Duration: undefined, text: '' },
])('writes the duration $Duration as "$text"', ({ text, ...session }) => {
  expect(durationText(session)).toBe(text);
});

it.each([
  { date: '2025-03-05', text: '05-Mar-2025' },
  { date: undefined, text: '' },
  { date: 'soon', text: '' },
])('writes the date $date as "$text"', ({ date, text }) => {
  expect(dayText(date)).toBe(text);
});

// Option 102 is weekly and writes the day without a leading zero, while the others keep the two
// digits of the stored date.
it.each([
  { PaymentOption: 100, EndDate: '2027-03-25', text: '05-Jan-2027 → 25-Mar-2027' },
  { PaymentOption: 102, EndDate: '2027-03-25', text: '5-Jan-2027 To 25-Mar-2027' },
  { PaymentOption: 102, EndDate: '', text: '5-Jan-2027' },
  { PaymentOption: 100, StartDate: '', EndDate: '2027-03-25', text: 'Until 25-Mar-2027' },
])('writes the dates as "$text" for payment option $PaymentOption', ({ text, ...session }) => {
  // The row is spread last, so its empty `StartDate` replaces the default.
  expect(datesText({ StartDate: '2027-01-05', ...session })).toBe(text);
});

// 13 guards the exception for the teens, which take "th" although 3 takes "rd". The option "101"
// is text because stored options can be either type.
it.each([
  { when: 'for a term', PaymentOption: 100, PayByDate: '2027-01-19', text: '19-Jan-2027' },
  { when: 'without a payment option', PayByDate: '2027-01-19', text: '19-Jan-2027' },
  { when: 'for a monthly session', PaymentOption: '101', PayByDate: 1, text: '1st of each month' },
  {
    when: 'for a monthly session',
    PaymentOption: 101,
    PayByDate: '22',
    text: '22nd of each month',
  },
  { when: 'for a monthly session', PaymentOption: 101, PayByDate: 13, text: '13th of each month' },
  { when: 'for installments', PaymentOption: 104, PayByDate: '2027-01-19', text: '' },
  { when: 'for a monthly session without a day', PaymentOption: 101, text: '' },
])('writes the pay-by date $when as "$text"', ({ text, PaymentOption, PayByDate }) => {
  expect(payByText({ PaymentOption, PayByDate })).toBe(text);
});

it('keeps the line breaks of the comments', () => {
  // A Windows line break must match as a pair. Matched one character at a time, it would give two
  // breaks between "two" and "three".
  expect(commentsAsHtml({ Comments: 'one\ntwo\r\nthree\rfour' })).toBe(
    'one<br>two<br>three<br>four',
  );
  expect(commentsAsHtml({})).toBe('');
});
