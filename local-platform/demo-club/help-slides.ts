/*
 * Stores the slides of the introduction as one list for the demo club. The content is fixed and
 * doesn't depend on a date.
 */
import { demoKeys } from './keys.ts';
import { listOf, type DemoRecords } from './records.ts';

/** The walkthrough for new members. */
export function helpSlides(): DemoRecords {
  // Sequence numbers follow the order of the array, so a new slide in the middle means renumbering
  // the later ones. The third slide is the last one with IsShow set, which is why its button says
  // Get started instead of Skip. The fourth is an example of a slide that is switched off.
  const slides = [
    {
      Sequence: 1,
      Header: 'Welcome to QRN',
      Description: 'Everything your family does at the club, in one place.',
      IconUrl: '/assets/demo-club/welcome.svg',
      ButtonText: 'Skip',
      IsShow: true,
    },
    {
      Sequence: 2,
      Header: 'Find a session',
      Description:
        'Browse by venue, sport or coach, then enrol yourself or your child in a few taps.',
      IconUrl: '/assets/demo-club/sessions.svg',
      ButtonText: 'Skip',
      IsShow: true,
    },
    {
      Sequence: 3,
      Header: 'Pay when it suits you',
      Description: 'Your home screen shows what’s due and what you’ve paid.',
      IconUrl: '/assets/demo-club/payments.svg',
      ButtonText: 'Get started',
      IsShow: true,
    },
    {
      Sequence: 4,
      Header: 'Summer open day',
      Description: 'Bring a friend and try every sport for free.',
      IconUrl: '/assets/demo-club/welcome.svg',
      ButtonText: 'Get started',
      IsShow: false,
    },
  ];
  return { [`HelpConfig/Member/${demoKeys.parentClub}`]: listOf('Slide', slides) };
}
