/*
 * Gathers what pages need for toasts, loaders, lists, dates, stored values and push messages. One
 * instance serves the whole app and keeps three things between calls: the function that closes the
 * current loader, the latest category and the device last registered. Push requests take two
 * routes: the GraphQL mutations run in the background and log their outcome, while the Nest calls
 * return a promise to the caller.
 */
import { inject, Injectable, signal } from '@angular/core';
import { clubSettings } from 'club-settings';
import { PhoneStorage } from '../phone/storage.ts';
import {
  ageByMonth,
  calendarDay,
  type CalendarDay,
  type RawDate,
  today,
  weeksSpanned,
} from './calendar/calendar-day.ts';
import { ordinalSuffix } from './calendar/calendar-texts.ts';
import { dateText } from './calendar/date-text.ts';
import { type KeyedRecords, recordsWithKeys, recordsWithoutKeys } from './lists/keyed-records.ts';
import { sortedByField, sortedByFirstDay } from './lists/sorting.ts';
import { Overlays } from './overlays/overlays.ts';
import { SharedServices } from './settings/shared-services.ts';
import {
  ADD_DEVICE,
  type DeviceInput,
  deviceOf,
  NOTIFY_GROUP_USERS,
} from './web/device-registration.ts';
import { GraphQLClient } from './web/graphql-client.ts';
import { type AdminPush, NestPush } from './web/nest/nest-push.ts';
import type { NestResponse } from './web/nest/nest-requests.ts';
import { type DeviceTokenRegistration, NestSuperadmin } from './web/nest/nest-superadmin.ts';

/**
 * The numbers are positions in the list of kinds in `toastMessage`, so the two must stay in the
 * same order.
 */
export const ToastMessageType = { Success: 0, Error: 1, Info: 2 } as const;
export type ToastMessageType = (typeof ToastMessageType)[keyof typeof ToastMessageType];

export const ToastPlacement = { Top: 0, Bottom: 1 } as const;
export type ToastPlacement = (typeof ToastPlacement)[keyof typeof ToastPlacement];

/**
 * Small helpers for all pages. Most of them only call another service or function, such as
 * `Overlays` or `dateText`. Pages can call those directly.
 */
@Injectable({ providedIn: 'root' })
export class CommonService {
  private readonly overlays = inject(Overlays);
  private readonly storage = inject(PhoneStorage);
  private readonly settings = inject(SharedServices);
  private readonly graphQL = inject(GraphQLClient);
  private readonly nestPush = inject(NestPush);
  private readonly superadmin = inject(NestSuperadmin);

  /**
   * Private, so pages change it through `updateCategory`. `category` is a read-only view of the
   * same signal, so its readers follow each change.
   */
  private readonly latestCategory = signal('');
  /** The latest category that a page set for the match and performance pages. */
  readonly category = this.latestCategory.asReadonly();

  /**
   * Does nothing at first, so `showLoader` and `hideLoader` can call it without checking whether a
   * loader was ever opened.
   */
  private closeLoader = () => {};
  /**
   * Undefined until the first `saveDeviceDetsforNotify`.
   */
  private device?: DeviceInput;

  toastMessage(
    message: string,
    duration: number,
    kind: ToastMessageType = ToastMessageType.Success,
    placement: ToastPlacement = ToastPlacement.Bottom,
    closeButton = false,
  ): void {
    // `kind` picks the text by position: `ToastMessageType.Info` is 2, which gives 'info'.
    this.overlays.toast(message, {
      kind: (['success', 'error', 'info'] as const)[kind],
      duration,
      placement: placement === ToastPlacement.Bottom ? 'bottom' : 'top',
      closeButton,
    });
  }

  /** Replaces any loader that this service has already opened. */
  showLoader(text: string): void {
    // Must come first. The next line overwrites the only reference to the earlier loader's close
    // function, so that loader could no longer be closed from here.
    this.closeLoader();
    this.closeLoader = this.overlays.showLoader(text);
  }

  hideLoader(): void {
    this.closeLoader();
  }

  /** Asks a question, and runs the action if the member answers "Yes". */
  commonAlter(title: string, message: string, action: () => unknown): void {
    // The method returns before the member has answered, so code after the call can't rely on the
    // action having run.
    void this.overlays.confirm(title, message).then((yes) => yes && action());
  }

  /** Returns a sorted list and empties the original. */
  sortingObjects<T extends object>(records: T[], field: keyof T): T[] {
    // `splice(0)` takes all records out of the caller's array, so the caller has to use the
    // returned list.
    return sortedByField(records.splice(0), field);
  }

  /**
   * "Wed,Fri" is placed by "Wed". Records whose first day isn't one of "Mon" to "Sun" are missing
   * from the result.
   */
  sortedObjectsByDays<T extends { readonly Days: string }>(records: readonly T[]): T[] {
    return sortedByFirstDay(records);
  }

