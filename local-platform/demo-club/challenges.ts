import { daysFrom } from './days.ts';
import { demoKeys } from './keys.ts';
import { listOf, type DemoRecords } from './records.ts';

/** Levels of the children's challenges. One is done and waits for the parent's approval. */
export function challenges(today: Date): DemoRecords {
  const level = {
    ChallengeId: '1',
    ChallengeName: 'Rally master',
    LevelChallenge: 'Keep a rally going with a partner',
    FirstName: 'Mia',
    LastName: 'Hartley',
    MemberKey: demoKeys.mia,
    IsComplete: true,
  };
  return {
    'LocalPlatform/ChallengeLevel': listOf('ChallengeLevel', [
      {
        ...level,
        LevelName: '10 strokes',
        LevelSequence: 1,
        Points: 5,
        CompletedOn: daysFrom(today, -16).toISOString(),
        ApprovedOn: daysFrom(today, -15).toISOString(),
        IsApproved: true,
      },
      {
        ...level,
        LevelName: '25 strokes',
        LevelSequence: 2,
        Points: 10,
        CompletedOn: daysFrom(today, -1).toISOString(),
        IsApproved: false,
      },
    ]),
  };
}
