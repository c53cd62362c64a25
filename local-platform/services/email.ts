/*
 * Turns the app's email and push requests into messages in the local mailbox. `accountMail` and
 * `officeMail` make endpoints from small functions that write only the text that differs: the
 * first adds a greeting and the club's name, the second the sender's name. The table at the end
 * connects the paths to these endpoints. A mail without a recipient is answered with status 400
 * and isn't sent.
 */
import type { Endpoint, Endpoints } from './endpoint.ts';
import { type Fields, fieldsOf, textOf } from './fields.ts';
import { addresses } from './mail-addresses.ts';
import { sendReceipt } from './payments/receipt.ts';
import { clubName } from './people.ts';

/**
 * The part of a mail that differs between kinds. `accountMail` puts the greeting above `text` and
 * the club's name below it.
 */
interface Letter {
  readonly subject: string;
  readonly text: string;
}

/** Emails the account's addresses. */
function accountMail(write: (form: Fields, club: string) => Letter): Endpoint {
  return ({ body }, { database, mailbox }) => {
    const form = fieldsOf(body);
    const to = addresses(form['CUSTOMER_EMAIL']);
    if (!to) return { status: 400, body: 'CUSTOMER_EMAIL is required' };
    // The name serves twice: the letter can use it in its subject and text, and it signs the mail.
    const club = clubName(database, textOf(form['CLUB_OR_PARENT_CLUB_ID']));
    const { subject, text } = write(form, club);
    mailbox.mail({ to, subject, text: `${greeting(form)}\n\n${text}\n\n${club}` });
    return { body: 'Success' };
  };
}

/**
 * A missing or blank name gives "Hello," without a stray space before the comma.
 */
function greeting(form: Fields): string {
  // Without a middle name, the app sends two spaces between the names.
  const name = textOf(form['CUSTOMER_NAME']).replace(/\s+/g, ' ').trim();
  return name ? `Hello ${name},` : 'Hello,';
}

const registration = accountMail((form, club) => ({
  subject: `Welcome to ${club}`,
  text: 'Thank you for signing up. In the app, you can now book and pay for everything your family does at the club.\n\nSee you soon.',
}));

const schoolRegistration = accountMail((form, club) => ({
  subject: `Welcome to ${club} school sessions`,
  text: "Thank you for signing up. In the app, you can now see the sessions at your child's school and book a place.\n\nSee you soon.",
}));

/**
 * The password comes from the form. Nothing here creates or stores it.
 */
const newPassword = accountMail((form, club) => ({
  subject: `Your new password for ${club}`,
  text: `Your new password is\n\n${textOf(form['NEW_PASSWORD'])}\n\nUse it to sign in to the app. You can change it in your profile at any time.`,
}));

/**
 * The slots arrive in one field, and each becomes a line with court, date, time and price, in this
 * order. If the form names no venue, the subject falls back to the club.
 */
const courtBooking = accountMail((form, club) => {
  // The field's name contains a small `l` among its capitals. It has to stay like this, because
  // the lookup needs the exact spelling.
  const slots = Object.values(fieldsOf(form['COURT_DETAILS_FROM_ClIENT_SIDE'])).map(fieldsOf);
  const lines = slots.map((slot) =>
    ['CourtName', 'BookingDate', 'Time', 'Price'].map((name) => textOf(slot[name])).join(', '),
  );
  return {
    subject: `Your booking at ${textOf(form['VENUE_NAME']) || club}`,
    text: `You've booked ${textOf(form['ACTIVITY_NAME'])}:\n\n${lines.join('\n')}\n\nSee you soon.`,
  };
});

const tournamentEntry = accountMail((form) => {
  // An entry comes in the same field as the slots of a court booking, but only the first item is
  // used.
  const [entry] = Object.values(fieldsOf(form['COURT_DETAILS_FROM_ClIENT_SIDE'])).map(fieldsOf);
  const field = (name: string) => textOf(entry?.[name]);
  const name = textOf(form['ACTIVITY_NAME']);
  return {
    subject: `Your place in ${name}`,
    text: `Thank you for entering ${name}.\n\nWhen: ${field('BookingDate')} at ${field('Time')}\nWhere: ${field('CourtName')}\nFee: ${field('Price')}\n\nSee you soon.`,
  };
});

/** Emails the activity's office, the coach and the club. Leaves out empty paragraphs. */
function officeMail(write: (field: (name: string) => string) => readonly string[]): Endpoint {
  return ({ body }, { mailbox }) => {
    const form = fieldsOf(body);
    // The office and both copies become recipients of a single mail.
    const to = addresses(form['ToEmail'], form['CCEmail'], form['CCEmail2']);
    if (!to) return { status: 400, body: 'ToEmail is required' };
    const field = (name: string) => textOf(form[name]);
    // The sender's name is the last paragraph. If the message is empty, the name directly follows
    // the paragraph before it.
    const text = [...write(field), field('FromName')].filter(Boolean).join('\n\n');
    mailbox.mail({ to, subject: field('Subject'), text });
    return { body: 'Success' };
  };
}

