import { asText } from '../../services/cloud/parse-record.ts';

/** Instructions for the parent of a child who has a new login. */
interface WelcomeTexts {
  readonly HeaderMsg: string;
  readonly Step1: string;
  readonly Step2: string;
  readonly Step3: string;
}

const defaultTexts: WelcomeTexts = {
  HeaderMsg: 'Welcome to Corvantis!! Please follow the steps to access QV Plus App!',
  Step1: 'Step 1: Copy the above user ID and Download the QV Plus App from the link below',
  Step2: 'Step 2: Login to Corvantis Plus App and set your password',
  Step3: 'Step 3: Choose your avatar and you are all set 🎾⚽️🏉🏐🥏🏈🏀',
};

/** Fills in the default text for each text that the platform doesn't set. */
export function welcomeTexts(own: Partial<WelcomeTexts> = {}): WelcomeTexts {
  return {
    HeaderMsg: asText(own.HeaderMsg) || defaultTexts.HeaderMsg,
    Step1: asText(own.Step1) || defaultTexts.Step1,
    Step2: asText(own.Step2) || defaultTexts.Step2,
    Step3: asText(own.Step3) || defaultTexts.Step3,
  };
}

/** The message that a parent can share, for example with the child's phone. */
export function invitation(
  userId: string,
  { Step1, Step2, Step3 }: WelcomeTexts,
  stores: { readonly playstore: string; readonly appstore: string },
): string {
  return [
    `Welcome to Corvantis. Your Corvantis UserId: ${userId}`,
    Step1,
    Step2,
    Step3,
    stores.playstore,
    stores.appstore,
  ].join('\n');
}
