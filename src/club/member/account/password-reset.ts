import { inject, Injectable } from '@angular/core';
import { RecordWriter } from '../../../services/cloud/record-writer.ts';
import { EmailService } from '../../../services/web/email-service.ts';
import { personPath } from '../person-record.ts';
import { personKind } from '../signed-in-member.ts';
import { loginsPath } from './login-record.ts';
import { Logins } from './logins.ts';

/**
 * Only "mailed" means that the password has changed. After "not saved", a toast has told the member
 * that the emailed password won't work.
 */
type ResetOutcome = 'mailed' | 'not registered' | 'not saved' | 'not mailed';

/** Emails a new password to members who have forgotten theirs. */
@Injectable({ providedIn: 'root' })
export class PasswordReset {
  private readonly email = inject(EmailService);
  private readonly logins = inject(Logins);
  private readonly writer = inject(RecordWriter);

  /** Rejects if the logins can't be read. */
  async mailNewPassword(parentClubKey: string, address: string): Promise<ResetOutcome> {
    const [login] = await this.logins.findByEmail(parentClubKey, address);
    const [keys] = Object.values(login?.UserInfo ?? {});
    // Nobody can sign in with a login that has no person.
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
      // Email the password before saving it. If the email fails, the old password still works.
      await this.email.sendNewPassword(recipient, Password);
    } catch (failure) {
      console.error("Couldn't email the new password", failure);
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
/** Higher byte values are skipped. They would make some characters more likely than others. */
const EVEN_VALUES = 256 - (256 % CHARACTERS.length);

/** Eight random letters and digits. */
export function newPassword(): string {
  let password = '';
  while (password.length < 8) {
    const [value = 0] = crypto.getRandomValues(new Uint8Array(1));
    if (value < EVEN_VALUES) password += CHARACTERS.charAt(value % CHARACTERS.length);
  }
  return password;
}
