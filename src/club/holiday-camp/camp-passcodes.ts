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

/** The passcode that lets someone in at a session. */
export interface SessionPasscode {
  readonly sessionKey: string;
  readonly passcode?: string | null;
  /** Why there is no passcode. */
  readonly message?: string | null;
}

interface PlaceWithPasscodes {
  readonly campKey: string;
  /** Whose place it is. Undefined for a place in the basket. */
  readonly ownerKey: string | undefined;
  readonly sessionKeys: readonly string[];
}

/**
 * Reads the passcodes for a camp's sessions from the platform. The database doesn't contain them.
 */
@Injectable({ providedIn: 'root' })
export class CampPasscodes {
  private readonly graphQL = inject(GraphQLClient);

  async of(member: PersonKeys, place: PlaceWithPasscodes): Promise<readonly SessionPasscode[]> {
    const usercampdets = {
      ParentClubKey: member.parentClubKey,
      MemberKey: member.memberKey,
      AppType: 2,
      ActionType: 0,
      forFirebaseKey: place.ownerKey,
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
