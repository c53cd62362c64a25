import type { TermsOfUse } from '../src/club/help/terms-of-use.ts';
import { clubName } from './club-name.ts';

/**
 * DRAFT. The text of the app's terms page. It only shows the format. Replace it with your club's own
 * terms, and have them checked by a lawyer.
 */
export const terms: TermsOfUse = {
  clubName,
  names: ['Privacy Policy', 'Cookies Policy', 'www.qrn.example'],

  importantNotice: [
    'DRAFT: this is sample text and is not legally binding. These terms, together with our Cookies Policy, cover your use of our website www.qrn.example and our app.',
    'We may change these terms from time to time. They are available in English only.',
    'Our Privacy Policy and our Cookies Policy explain how we use your personal data.',
    'In these terms, "website" means our website, our app and everything they offer.',
    'By using the website you accept these terms. If you do not accept them, please do not use it.',
  ],

  sections: [
    {
      heading: 'About us and our service',
      paragraphs: [
        {
          caption: 'Who we are',
          text: 'The club is run by [company name], registered in [country] under company number [company number], with its registered office at [address].',
        },
        {
          caption: 'What we do',
          text: 'We offer coaching sessions at sports clubs, in schools and at other venues.',
        },
      ],
    },
    {
      heading: 'Access to the website',
      paragraphs: [
        {
          caption: 'Acceptance',
          text: 'You accept these terms each time you use the website.',
        },
        {
          caption: 'Changes to these terms',
          text: 'The terms shown here on the day you book apply to that booking.',
        },
        {
          caption: 'Your access',
          text: 'You are responsible for your own connection and device, and for anyone who uses the website through them.',
        },
      ],
    },
    {
      heading: 'Your status',
      paragraphs: [
        {
          caption: 'Who may book',
          text: 'By booking a session you confirm that:',
          points: [
            'you are legally able to enter into a contract;',
            'you are at least 18 years old; and',
            'you, or the child you are booking for, are fit to take part.',
          ],
        },
      ],
    },
    {
      heading: 'Booking a session',
      paragraphs: [
        {
          caption: 'Your booking',
          text: 'Please check your booking before you pay. Once your payment is authorised, the booking cannot be changed, cancelled or refunded.',
        },
        {
          caption: 'Unauthorised payments',
          text: 'If your payment is not authorised, we cannot process your booking.',
        },
        {
          caption: 'Confirmation',
          text: 'Your confirmation only means that we are processing your booking, not that we have accepted it.',
          isWarning: true,
        },
        {
          caption: 'Rejection',
          text: 'We may reject a booking, for example if a session is full. We will tell you as soon as we can.',
        },
        {
          caption: 'Sessions',
          text: 'We do our best to run every session as planned, and will tell you if one has to move.',
        },
      ],
    },
    {
      heading: 'Prices and payment',
      paragraphs: [
        {
          caption: 'Prices',
          text: 'Prices are as shown on the website and include VAT where it applies.',
        },
        {
          caption: 'Wrong prices',
          text: 'If a price is clearly wrong, we will check with you before we process your booking.',
        },
        {
          caption: 'Ways to pay',
          text: 'You can pay by card online or, at some venues, in cash.',
        },
        {
          caption: 'Card payments',
          text: 'Card payments can take a while to reach us. We are not responsible for any delay.',
        },
        {
          caption: 'Vouchers and discounts',
          text: 'Vouchers and discounts only count if you enter them before you pay.',
        },
        {
          caption: 'Card hold with a voucher',
          text: 'If you use a voucher, your bank may hold the full price on your card until the payment is settled.',
          isWarning: true,
        },
        {
          caption: 'Card hold on rejected sessions',
          text: 'If we reject a booking, your bank may take a few working days to release the money held on your card.',
          isWarning: true,
        },
      ],
    },
    {
      heading: 'Customer care',
      paragraphs: [
        {
          caption: 'Help',
          text: 'We are happy to help. Please write to us with any questions or changes to your booking.',
        },
        {
          caption: 'Complaints and reviews',
          text: 'Please tell us if you were not happy with a session. Your reviews help us improve.',
        },
        {
          caption: 'Compensation',
          text: 'If your complaint is justified, we may offer you suitable compensation.',
        },
      ],
    },
    {
      heading: 'Licence',
      paragraphs: [
        {
          caption: 'Your use',
          text: 'You may read and print the content of the website for your own use.',
        },
        {
          caption: 'Limits',
          text: 'You may not copy it, change it or use it commercially without our written consent.',
        },
        { caption: 'Rights', text: 'We reserve all other rights.' },
      ],
    },
    {
      heading: 'Availability and security',
      paragraphs: [
        {
          caption: 'Availability',
          text: 'We try to keep the website available at all times, but cannot promise it.',
        },
        {
          caption: 'Suspension',
          text: 'We may suspend access for repairs, maintenance or new features.',
        },
        {
          caption: 'Security',
          text: 'Nothing sent over the internet is completely secure. You send information at your own risk.',
        },
      ],
    },
    {
      heading: 'Your material and reviews',
      paragraphs: [
        {
          caption: 'Rules',
          text: 'Anything you post on the website must be true, lawful, decent and yours to post.',
        },
        { caption: 'Removal', text: 'We may remove anything that breaks these rules.' },
        {
          caption: 'Use',
          text: 'We may use, show and share anything you post, except your personal data.',
        },
        {
          caption: 'Indemnity',
          text: 'You must cover the cost of any claim made against us because of something you posted.',
        },
        {
          caption: 'Authorities',
          text: 'If the law requires it, we will tell the authorities who posted something.',
        },
      ],
    },
    {
      heading: 'Links',
      paragraphs: [
        {
          caption: 'To other websites',
          text: 'We do not control the websites that we link to, and are not responsible for them.',
        },
        {
          caption: 'To this website',
          text: 'You may link to www.qrn.example as long as the link is fair. We may withdraw this permission.',
        },
      ],
    },
    {
      heading: 'Disclaimer',
      paragraphs: [
        {
          text: 'We take care to keep the information on the website correct, but cannot promise that it is complete or up to date.',
        },
      ],
    },
    {
      heading: 'Liability',
      paragraphs: [
        {
          caption: 'What is not excluded',
          text: 'Nothing in these terms excludes our liability where the law does not allow it, such as for fraud, or for death or injury caused by our negligence.',
        },
        {
          caption: 'Excluded losses',
          text: 'Otherwise we are not liable for:',
          points: [
            'lost profit or business;',
            'lost data; or',
            'losses that nobody could have foreseen.',
          ],
        },
        {
          caption: 'Limit',
          text: 'Our liability for a booking is limited to the price that you paid for it.',
          isWarning: true,
        },
        {
          caption: 'Additional costs',
          text: 'You are responsible for any other costs of using the website.',
        },
      ],
    },
    {
      heading: 'Termination',
      paragraphs: [
        {
          caption: 'By us',
          text: 'We may end or suspend your access if you break these terms.',
        },
        {
          caption: 'Your duties',
          text: 'You must then stop using the website and delete anything you have copied from it.',
        },
      ],
    },
    {
      heading: 'Written communication',
      paragraphs: [
        {
          caption: 'By email',
          text: 'We will contact you by email or with notices on the website, and you agree that this counts as written communication.',
        },
        {
          caption: 'Notices to us',
          text: 'Please write to us at the address in section 1.',
        },
      ],
    },
    {
      heading: 'Events outside our control',
      paragraphs: [
        {
          text: 'We are not responsible if something we cannot control, such as bad weather or a closed venue, delays or stops a session.',
        },
      ],
    },
    {
      heading: 'Further terms',
      paragraphs: [
        {
          caption: 'Other policies',
          text: 'Our Privacy Policy and our Cookies Policy are part of these terms.',
        },
        {
          caption: 'Severability',
          text: 'If one of these terms turns out not to be valid, the others still apply.',
        },
        {
          caption: 'Entire agreement',
          text: 'These terms are the whole agreement between you and us about the website.',
        },
        {
          caption: 'No waiver',
          text: 'We keep our rights even if we do not use them straight away.',
        },
        { caption: 'Assignment', text: 'You may not pass on your rights without our consent.' },
        { caption: 'Headings', text: 'Headings are only there to help you find your way around.' },
      ],
    },
    {
      heading: 'Law and courts',
      paragraphs: [
        {
          text: 'The law of [country] governs these terms, and its courts decide disputes about them.',
        },
      ],
    },
  ],
};
