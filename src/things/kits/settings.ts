import { getMultiChannelActionStr, getSingleChannelActionStr } from '../history/switchRecords'
import type { DeviceTags } from '../model/DeviceTags'
import type { OperateRecordTemplate, SettingTemplate } from '../templates/template'

// The settings of most device types.

/** Describes the entries in the history of devices that are turned on and off. */
export const onOffRecords: OperateRecordTemplate = { getActionDescStr: (record) => getSingleChannelActionStr(record) }
/** `onOffRecords` for types with up to `size` channels. The channel of a device that has only one isn't named. */
export const channelRecords = (size: number) =>
  ({
    getActionDescStr: (record, tags: DeviceTags) =>
      tags.channelName.length === 1 ? getSingleChannelActionStr(record) : getMultiChannelActionStr(record, size, tags),
  }) satisfies OperateRecordTemplate

/**
 * The settings of devices that are turned on and off. Each row needs something more in the type's `deviceType({ … })`: inching (on
 * for a moment only) `features: ['PULSE']`, unless the device's module is known to support it; the state after a power cut
 * `features: ['START_UP']`; the history `historyAbility: true` in its settings.
 */
export const onOffSettings: Partial<SettingTemplate> = {
  inchingScreen: 'SingleInchingScreen',
  powerOnOffScreen: 'SingleDevicePowerOnScreen',
  operateRecordTemplate: onOffRecords,
}

/** The settings of switches: also a lock, which keeps channels from being on together. */
export const switchSettings: Partial<SettingTemplate> = {
  ...onOffSettings,
  deviceInnerLockScreen: 'DeviceInnerLockScreen',
  historyAbility: true,
}
/** `switchSettings` for devices with several channels. */
export const channelSettings = (size: number): Partial<SettingTemplate> => ({
  ...switchSettings,
  modifyScreen: 'MultiChannelModifyDeviceNameScreen',
  operateRecordTemplate: channelRecords(size),
})
