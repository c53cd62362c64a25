import type { SharedServices } from '../settings/shared-services.ts';

/** Whose phone this is, for the server that pushes messages to members. */
export interface DeviceInput {
  readonly AppType: 1;
  readonly Device_id: string | undefined;
  /** Left out of the request until the push service has reported it. */
  readonly Player_id: string | undefined;
  /** The member's key. */
  readonly Firebase_id: string;
  /** 1 for Android, 2 for any other phone, null where no phone is known. */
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

/** Where no phone is known, its kind stays what the registration before said. */
export function deviceOf(
  memberKey: string,
  phone: SharedServices,
  before: DeviceInput | undefined,
): DeviceInput {
  const platform = phone.getPlatform()?.toLowerCase();
  return {
    AppType: 1,
    Device_id: phone.getDeviceId(),
    Player_id: phone.getOnesignalPlayerId(),
    Firebase_id: memberKey,
    Platform_type: platform ? (platform === 'android' ? 1 : 2) : (before?.Platform_type ?? null),
    DeviceModel: phone.getDeviceModel(),
  };
}
