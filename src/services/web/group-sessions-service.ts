import { inject, Injectable } from '@angular/core';
import { SharedServices } from '../settings/shared-services.ts';
import { ApiKeys } from './api-keys.ts';
import { WebRequests } from './web-requests.ts';

/** The keys that identify a session. */
export interface GroupSession {
  readonly ParentClubKey: string;
  readonly ClubKey: string;
  readonly CoachKey: string;
  readonly sessionKey: string;
}

interface TermMember {
  readonly member_id: string;
  readonly amount_due: number | string;
  readonly total_amount: number | string;
  readonly is_active: true;
}

interface MonthlyMember {
  readonly member_id: string;
  /** The first day of the session's first month, and that of its last. */
  readonly enrol_start_month: string;
  readonly enrol_end_month: string;
  /** "Mon,Wed" */
  readonly enrolled_days: string;
  readonly month_amount: string;
  /** 0 means that the card subscription isn't set up yet. */
  readonly subscription_status: 0;
  /** ISO 8601, in UTC. */
  readonly enrolled_date: string;
  readonly planid?: string;
  readonly is_active: true;
}

/** Keeps the platform's list of who takes part in which session. Its responses are ignored. */
@Injectable({ providedIn: 'root' })
export class GroupSessionsService {
  private readonly web = inject(WebRequests);
  private readonly keys = inject(ApiKeys);
  private readonly settings = inject(SharedServices);

  enrolInTerm(session: GroupSession, member: TermMember): Promise<void> {
    return this.post('/session/updatetermenrolstatus', {
      parentclub_key: session.ParentClubKey,
      session_club_key: session.ClubKey,
      coach_key: session.CoachKey,
      session_id: session.sessionKey,
      enrol_users: [member],
      action_type: 1,
      type: ['1'],
      invoke_call: 3,
    });
  }

  /** `updatedBy` is the signed-in member's key. */
  enrolByMonth(session: GroupSession, member: MonthlyMember, updatedBy: string): Promise<void> {
    return this.post('/session/update_monthlyses_enrolstatus', {
      ParentClubKey: session.ParentClubKey,
      ClubKey: session.ClubKey,
      CoachKey: session.CoachKey,
      session_id: session.sessionKey,
      enrol_users: [member],
      ActionType: 1,
      AppType: 0,
      DeviceType: this.settings.getPlatform() === 'android' ? 1 : 2,
      type: ['2'],
      invoke_call: 3,
      updated_by: updatedBy,
    });
  }

  private async post(endpoint: string, body: object): Promise<void> {
    const headers = { 'x-api-key': await this.keys.groupSessions() };
    await this.web.post(`${this.settings.getGroupSessionsURL()}${endpoint}`, body, headers);
  }
}
