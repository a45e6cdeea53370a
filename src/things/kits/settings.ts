import { getMultiChannelActionStr, getSingleChannelActionStr } from '../history/switchRecords'
import type { OperateRecordTemplate, SettingTemplate } from '../templates/template'

// The settings of most device types.

/** Describes the entries in the history of devices that are turned on and off. */
export const onOffRecords: OperateRecordTemplate = { getActionDescStr: (record) => getSingleChannelActionStr(record) }
/** `onOffRecords` for devices with several channels. */
export const channelRecords = (size: number): OperateRecordTemplate => ({
  getActionDescStr: (record, tags) => getMultiChannelActionStr(record, size, tags),
})

/**
 * The settings of devices that are turned on and off: inching (on for a moment only), the state after a power cut, and the
 * history. The first two are only shown if the device's firmware supports them.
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
