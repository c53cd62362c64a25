/*
 * Prepares an email for a chosen coach behind a loader, then opens the page for writing it.
 * `injectMailCoach` must run in an injection context, such as a field initializer, while the
 * function it returns can be called later.
 */
import { inject } from '@angular/core';
import type { Coach } from '../../club/coach/coach-record.ts';
import { CoachMails } from '../../club/mail/coach-mail.ts';
import { Navigation } from '../../services/navigation/navigation.ts';
import { Overlays } from '../../services/overlays/overlays.ts';
import { oneAtATime } from '../../services/taps/one-at-a-time.ts';

/** Returns a function that opens the page for writing to a coach. */
export function injectMailCoach() {
  const mails = inject(CoachMails);
  const navigation = inject(Navigation);
  const overlays = inject(Overlays);
  return oneAtATime(async (coach: Partial<Coach>) => {
    const mail = await overlays.withLoader('Please wait', () => mails.begin(coach));
    // If `begin` returns no email, the member stays on the current page.
    if (mail) await navigation.push('Sendemail', { CoachDetails: mail });
  });
}
