import type { SocialApp } from '../../phone/social-share.ts';

/** The parts of a news item or a video that can be shared. */
interface ClubStory {
  readonly club?: string;
  readonly title?: string;
  readonly description?: string;
}

/** The text to share. Apps for short messages only get the title. */
export function storyMessage(app: SocialApp, leadIn: string, story: ClubStory): string {
  const { club = '', title = '', description = '' } = story;
  switch (app) {
    case 'WhatsApp':
      return `${leadIn} ${club}\n\n${title}\n\n\n${description}`;
    case 'Email':
      return `${leadIn} ${club}\n\n${description}`;
    default:
      return `#${club}\n\n${title}`;
  }
}
