import type { TermsOfUse } from '../src/club/help/terms-of-use.ts';

/**
 * DRAFT. The terms and conditions that the app's terms page shows. Put your club's own text here,
 * checked by whoever advises your club in law: what stands below only shows the form.
 */
export const terms: TermsOfUse = {
  clubName: 'QRN',
  names: ['Privacy Policy', 'Cookies Policy', 'www.qrn.example'],

  importantNotice: [
    'DRAFT: this text shows the form of the terms and binds nobody. These terms, together with our Cookies Policy, cover the use of our website www.qrn.example and of our app.',
    'We may change these terms from time to time. They exist in English only.',
    'Personal data that you give us falls under our Privacy Policy and our Cookies Policy.',
    'Where these terms say "website", they mean the website, the app and everything that either of them offers.',
    'By using the website you accept these terms. If you do not accept them, please do not use it.',
  ],

  sections: [
    {
      heading: 'About us and our service',
      paragraphs: [
        {
          caption: 'Who we are',
          text: 'The club is run by [company name], registered in [country] under the number [company number], with its registered office at [address].',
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
          caption: 'Revision',
          text: 'The terms that stand here on the day of your booking hold for that booking.',
        },
        {
          caption: 'Your access',
          text: 'You see to your own connection and device, and to everybody who uses the website through them.',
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
            'you, or the child that you book for, are fit to attend.',
          ],
        },
      ],
    },
    {
      heading: 'Booking a session',
      paragraphs: [
        {
          caption: 'Your booking',
          text: 'Please check your booking before you pay. After the payment is authorised it can not be changed, cancelled or refunded.',
        },
        {
          caption: 'Unauthorised payments',
          text: 'A booking whose payment is not authorised is not processed.',
        },
        {
          caption: 'Confirmation',
          text: 'The confirmation that you receive only means that your booking is being processed, not that it is accepted.',
          isWarning: true,
        },
        {
          caption: 'Rejection',
          text: 'We may reject a booking, for example when a session is full. We tell you as soon as we can.',
        },
        {
          caption: 'Sessions',
          text: 'We do our best to hold every session as scheduled, and tell you when a session has to move.',
        },
      ],
    },
    {
      heading: 'Prices and payment',
      paragraphs: [
        {
          caption: 'Prices',
          text: 'Prices are as shown on the website and include VAT where it is due.',
        },
        {
          caption: 'Wrong prices',
          text: 'When a price is plainly wrong, we ask you before we go on with your booking.',
        },
        {
          caption: 'Ways to pay',
          text: 'You pay by card online, or in cash at the venue where it is offered.',
        },
        {
          caption: 'Card payments',
          text: 'A card payment can take a while to reach us. We are not responsible for such a delay.',
        },
        {
          caption: 'Vouchers and discounts',
          text: 'A voucher or discount counts only when it is entered before the payment.',
        },
        {
          caption: 'Card hold with a voucher',
          text: 'When you use a voucher, your bank may hold the full price on your card until the payment is settled.',
          isWarning: true,
        },
        {
          caption: 'Card hold on rejected sessions',
          text: 'When we reject a booking, your bank may take some working days to release the amount held on your card.',
          isWarning: true,
        },
      ],
    },
    {
      heading: 'Customer care',
      paragraphs: [
        {
          caption: 'Help',
          text: 'We are glad to help. Please write to us with your questions, and with changes to your booking.',
        },
        {
          caption: 'Complaints and reviews',
          text: 'Tell us when you were not content with a session. Your reviews help us to do better.',
        },
        {
          caption: 'Compensation',
          text: 'Where a complaint is justified, we may offer you a compensation that suits the case.',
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
          text: 'You may not copy it, change it or use it for trade without our written consent.',
        },
        { caption: 'Rights', text: 'All rights that are not named here stay with us.' },
      ],
    },
    {
      heading: 'Availability and security',
      paragraphs: [
        {
          caption: 'Availability',
          text: 'We try to keep the website available at all times, and can not promise it.',
        },
        {
          caption: 'Suspension',
          text: 'We may suspend access for repairs, maintenance or new features.',
        },
        {
          caption: 'Security',
          text: 'What is sent over the internet is never quite secure. You send it at your own risk.',
        },
      ],
    },
    {
      heading: 'Your material and reviews',
      paragraphs: [
        {
          caption: 'Rules',
          text: 'What you post on the website must be true, lawful and decent, and yours to post.',
        },
        { caption: 'Removal', text: 'We may remove what breaks these rules.' },
        {
          caption: 'Use',
          text: 'We may use, show and pass on what you post, except for your personal data.',
        },
        {
          caption: 'Indemnity',
          text: 'You bear the cost of claims that others make against us for what you have posted.',
        },
        {
          caption: 'Authorities',
          text: 'We help the authorities where the law asks us to name who has posted something.',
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
          text: 'You may link to www.qrn.example in a fair way. We may withdraw this consent.',
        },
      ],
    },
    {
      heading: 'Disclaimer',
      paragraphs: [
        {
          text: 'We take care that the information on the website is right, and can not promise that it is complete or up to date.',
        },
      ],
    },
    {
      heading: 'Liability',
      paragraphs: [
        {
          caption: 'What is not excluded',
          text: 'Nothing here excludes our liability where the law does not allow it, such as for death or injury through our negligence, or for fraud.',
        },
        {
          caption: 'Excluded losses',
          text: 'Otherwise we are not liable for:',
          points: [
            'lost profit or business;',
            'lost data; or',
            'losses that nobody could foresee.',
          ],
        },
        {
          caption: 'Limit',
          text: 'Our liability for a booking is limited to the price that you paid for it.',
          isWarning: true,
        },
        {
          caption: 'Additional costs',
          text: 'You bear any further costs that arise from your use of the website.',
        },
      ],
    },
    {
      heading: 'Termination',
      paragraphs: [
        {
          caption: 'By us',
          text: 'We may end or suspend your access when you break these terms.',
        },
        {
          caption: 'Your duties',
          text: 'You then stop using the website and delete what you have copied from it.',
        },
      ],
    },
    {
      heading: 'Written communication',
      paragraphs: [
        {
          caption: 'By e-mail',
          text: 'We write to you by e-mail, or by notices on the website, and you agree that this counts as writing.',
        },
        {
          caption: 'Notices to us',
          text: 'Please send yours to the address in section 1.',
        },
      ],
    },
    {
      heading: 'Events outside our control',
      paragraphs: [
        {
          text: 'We are not responsible when something that we can not control, such as weather or a closed venue, delays or prevents a session.',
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
          text: 'When one of these terms does not hold, the others still do.',
        },
        {
          caption: 'Entire agreement',
          text: 'These terms are all that is agreed between you and us about the website.',
        },
        {
          caption: 'No waiver',
          text: 'We keep our rights also when we do not use them at once.',
        },
        { caption: 'Assignment', text: 'You may not pass on your rights without our consent.' },
        { caption: 'Headings', text: 'Headings only help to find your way.' },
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
