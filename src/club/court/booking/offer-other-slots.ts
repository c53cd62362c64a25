import type { Overlays } from '../../../services/overlays/overlays.ts';

/** After a refused booking. Returns true if the member wants to go back to the slots. */
export async function offerOtherSlots(overlays: Overlays, reason: string): Promise<boolean> {
  const answers = [
    { text: 'Close', choice: false },
    { text: 'See other slots', choice: true },
  ];
  const question = { title: 'Nothing was booked', message: reason, answers };
  return (await overlays.choose(question)) ?? false;
}
