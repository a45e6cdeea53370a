import type { Module } from '../../../core/module'
import type { Thing } from '../../../things/model/Thing'
import type { ChannelIconsParams, IconParams } from './params'

declare module '../../../core/module' {
  interface Routes {
    MultiChannelModifyDeviceNameScreen: { thing: Thing }
    EditButtonSettingScreen: { thing: Thing }
    /** While a device is added, the two pages of pictures have other names. */
    ShowIconTypeScreen: IconParams
    PairShowIconTypeScreen: IconParams
    ShowIconTypesSelectChannelScreen: ChannelIconsParams
    PairShowIconTypesSelectChannelScreen: ChannelIconsParams
  }
}

const icons = () => import('./ShowIconTypeScreen')
const channelIcons = () => import('./ShowIconTypesSelectChannelScreen')

/** Pages for the names and pictures of a device’s channels and buttons. */
export const channelPages: Module['screens'] = {
  MultiChannelModifyDeviceNameScreen: () => import('./MultiChannelModifyDeviceNameScreen'),
  EditButtonSettingScreen: () => import('./EditButtonSettingScreen'),
  ShowIconTypeScreen: icons,
  PairShowIconTypeScreen: icons,
  ShowIconTypesSelectChannelScreen: channelIcons,
  PairShowIconTypesSelectChannelScreen: channelIcons,
}