  /**
   * Writes `Key` into the given records themselves, not into copies. A null or undefined node
   * gives an empty list.
   */
  convertFbObjectToArray<T extends object>(node?: KeyedRecords<T> | null): (T & { Key: string })[] {
    return recordsWithKeys(node);
  }

  /**
   * Leaves the records unchanged, so their keys are lost unless a record holds its own.
   */
  convertFbObjectToArray1<T>(node?: KeyedRecords<T> | null): T[] {
    return recordsWithoutKeys(node);
  }

  /** The names of all fields that are null or undefined, separated by commas. */
  findUndefinedProp(record: object): string {
    // Zero, false and empty texts count as filled: `{ a: null, b: 0, c: undefined }` gives "a,c".
    return Object.entries(record)
      .filter(([, value]) => value === undefined || value === null)
      .map(([name]) => name)
      .join();
  }

  /** "5-Mar-2021" */
  getDateIn_DD_MMM_YYYY_Format(date: RawDate): string {
    // The fallback keeps the result a text when `dateText` returns nothing for the date.
    return dateText(date, 'D-MMM-YYYY') ?? 'NaN--NaN';
  }

  /** "2021-03-05" */
  getTodaysDate(): CalendarDay {
    return today();
  }

  /** Turns "2021-3-5" into "2021-03-05". */
  convertDatetoDDMMYYYYBySpliting(date: string): CalendarDay {
    // A text that `calendarDay` can't convert comes back unchanged, so the result isn't proof of a
    // valid date.
    return calendarDay(date) ?? date;
  }

  /** "5/3/2021" */
  convertToDDMMYYY(date: RawDate): string {
    return dateText(date, 'D/M/YYYY') ?? '';
  }

  calculateWeksBetweenDates(start: RawDate, end: RawDate): number {
    return weeksSpanned(start, end);
  }

  getAgeFromYYYY_MM(birth: string): number {
    return ageByMonth(birth);
  }

  findOrdinalForNumber(day: number | string): string {
    return ordinalSuffix(day);
  }

  round(value: number, places = 0): number {
    const shift = 10 ** places;
    // Shifts the wanted decimals in front of the point, rounds, and shifts back: 12.346 with 2
    // places becomes 1234.6, then 1235, then 12.35. Negative halves round up, so -2.5 gives -2.
    return Math.round(value * shift) / shift;
  }

  /** `expiry` is in epoch milliseconds. The value is still valid in that millisecond. */
  async setDataWithExpiry(key: string, value: unknown, expiry: number): Promise<void> {
    // The value is stored as JSON, so a `Date` in it is read back as a text.
    await this.storage.set(key, JSON.stringify({ value, expiry }));
  }

  /**
   * Null means either that nothing is stored or that it has expired. An expired entry stays in
   * storage until it's read here, which removes it.
   */
  async getDataWithExpiry<T>(key: string): Promise<T | null> {
    const stored = await this.storage.getRecord<{ value: T; expiry: number }>(key);
    if (!stored) return null;
    if (Date.now() <= stored.expiry) return stored.value;
    await this.storage.remove(key);
    return null;
  }

  /** Whether an activity's bookings are restaurant tables. */
  checkResturant(activityKey: string): true | undefined {
    // Gives undefined instead of false, so test the result for truthiness and don't compare it
    // with false.
    return activityKey === clubSettings.restaurantActivityKey || undefined;
  }

  updateCategory(category: string): void {
    this.latestCategory.set(category);
  }

  /** Registers the member's phone for push notifications, in the background. */
  saveDeviceDetsforNotify(memberKey: string): void {
    // Passes in the device from the previous call, then keeps the new one for the next call.
    this.device = deviceOf(memberKey, this.settings, this.device);
    this.sendInBackground(ADD_DEVICE, { deviceInput: this.device });
  }

  /** Sends a push notification to members, in the background. */
  publishPushMessage(
    memberKeys: readonly string[],
    message: string,
    heading: string,
    parentClubKey: string,
  ): void {
    const input = { userFirebaseIds: memberKeys, message, heading, parentClub: parentClubKey };
    this.sendInBackground(NOTIFY_GROUP_USERS, { input });
  }

  /**
   * The caller receives the promise of this method and of the two below, and has to handle a
   * failure itself.
   */
  registerToken(device: DeviceTokenRegistration): Promise<NestResponse> {
    return this.superadmin.registerDevice(device);
  }

  sendPush(push: AdminPush): Promise<NestResponse> {
    return this.nestPush.publish(push);
  }

  sendBulkPush(push: object): Promise<NestResponse> {
    return this.nestPush.publishBulk(push);
  }

  /**
   * Returns nothing, so callers can't tell whether the request succeeded. The second handler keeps
   * a failed request from becoming an unhandled rejection.
   */
  private sendInBackground(mutation: string, variables: object): void {
    this.graphQL.mutate(mutation, variables).then(
      (result) => console.info('The push server responded', result),
      (error: unknown) => console.error('The push server failed', JSON.stringify(error)),
    );
  }
}
