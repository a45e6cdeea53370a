import { getMultiChannelActionStr, getSingleChannelActionStr } from '../history/switchRecords'
import type { OperateRecordTemplate, SettingTemplate } from '../templates/template'

/** The settings that most types have. Each brings `modifyScreen`, the page for its name. */

/** The history of devices that are turned on and off. */
export const onOffRecords: OperateRecordTemplate = { getActionDescStr: (record) => getSingleChannelActionStr(record) }
export const channelRecords = (size: number): OperateRecordTemplate => ({
  getActionDescStr: (record, tags) => getMultiChannelActionStr(record, size, tags),
})

/** On for a moment, and how it is when the power returns: shown once its module can do them. */
export const onOffSettings: Partial<SettingTemplate> = {
  inchingScreen: 'SingleInchingScreen',
  powerOnOffScreen: 'SingleDevicePowerOnScreen',
  operateRecordTemplate: onOffRecords,
}

/** Switches also have keys that can be locked against each other. */
export const switchSettings: Partial<SettingTemplate> = {
  ...onOffSettings,
  deviceInnerLockScreen: 'DeviceInnerLockScreen',
  historyAbility: true,
}
export const channelSettings = (size: number): Partial<SettingTemplate> => ({
  ...switchSettings,
  modifyScreen: 'MultiChannelModifyDeviceNameScreen',
  operateRecordTemplate: channelRecords(size),
})
