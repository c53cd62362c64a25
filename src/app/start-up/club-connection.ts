import { inject, Injectable, signal } from '@angular/core';
import { firstValueFrom, race, Subject, timer } from 'rxjs';
import { PhoneNetwork } from '../../phone/network.ts';
import { PhoneScreen } from '../../phone/screen.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';

/** How long the member waits for the club before being told that it doesn't answer. */
const PATIENCE = 8000;
/** The club may be back without a change of the phone's own connection. */
const NEXT_TRY = 5000;

/** The way in to the club's records, tried as often as it takes. */
@Injectable({ providedIn: 'root' })
export class ClubConnection {
  private readonly firebase = inject(FirebaseService);
  private readonly network = inject(PhoneNetwork);
  private readonly screen = inject(PhoneScreen);
  private readonly wish = new Subject<void>();
  private patience?: ReturnType<typeof setTimeout>;

  /** True when the club refused or has been silent for long. Only a page that opens ends it. */
  readonly isMissing = signal(false);

  /** Resolves when the phone is let in. */
  async open(): Promise<void> {
    this.waitPatiently();
    for (;;) {
      try {
        return await this.firebase.loginToFirebaseAuth();
      } catch (error) {
        console.error('The sign-in to the club failed', error);
        this.tellMember();
        await firstValueFrom(race(this.wish, this.network.connected, timer(NEXT_TRY)));
      }
    }
  }

  /** The member's wish. A phone that was let in goes on waiting: its reads go out by themselves. */
  tryAgain(): void {
    this.waitPatiently();
    this.wish.next();
  }

  private waitPatiently(): void {
    this.isMissing.set(false);
    clearTimeout(this.patience);
    this.patience = setTimeout(() => this.tellMember(), PATIENCE);
  }

  private tellMember(): void {
    this.isMissing.set(true);
    void this.screen.hideSplash(); // it would cover the message
  }
}