/**
 * The dash keeps the line for the phone number complete if none was sent. An empty `Message` drops
 * out in `officeMail`.
 */
const enrolment = officeMail((field) => [
  `${field('MemberName')} has enrolled in ${field('SessionName')}.`,
  `When: ${field('Day')} at ${field('Time')}\nWhere: ${field('ClubName')}\nCoach: ${field('CoachName')}\nPhone: ${field('PhoneNo') || '-'}`,
  field('Message'),
]);

/**
 * Adds a space after each comma in the session details, so "Mon,Tue" becomes "Mon, Tue". A venue
 * such as "Riverside - " loses the dash at its end, which would otherwise lead nowhere.
 */
const campEnrolment = officeMail((field) => [
  `${field('MemberName')} has booked a place in ${field('CampName')}.`,
  `When: ${field('SessionDetails').replaceAll(',', ', ')}\nWhere: ${field('VenueName').replace(/ - $/, '')}\nPhone: ${field('PhoneNo') || '-'}`,
  field('Message'),
]);

/**
 * Both amounts are printed as they were sent, with the currency code only after the new one.
 */
const amendment = officeMail((field) => [
  `The fee for ${field('SessionName')} (${field('MemberName')}) was changed from ${field('OriginalAmount')} to ${field('NewAmount')} ${field('CurrencyCode')}.`,
  `Reason: ${field('Reason')}`,
  `Phone: ${field('PhoneNo') || '-'}\nEmail: ${field('MemberMailID') || '-'}`,
]);

/** Sends a text that the member or the app has written. */
const letter: Endpoint = ({ body }, { mailbox }) => {
  const { ToEmail, CCEmail, Subject, Message } = fieldsOf(body);
  // `CCEmail` can be a list or a single address. Both are spread into separate arguments.
  const to = addresses(ToEmail, ...(Array.isArray(CCEmail) ? (CCEmail as unknown[]) : [CCEmail]));
  if (!to) return { status: 400, body: 'ToEmail is required' };
  mailbox.mail({ to, subject: textOf(Subject), text: textOf(Message) });
  return { body: 'Success' };
};

const pushToDevices: Endpoint = ({ body }, { mailbox }) => {
  const { MembersTokenDetails, Message, Subject } = fieldsOf(body);
  const devices = Object.values(fieldsOf(MembersTokenDetails));
  // Each device gets its own message. Without devices nothing is pushed, and the answer is still
  // "Success".
  for (const device of devices) {
    mailbox.push({
      to: textOf(fieldsOf(device)['MobileDeviceId']),
      subject: textOf(Subject),
      text: textOf(Message),
    });
  }
  return { body: 'Success' };
};

/**
 * `sendReceipt` reports whether it could send the receipt, and its result decides the status.
 */
const receipt: Endpoint = ({ body }, context) =>
  sendReceipt(fieldsOf(body), context)
    ? { body: 'Success' }
    : { status: 400, body: 'CUSTOMER_EMAIL is required' };

/** The app uses one action for tournament entries and for receipts. */
const entryOrReceipt: Endpoint = (request, context) =>
  'COURT_DETAILS_FROM_ClIENT_SIDE' in fieldsOf(request.body)
    ? tournamentEntry(request, context)
    : receipt(request, context);

const actions = '/umbraco/surface/CorvantisSurface';

/**
 * Some paths end with a slash and others don't. The slash is part of the key, so keep each one as
 * it is. Both payment mails share `receipt`, and only the one for holiday camps first checks
 * whether the form holds a tournament entry.
 */
export const email: Endpoints = {
  [`POST ${actions}/SendRegistrationMail`]: registration,
  [`POST ${actions}/SendSchoolSessionRegistrationMail/`]: schoolRegistration,
  [`POST ${actions}/SendResetPasswordMail/`]: newPassword,
  [`POST ${actions}/SessionEnrollMentMail/`]: enrolment,
  [`POST ${actions}/HolidayCampEnrollMentMailAdvanced/`]: campEnrolment,
  [`POST ${actions}/SendSchoolSessionPaymentMail`]: receipt,
  [`POST ${actions}/SendPaymentMail`]: receipt,
  [`POST ${actions}/SendHolidayCampPaymentMail`]: entryOrReceipt,
  [`POST ${actions}/SessionQueryMail/`]: letter,
  [`POST ${actions}/CoachEmail/`]: letter,
  [`POST ${actions}/AmendSessionAmount/`]: amendment,
  [`POST ${actions}/CourtBookingMail`]: courtBooking,
  [`POST ${actions}/CreatePlatformEndpointAndPushNotification/`]: pushToDevices,
};
