import { Injectable } from '@angular/core';

/** A tab or an entry in a menu grid, from the club's tab configuration. */
export interface MenuEntry {
  Title: string;
  /** The page that the entry opens, by its name in the page registry. */
  Component: string;
  Icon: string;
  Role: number | string;
  Type: number | string;
  Level: number | string;
  TabSequenceNo: number;
}

/**
 * Service addresses, the device, the menu and other values that all pages share. They are gone
 * after a restart. Start-up sets most of them, but not all before the first page opens. A getter
 * returns the value at that moment.
 */
@Injectable({ providedIn: 'root' })
export class SharedServices {
  private static TempnodeUrl = '';
  private static stripePaymentUrl?: string;

  private notificationsetups: unknown[] = [];
  private menus: MenuEntry[] = [];
  private IsScrollableTabView = true;
  private readonly apikeys_map = new Map<string, string>();
  private themeType = 1;
  private deviceToken = '';
  private emailUrl = '';
  private appVersion = '';
  private appEngineUrl = '';
  private paypalConfigType = '';
  private appUrl = '';
  private CompanyName = '';
  private parentClubID = '';
  private ParentclubKey = '';
  private nestURL = '';
  private apikeyurl?: string;
  private group_sessionsUrl?: string;
  private deviceId?: string;
  private deviceDetsils?: string;
  private onesignalPlayerId?: string;
  private platform?: string;
  private nodeURL?: string;
  private DeviceModal?: string;
  private refreshDeviceTokenFlag?: boolean;

  static getTempNodeUrl(): string {
    return SharedServices.TempnodeUrl;
  }

  setApikey(name: string, value: string): void {
    this.apikeys_map.set(name, value);
  }
  getApiKey(name: string): string | undefined {
    return this.apikeys_map.get(name);
  }

  setApiKeyUrl(url: string): void {
    this.apikeyurl = url;
  }
  getApiKeyUrl(): string | undefined {
    return this.apikeyurl;
  }

  setGroupSessionsURL(url: string): void {
    this.group_sessionsUrl = url;
  }
  getGroupSessionsURL(): string | undefined {
    return this.group_sessionsUrl;
  }

  setDeviceId(id: string): void {
    this.deviceId = id;
  }
  getDeviceId(): string | undefined {
    return this.deviceId;
  }

  setdeviceDetails(details: string): void {
    this.deviceDetsils = details;
  }
  getdeviceDetails(): string | undefined {
    return this.deviceDetsils;
  }

  setOnesignalPlayerId(id: string): void {
    this.onesignalPlayerId = id;
  }
  getOnesignalPlayerId(): string | undefined {
    return this.onesignalPlayerId;
  }

  /** "android" or "ios". Undefined in a browser. */
  setPlatform(platform: string | undefined): void {
    this.platform = platform;
  }
  getPlatform(): string | undefined {
    return this.platform;
  }

  setnodeURL(url: string): void {
    this.nodeURL = url;
    SharedServices.TempnodeUrl = url;
  }
  getnodeURL(): string | undefined {
    return this.nodeURL;
  }

  setAppVersion(version: string): void {
    this.appVersion = version;
  }
  getAppVersion(): string {
    return this.appVersion;
  }

  setAppEngineUrl(url: string): void {
    this.appEngineUrl = url;
  }
  getAppEngineUrl(): string {
    return this.appEngineUrl;
  }

  setPaypalConfig(type: string): void {
    this.paypalConfigType = type;
  }
  getPaypalConfig(): string {
    return this.paypalConfigType;
  }

  setEmailUrl(url: string): void {
    this.emailUrl = url;
  }
  getEmailUrl(): string {
    return this.emailUrl;
  }

  setAppUpdateUrl(url: string): void {
    this.appUrl = url;
  }
  getAppUpdateUrl(): string {
    return this.appUrl;
  }

  setDeviceToken(token: string): void {
    this.deviceToken = token;
  }
  getDeviceToken(): string {
    return this.deviceToken;
  }

  setThemeType(type: number): void {
    this.themeType = type;
  }
  getThemeType(): number {
    return this.themeType;
  }

  /** Does nothing, because the colours come from the club's record. */
  // eslint-disable-next-line @typescript-eslint/no-unused-vars
  setThemeColor(color: number): void {}
  getThemeColor(): number {
    return 1;
  }

  /** Adds an entry to the menu. `null` clears the menu. */
  setMenu(entry: MenuEntry | null): void {
    if (entry) this.menus.push(entry);
    else this.menus = [];
  }
  getMenuList(): MenuEntry[] {
    return this.menus;
  }

  /** Adds a setup to the list. A falsy value clears the list. */
  setNotificationSetup(setup: unknown): void {
    if (setup) this.notificationsetups.push(setup);
    else this.notificationsetups = [];
  }
  getNotificationSetupList(): unknown[] {
    return this.notificationsetups;
  }

  setCompanyName(name: string): void {
    this.CompanyName = name;
  }
  getCompanyName(): string {
    return this.CompanyName;
  }

  setDeviceModel(model: string): void {
    this.DeviceModal = model;
  }
  getDeviceModel(): string | undefined {
    return this.DeviceModal;
  }

  setScrollableTabView(scrollable: boolean): void {
    this.IsScrollableTabView = scrollable;
  }
  getScrollableTabView(): boolean {
    return this.IsScrollableTabView;
  }

  setParentClubID(key: string): void {
    this.parentClubID = key;
  }
  getParentClubID(): string {
    return this.parentClubID;
  }

  setDeviceTokenRefreshFlag(refresh: boolean): void {
    this.refreshDeviceTokenFlag = refresh;
  }
  getDeviceTokenRefreshFlag(): boolean | undefined {
    return this.refreshDeviceTokenFlag;
  }

  setParentclubKey(key: string): void {
    this.ParentclubKey = key;
  }
  getParentclubKey(): string {
    return this.ParentclubKey;
  }

  setNestURL(url: string): void {
    this.nestURL = url;
  }
  getNestURL(): string {
    return this.nestURL;
  }

  setStripePaymentURL(url: string): void {
    SharedServices.stripePaymentUrl = url;
  }
  getStripePaymentURL(): string | undefined {
    return SharedServices.stripePaymentUrl;
  }
}
