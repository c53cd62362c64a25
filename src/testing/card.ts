import { enter } from './screen.ts';

/** Fills in the card form on the screen. */
export async function enterCard(): Promise<void> {
  await enter('Account holder name', 'Sam Hartley');
  await enter('Card number', '4242424242424242');
  await enter('MM/YYYY', '12/2030');
  await enter('CVV', '123');
}
