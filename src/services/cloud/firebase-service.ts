import { inject, Injectable } from '@angular/core';
import { catchError, defer, firstValueFrom, map, type Observable, of, take } from 'rxjs';
import { EmailService } from '../web/email-service.ts';
import { WebRequests } from '../web/web-requests.ts';
import { DATABASE, type KeyRange, type ListQuery, type WithKey } from './database.ts';
import { joinPath } from './join-path.ts';
import { type Merge, valuesByPath } from './merge.ts';

/** One device that a relayed push goes to. */
interface DeviceTokenEntry {
  readonly MobileDeviceId: string;
  readonly ConsumerID: string;
  readonly PlatformArn: string;
}

interface PushRelay {
  /** Base address of the e-mail service, which relays the push; ends with "/". */
  readonly URL: string;
  readonly DeviceTokens: readonly DeviceTokenEntry[];
  readonly Message: string;
  readonly Subject: string;
  readonly ParentclubKey: string;
}

/**
 * The app's way to the club platform's records. It knows no record and no path of its own.
 * Live reads last until they are unsubscribed; what a write came to is told by its promise.
 */
@Injectable({ providedIn: 'root' })
export class FirebaseService {
  private readonly database = inject(DATABASE);
  private readonly web = inject(WebRequests);
  private readonly email = inject(EmailService);

  /** The node's children in key order, whole and anew after every change. */
  getAll<T extends object>(tableName: string): Observable<WithKey<T>[]> {
    return this.getAllWithQuery<T>(tableName, { orderByKey: true });
  }

  getAllWithQuery<T extends object>(tableName: string, query: ListQuery): Observable<WithKey<T>[]> {
    return this.database.list(tableName, query) as Observable<WithKey<T>[]>;
  }

  /**
   * The node's value as it changes, or that of some of its children; null where nothing is stored.
   */
  live<T>(path: string, children?: KeyRange): Observable<T | null> {
    return this.database.value(path, children) as Observable<T | null>;
  }

  /**
   * The node's value once, packed on its way. Where a live read would bring megabytes, the member sees
   * them seconds earlier.
   */
  fetchCompressed<T>(path: string): Promise<T | null> {
    return this.database.fetchCompressed(path) as Promise<T | null>;
  }

  /** For a quiet moment, so that nobody waits for it later. */
  prepareCompressed(): void {
    this.database.prepareCompressed();
  }

  /** The keys of a node's children, once: for a list whose records hold more than the app needs. */
  keys(path: string): Promise<string[]> {
    return this.database.keys(path);
  }

  /** Ends when live reads hold all that had happened before the call; offline that can take long. */
  synced(): Promise<void> {
    return this.database.synced();
  }

  /** The node's value once; null also when the database refuses the read. */
  getPropValue<T>(path: string): Promise<T | null> {
    return firstValueFrom(
      this.live<T>(path).pipe(
        take(1),
        catchError(() => of(null)),
      ),
    );
  }

  /** The children in the database's own form, key and value apart. */
  getDataPromise<T>(path: string): Observable<{ key: string; value: T }[]> {
    return this.live<Record<string, T>>(path).pipe(
      map((children) => Object.entries(children ?? {}).map(([key, value]) => ({ key, value }))),
    );
  }

  /** A key for a record that `update` will write: made on the phone, sorted after all earlier ones. */
  newKey(): string {
    return this.database.newKey();
  }

  /** Adds a child and gives its key at once. Who must know the outcome writes with `newKey` and `update`. */
  saveReturningKey(child: string, data: unknown): string {
    const { key, written } = this.saveAndReturnData(child, data);
    written.catch(logRefusal);
    return key;
  }

  save(data: unknown, child: string): string {
    return this.saveReturningKey(child, data);
  }

  saveAndReturnData(child: string, data: unknown): { key: string; written: Promise<void> } {
    const key = this.newKey();
    return { key, written: this.database.write(joinPath(child, key), data) };
  }

  /** Replaces the named fields of the node `child`/`id` and leaves its other fields. */
  update(id: string, child: string, data: object): Promise<void> {
    return this.updateTogether([{ path: joinPath(child, id), fields: data }]);
  }

  /**
   * Writes what belongs together: the database takes all merges, or refuses all. None may replace a
   * field into which another one merges.
   */
  async updateTogether(merges: readonly Merge[]): Promise<void> {
    await this.database.merge(valuesByPath(merges));
  }

  /** The same, but now or never. Gives false when no answer came, whatever became of it. */
  updateIfOnline(merges: readonly Merge[]): Promise<boolean> {
    return this.database.mergeIfOnline(valuesByPath(merges));
  }

  /** Adds to the number at the path, whatever others add to it at the same moment. */
  increase(path: string, by = 1): Promise<void> {
    return this.database.increase(path, by);
  }

  deleteFromFb(child: string): Promise<void> {
    return this.database.remove(child);
  }

  /** Stores a PNG picture, given as base64 text, and gives its address. */
  async upload(file: string, path: string): Promise<string> {
    const { storePicture } = await import('./picture-store.ts');
    return storePicture(file, path);
  }

  /** Sent once for each subscriber. */
  $post<T>(url: string, model: unknown): Observable<T> {
    return defer(() => this.web.post<T>(url, model));
  }

  getFromURL<T>(url: string): Observable<T> {
    return defer(() => this.web.get<T>(url));
  }

  /** Has the e-mail service push a message to devices. Nobody is told what became of it. */
  CallToApiForNotification(notificationObj: PushRelay): void {
    const { URL, DeviceTokens, Message, Subject, ParentclubKey } = notificationObj;
    const form = { MembersTokenDetails: DeviceTokens, Message, Subject, ParentclubKey };
    this.email.send('CreatePlatformEndpointAndPushNotification/', form, URL).catch(logRefusal);
  }

  /** For a member who won't wait until the phone tries again by itself. */
  reconnect(): void {
    this.database.reconnect();
  }

  /** Signs the app in to the cloud project, which every read and write needs. */
  loginToFirebaseAuth(): Promise<void> {
    return this.database.signIn();
  }

  /** The cloud's signed-in user, whose ID token the GraphQL server asks for. */
  getCurrentUser(): Promise<{ getIdToken(): Promise<string> } | null> {
    return this.database.signedIn();
  }
}

function logRefusal(error: unknown): void {
  console.error('The platform refused', error);
}
