import { inject, Injectable, signal } from '@angular/core';
import {
  defer,
  firstValueFrom,
  type Observable,
  race,
  retry,
  startWith,
  Subject,
  switchMap,
  timer,
} from 'rxjs';
import { PhoneNetwork } from '../../phone/network.ts';
import { PhoneScreen } from '../../phone/screen.ts';
import { type Database, DATABASE } from '../../services/cloud/database.ts';
import { FirebaseService } from '../../services/cloud/firebase-service.ts';

/** Milliseconds before the member sees a message that the club can't be reached. */
const MESSAGE_DELAY = 8000;
/** Milliseconds between attempts. The club can come back while the phone stays online. */
const RETRY_DELAY = 5000;

/** Signs in to the club's database, and tells the member if that takes too long. */
@Injectable({ providedIn: 'root' })
export class ClubConnection {
  /** Undefined if the script that connects to it, a bundle of its own, couldn't be downloaded. */
  private readonly database: Database | undefined = inject(DATABASE);
  private readonly firebase = inject(FirebaseService);
  private readonly network = inject(PhoneNetwork);
  private readonly screen = inject(PhoneScreen);
  private readonly memberRetries = new Subject<void>();
  private messageTimer?: ReturnType<typeof setTimeout>;

  /** True after a failed sign-in or a long wait. Means nothing once the first page has opened. */
  readonly isUnreachable = signal(false);

  /** Tries again until it succeeds. */
  open(): Promise<void> {
    this.hideMessageForNow();
    const signIn = defer(() => this.firebase.loginToFirebaseAuth()).pipe(
      retry({ delay: (error) => this.nextAttempt(error) }),
    );
    return firstValueFrom(
      this.memberRetries.pipe(
        startWith(undefined),
        switchMap(() => signIn),
      ),
    );
  }

  /** Doesn't wait for an attempt that is still running, because that may never end. */
  tryAgain(): void {
    if (!this.database) return location.reload();
    this.hideMessageForNow();
    this.firebase.reconnect();
    this.memberRetries.next();
  }

  private nextAttempt(error: unknown): Observable<unknown> {
    console.error('The sign-in to the club failed', error);
    this.showMessage();
    return race(this.network.connected, timer(RETRY_DELAY));
  }

  private hideMessageForNow(): void {
    this.isUnreachable.set(false);
    clearTimeout(this.messageTimer);
    this.messageTimer = setTimeout(() => this.showMessage(), MESSAGE_DELAY);
  }

  private showMessage(): void {
    this.isUnreachable.set(true);
    void this.screen.hideSplash(); // it would cover the message
  }
}
