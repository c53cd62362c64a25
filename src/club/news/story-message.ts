import type { SocialApp } from '../../phone/social-share.ts';

/** What members share of a news item or a video. */
interface ClubStory {
  readonly club?: string;
  readonly title?: string;
  readonly description?: string;
}

/** What an app gets of a story: the short ones only its title. */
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
