import { inject, Injectable } from '@angular/core';
import { SharedServices } from '../settings/shared-services.ts';
import type {
  AccountMailRequest,
  AmendmentMailRequest,
  CampEnrolmentMailRequest,
  CoachMailRequest,
  CourtMailRequest,
  EnrolmentMailRequest,
  MailRecipient,
  TournamentMailRequest,
  TournamentMessageRequest,
} from './mail-requests.ts';
import { WebRequests } from './web-requests.ts';

/**
 * The platform's email service. The methods ignore the body of its responses. They resolve if the
 * service accepted the email, and reject if it failed or the connection was lost.
 */
@Injectable({ providedIn: 'root' })
export class EmailService {
  private readonly web = inject(WebRequests);
  private readonly settings = inject(SharedServices);

  sendRegistrationMail(recipient: MailRecipient): Promise<void> {
    return this.send('SendRegistrationMail', accountMail(recipient));
  }

  sendSchoolRegistrationMail(recipient: MailRecipient): Promise<void> {
    return this.send('SendSchoolSessionRegistrationMail/', accountMail(recipient));
  }

  sendNewPassword(recipient: MailRecipient, newPassword: string): Promise<void> {
    return this.send('SendResetPasswordMail/', accountMail(recipient, newPassword));
  }

  sendEnrolmentMail(mail: EnrolmentMailRequest): Promise<void> {
    return this.send('SessionEnrollMentMail/', mail);
  }

  sendCampEnrolmentMail(mail: CampEnrolmentMailRequest): Promise<void> {
    return this.send('HolidayCampEnrollMentMailAdvanced/', mail);
  }

  sendAmendmentMail(mail: AmendmentMailRequest): Promise<void> {
    return this.send('AmendSessionAmount/', mail);
  }

  sendCourtMail(mail: CourtMailRequest): Promise<void> {
    return this.send('CourtBookingMail', mail);
  }

  sendTournamentMail(mail: TournamentMailRequest): Promise<void> {
    return this.send('SendHolidayCampPaymentMail', mail);
  }

  sendTournamentMessage(mail: TournamentMessageRequest): Promise<void> {
    return this.send('SessionQueryMail/', mail);
  }

  sendCoachMail(mail: CoachMailRequest): Promise<void> {
    return this.send('CoachEmail/', mail);
  }

  /** The service treats actions with and without a final slash as different. */
  async send(
    action: string,
    form: object,
    serviceAddress = this.settings.getEmailUrl(),
  ): Promise<void> {
    const address = `${serviceAddress}umbraco/surface/CorvantisSurface/${action}`;
    try {
      await this.web.postFormForText(address, form);
    } catch (failure) {
      const isSent =
        failure instanceof TypeError && (await this.web.isReachableDespiteCors(address));
      if (!isSent) throw failure;
    }
  }
}

function accountMail(recipient: MailRecipient, newPassword?: string): AccountMailRequest {
  return {
    CUSTOMER_EMAIL: recipient.address,
    CUSTOMER_NAME: recipient.name,
    ...(newPassword !== undefined &&
      ({ NEW_PASSWORD: newPassword } satisfies Partial<AccountMailRequest>)),
    CLUB_OR_PARENT_CLUB_ID: recipient.parentClubKey,
    TYPE_OF_ENTITY: 0,
  };
}
