import { inject, Injectable } from '@angular/core';
import { GraphQLClient } from '../../services/web/graphql-client.ts';
import type { PersonKeys } from '../member/person-record.ts';

const PASSCODES = `
  query getAllEnrollementPasscodeHolidayCamp($usercampdets: UserPasscodeDetails!) {
    getAllEnrollementPasscodeHolidayCamp(attendanceInput: $usercampdets) {
      firebaseKey
      sessionKey
      message
      passcode
    }
  }
`;

/** What somebody says at the camp to be let in. */
export interface SessionPasscode {
  readonly sessionKey: string;
  readonly passcode?: string | null;
  /** Why there is none. */
  readonly message?: string | null;
}

/** The place whose passcodes are asked for. */
interface PlaceWithPasscodes {
  readonly campKey: string;
  /** Whose place it is; not known of one that waits in the basket. */
  readonly holderKey: string | undefined;
  readonly sessionKeys: readonly string[];
}

/** The passcodes for the sessions of a camp. The platform's server alone knows them. */
@Injectable({ providedIn: 'root' })
export class CampPasscodes {
  private readonly graphQL = inject(GraphQLClient);

  async of(member: PersonKeys, place: PlaceWithPasscodes): Promise<readonly SessionPasscode[]> {
    const usercampdets = {
      ParentClubKey: member.parentClubKey,
      MemberKey: member.memberKey,
      AppType: 2,
      ActionType: 0,
      forFirebaseKey: place.holderKey,
      holidayCampPostGresId: '',
      holidayCampFirebaseKey: place.campKey,
      sessionPostGresIds: [],
      sessionFirebaseKeys: place.sessionKeys,
      attendance_type: 0,
    };
    const { getAllEnrollementPasscodeHolidayCamp: passcodes } = await this.graphQL.query<{
      readonly getAllEnrollementPasscodeHolidayCamp?: readonly SessionPasscode[] | null;
    }>(PASSCODES, { usercampdets }, 'no-cache');
    return passcodes ?? [];
  }
}
