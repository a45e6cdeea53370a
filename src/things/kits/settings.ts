import { getMultiChannelActionStr, getSingleChannelActionStr } from '../history/switchRecords'
import type { OperateRecordTemplate, SettingTemplate } from '../templates/template'

/** What the settings of most types offer. Each has `modifyScreen`, the page for its name, by itself. */

/** What its history says of a device that goes on and off. */
export const onOffRecords: OperateRecordTemplate = { getActionDescStr: (record) => getSingleChannelActionStr(record) }
export const channelRecords = (size: number): OperateRecordTemplate => ({
  getActionDescStr: (record, tags) => getMultiChannelActionStr(record, size, tags),
})

/** What can be switched belongs to groups, and obeys the mini program. */
export const commonSettings: Partial<SettingTemplate> = { wxControlAbility: true, groupAbility: true }

/** On for a moment, and how it is when the power returns: shown once its module can do them. */
export const onOffSettings: Partial<SettingTemplate> = {
  inchingScreen: 'SingleInchingScreen',
  powerOnOffScreen: 'SingleDevicePowerOnScreen',
  operateRecordTemplate: onOffRecords,
}
/** Most lamps and small appliances. */
export const oneChannelSettings: Partial<SettingTemplate> = { ...commonSettings, ...onOffSettings }

/** Switches also have keys that can be locked against each other. */
export const switchSettings: Partial<SettingTemplate> = {
  ...oneChannelSettings,
  deviceInnerLockScreen: 'DeviceInnerLockScreen',
  historyAbility: true,
}
export const channelSettings = (size: number): Partial<SettingTemplate> => ({
  ...switchSettings,
  modifyScreen: 'MultiChannelModifyDeviceNameScreen',
  operateRecordTemplate: channelRecords(size),
})
