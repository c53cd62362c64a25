import { inject, Injectable } from '@angular/core';
import { FreshRecords } from '../../../services/cloud/fresh-records.ts';
import { RecordWriter } from '../../../services/cloud/record-writer.ts';
import { firstError } from '../../../services/forms/checks.ts';
import { sent, stopped, type SubmitResult } from '../../../services/forms/form.ts';
import type { NoFieldsLeft } from '../../../services/forms/no-fields-left.ts';
import { Overlays } from '../../../services/overlays/overlays.ts';
import { SharedServices } from '../../../services/settings/shared-services.ts';
import { EmailService } from '../../../services/web/email-service.ts';
import { fullName } from '../full-name.ts';
import { type Person, personPath } from '../person-record.ts';
import { SignedInMember } from '../signed-in-member.ts';
import { loginsPath, type User } from './login-record.ts';
import { Logins } from './logins.ts';
import { passwordChecks, type PasswordForm } from './new-password.ts';
import { profileChecks, type ProfileForm } from './profile.ts';

const NOT_SAVED = 'Something went wrong...';

/** Changes the signed-in member's login and own record together. */
@Injectable({ providedIn: 'root' })
export class OwnAccount {
  private readonly email = inject(EmailService);
  private readonly logins = inject(Logins);
  private readonly member = inject(SignedInMember);
  private readonly writer = inject(RecordWriter);
  private readonly overlays = inject(Overlays);
  private readonly freshRecords = inject(FreshRecords);
  private readonly settings = inject(SharedServices);

  readonly profileChecks = (form: ProfileForm) =>
    profileChecks(form, this.member.user()?.EmailID ?? '', (address) => this.isFree(address));

  /** True if the profile has been saved. Otherwise a toast has told the member. */
  async saveProfile(form: ProfileForm): Promise<boolean> {
    if (!this.member.user() || !(await this.readLogin())) return false;
    const login = { EmailID: form.EmailID.toLowerCase(), Name: fullName(form) };
    if (!(await this.write(login, form))) return false;
    const user = this.member.user();
    if (user) await this.member.update({ ...user, ...login });
    return true;
  }

  async changePassword(form: PasswordForm): Promise<SubmitResult<keyof PasswordForm>> {
    const [person, login] = [this.member.person(), await this.readLogin()];
    if (!person || !login) return stopped;
    const error = await firstError(passwordChecks(form, login.Password));
    if (error) return error;
    const { Newpassword: Password, OldPassword, ConfirmPassword, ...rest } = form;
    rest satisfies NoFieldsLeft;
    if (!(await this.write({ Password }, { Password }))) return stopped;
    const { email: address, name, parentClubKey } = person;
    this.email
      .sendNewPassword({ address, name, parentClubKey }, Password)
      .catch((failure: unknown) => console.error("Couldn't email the new password", failure));
    return sent;
  }

  private async isFree(address: string): Promise<boolean> {
    const taken = await this.logins.findByEmail(this.settings.getParentclubKey(), address);
    return taken.every(({ $key }) => $key === this.member.user()?.$key);
  }

  /** Another phone may have changed or deleted the login. */
  private async readLogin(): Promise<User | undefined> {
    const records = await this.freshRecords.read<User>([this.loginPath()]);
    if (!records) return undefined;
    const [login] = records;
    if (!login) this.overlays.toast(NOT_SAVED, { kind: 'error', duration: 4000 });
    return login ?? undefined;
  }

  private async write(login: Partial<User>, record: Partial<Person>): Promise<boolean> {
    const person = this.member.person();
    if (!person) return false;
    return this.writer.save(
      [
        { path: this.loginPath(), fields: login },
        { path: personPath(person), fields: record },
      ],
      NOT_SAVED,
    );
  }

  private loginPath(): string {
    return `${loginsPath(this.settings.getParentclubKey())}/${this.member.user()?.$key}`;
  }
}
