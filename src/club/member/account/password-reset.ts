import { inject, Injectable } from '@angular/core';
import { RecordWriter } from '../../../services/cloud/record-writer.ts';
import { EmailService } from '../../../services/web/email-service.ts';
import { personPath } from '../person-record.ts';
import { personKind } from '../signed-in-member.ts';
import { loginsPath } from './login-record.ts';
import { Logins } from './logins.ts';

/**
 * Only after "mailed" there is a new password. "not saved": the member has been told that the one in
 * the mail doesn't work.
 */
type ResetOutcome = 'mailed' | 'not registered' | 'not saved' | 'not mailed';

/** Gives a member who forgot the password a new one, by mail. */
@Injectable({ providedIn: 'root' })
export class PasswordReset {
  private readonly email = inject(EmailService);
  private readonly logins = inject(Logins);
  private readonly writer = inject(RecordWriter);

  /** Rejects when the club can't be asked for the address. */
  async mailNewPassword(parentClubKey: string, address: string): Promise<ResetOutcome> {
    const [login] = await this.logins.findByEmail(parentClubKey, address);
    const [keys] = Object.values(login?.UserInfo ?? {});
    // Nobody can sign in with a login that leads to no person.
    if (!login || !keys) return 'not registered';

    const person = {
      kind: personKind(login),
      parentClubKey: keys.ParentClubKey,
      clubKey: keys.ClubKey,
      memberKey: keys.MemberKey,
    };
    const Password = newPassword();
    const recipient = { address: login.EmailID, name: login.Name ?? '', parentClubKey };
    try {
      // First: the old password must not go while nobody can read the new one.
      await this.email.sendNewPassword(recipient, Password);
    } catch (failure) {
      console.error('The new password was not mailed', failure);
      return 'not mailed';
    }
    const isSaved = await this.writer.save(
      [
        { path: personPath(person), fields: { Password } },
        { path: `${loginsPath(parentClubKey)}/${login.$key}`, fields: { Password } },
      ],
      "The new password we emailed you won't work. Please try again.",
    );
    return isSaved ? 'mailed' : 'not saved';
  }
}

const CHARACTERS = 'abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789';
/** Only so many of a byte's values spread evenly over the characters. */
const EVEN_VALUES = 256 - (256 % CHARACTERS.length);

/** Eight letters and digits, each as likely as any other. */
export function newPassword(): string {
  let password = '';
  while (password.length < 8) {
    const [value = 0] = crypto.getRandomValues(new Uint8Array(1));
    if (value < EVEN_VALUES) password += CHARACTERS.charAt(value % CHARACTERS.length);
  }
  return password;
}
