import type { SharedServices } from '../settings/shared-services.ts';

/** Registers a member's phone with the server that sends push notifications. */
export interface DeviceInput {
  readonly AppType: 1;
  readonly Device_id: string | undefined;
  /** Undefined, and so not sent, until the push service has given the phone its id. */
  readonly Player_id: string | undefined;
  /** The member's key. */
  readonly Firebase_id: string;
  /** 1 for Android, 2 for any other phone, null if the platform isn't known. */
  readonly Platform_type: 1 | 2 | null;
  readonly DeviceModel: string | undefined;
}

export const ADD_DEVICE = `
  mutation addDevice($deviceInput: DeviceInput!) {
    addDevice(devicerInput: $deviceInput) {
      Device_id
      Player_id
      Firebase_id
      Platform_type
    }
  }
`;

export const NOTIFY_GROUP_USERS = `
  mutation notifyGroupUsers($input: GroupUserNotify!) {
    notifyGroupUsers(input: $input)
  }
`;

/** Without a known platform, `Platform_type` stays as it was in the previous registration. */
export function deviceOf(
  memberKey: string,
  phone: SharedServices,
  previous: DeviceInput | undefined,
): DeviceInput {
  const platform = phone.getPlatform()?.toLowerCase();
  return {
    AppType: 1,
    Device_id: phone.getDeviceId(),
    Player_id: phone.getOnesignalPlayerId(),
    Firebase_id: memberKey,
    Platform_type: platform ? (platform === 'android' ? 1 : 2) : (previous?.Platform_type ?? null),
    DeviceModel: phone.getDeviceModel(),
  };
}
