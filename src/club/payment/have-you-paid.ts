import type { Overlays } from '../../services/overlays/overlays.ts';

/**
 * Asks before the app records a transfer or a voucher. The club will look for the money, so it must
 * already have been sent.
 */
export async function haveYouPaid(
  overlays: Overlays,
  message = 'Please pay using Online Banking with Ref: Name of the participant and Update here in the App. We will update the payment status once we receive the payment. ',
  no = 'Cancel',
): Promise<boolean> {
  const answers = [
    { text: no, choice: false },
    { text: 'Yes, I have already paid', choice: true },
  ];
  return (await overlays.choose({ title: 'Have you paid?', message, answers })) ?? false;
}
