import { inject, Injectable } from '@angular/core';
import { catchError, defer, firstValueFrom, map, type Observable, of, take } from 'rxjs';
import { loadCode } from '../overlays/load-code.ts';
import { EmailService } from '../web/email-service.ts';
import { WebRequests } from '../web/web-requests.ts';
import { DATABASE, type KeyRange, type ListQuery, type WithKey } from './database.ts';
import { joinPath } from './join-path.ts';
import { type Merge, valuesByPath } from './merge.ts';

interface DeviceTokenEntry {
  readonly MobileDeviceId: string;
  readonly ConsumerID: string;
  readonly PlatformArn: string;
}

interface PushRelay {
  /** Base address of the email service, which relays the push. It ends with "/". */
  readonly URL: string;
  readonly DeviceTokens: readonly DeviceTokenEntry[];
  readonly Message: string;
  readonly Subject: string;
  readonly ParentclubKey: string;
}

/**
 * Reads and writes the club's records by their paths. Live reads run until they are unsubscribed.
 * The promise of a write resolves when the database has accepted it, which can take long offline.
 */
@Injectable({ providedIn: 'root' })
export class FirebaseService {
  private readonly database = inject(DATABASE);
  private readonly web = inject(WebRequests);
  private readonly email = inject(EmailService);

  /** The node's children in key order. Emits the whole list after every change. */
  getAll<T extends object>(tableName: string): Observable<WithKey<T>[]> {
    return this.getAllWithQuery<T>(tableName, { orderByKey: true });
  }

  getAllWithQuery<T extends object>(tableName: string, query: ListQuery): Observable<WithKey<T>[]> {
    return this.database.list(tableName, query) as Observable<WithKey<T>[]>;
  }

  /**
   * The value of a node, or of some of its children. Emits after each change, null if there is
   * none.
   */
  live<T>(path: string, children?: KeyRange): Observable<T | null> {
    return this.database.value(path, children) as Observable<T | null>;
  }

  /**
   * Reads the node's value once, compressed. If it has megabytes, the member sees it seconds
   * earlier than with a live read.
   */
  fetchCompressed<T>(path: string): Promise<T | null> {
    return this.database.fetchCompressed(path) as Promise<T | null>;
  }

  /** Call this while the phone has little to do. It makes the first `fetchCompressed` faster. */
  prepareCompressed(): void {
    this.database.prepareCompressed();
  }

  /** Reads only the keys of a node's children, once. Use it if the records are large. */
  keys(path: string): Promise<string[]> {
    return this.database.keys(path);
  }

  /** Resolves when live reads contain all earlier changes. Offline, this can take long. */
  synced(): Promise<void> {
    return this.database.synced();
  }

  /** Reads the node's value once. Also returns null if the read fails. */
  getPropValue<T>(path: string): Promise<T | null> {
    return firstValueFrom(
      this.live<T>(path).pipe(
        take(1),
        catchError(() => of(null)),
      ),
    );
  }

  /**
   * The node's children with their keys. Unlike `getAll`, this also works for texts and numbers.
   */
  getDataPromise<T>(path: string): Observable<{ key: string; value: T }[]> {
    return this.live<Record<string, T>>(path).pipe(
      map((children) => Object.entries(children ?? {}).map(([key, value]) => ({ key, value }))),
    );
  }

  /** Creates a key for a new record, without a request. It sorts after all earlier keys. */
  newKey(): string {
    return this.database.newKey();
  }

  /**
   * Adds a child and returns its key at once. To know if it was saved, use `newKey` and `update`.
   */
  saveReturningKey(child: string, data: unknown): string {
    const { key, written } = this.saveAndReturnData(child, data);
    written.catch(logError);
    return key;
  }

  save(data: unknown, child: string): string {
    return this.saveReturningKey(child, data);
  }

  saveAndReturnData(child: string, data: unknown): { key: string; written: Promise<void> } {
    const key = this.newKey();
    return { key, written: this.database.write(joinPath(child, key), data) };
  }

  /** Replaces these fields of the node `child`/`id`. Other fields stay. */
  update(id: string, child: string, data: object): Promise<void> {
    return this.updateTogether([{ path: joinPath(child, id), fields: data }]);
  }

  /**
   * Writes all merges or none of them. No merge may write inside a field that another one replaces.
   */
  async updateTogether(merges: readonly Merge[]): Promise<void> {
    await this.database.merge(valuesByPath(merges));
  }

  /**
   * Like `updateTogether`, but never queued while offline. "unknown" means that there was no
   * response.
   */
  updateIfOnline(merges: readonly Merge[]): Promise<'written' | 'unknown'> {
    return this.database.mergeIfOnline(valuesByPath(merges));
  }

  /** Adds to the number at the path. Simultaneous additions from other phones aren't lost. */
  increase(path: string, by = 1): Promise<void> {
    return this.database.increase(path, by);
  }

  deleteFromFb(child: string): Promise<void> {
    return this.database.remove(child);
  }

  /** Stores a PNG picture, given as base64, and returns its address. */
  async upload(file: string, path: string): Promise<string> {
    const { storePicture } = await loadCode(() => import('./picture-store.ts'));
    return storePicture(file, path);
  }

  /** Sends the request again for each subscriber. */
  $post<T>(url: string, model: unknown): Observable<T> {
    return defer(() => this.web.post<T>(url, model));
  }

  getFromURL<T>(url: string): Observable<T> {
    return defer(() => this.web.get<T>(url));
  }

  /** Sends a push notification through the email service. A failure is only logged. */
  CallToApiForNotification(notificationObj: PushRelay): void {
    const { URL, DeviceTokens, Message, Subject, ParentclubKey } = notificationObj;
    const form = { MembersTokenDetails: DeviceTokens, Message, Subject, ParentclubKey };
    this.email.send('CreatePlatformEndpointAndPushNotification/', form, URL).catch(logError);
  }

  /**
   * Opens a new connection at once, also in place of one that hangs. By itself, the database retries
   * after longer and longer waits. Also signs in again if the cloud has ended the sign-in.
   */
  reconnect(): void {
    this.database.reconnect();
  }

  /** Signs in to the cloud project. All reads and writes need this. */
  loginToFirebaseAuth(): Promise<void> {
    return this.database.signIn();
  }

  /** Returns the user of the cloud project. The GraphQL server needs their ID token. */
  getCurrentUser(): Promise<{ getIdToken(): Promise<string> } | null> {
    return this.database.currentUser();
  }
}

function logError(error: unknown): void {
  console.error('A request to the club platform failed', error);
}
