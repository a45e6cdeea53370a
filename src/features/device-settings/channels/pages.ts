import type { Module } from '../../../core/module'
import type { Thing } from '../../../things/model/Thing'
import type { ChannelIconsParams, IconParams } from './params'

declare module '../../../core/module' {
  interface Routes {
    /** Edits the names of a device and of its channels. */
    MultiChannelModifyDeviceNameScreen: { thing: Thing }
    /** Edits the names, pictures and order of the buttons on a device's page. */
    EditButtonSettingScreen: { thing: Thing }
    /** Chooses the picture of a device or a channel. */
    ShowIconTypeScreen: IconParams
    /** Another name of `ShowIconTypeScreen`, while a device is being added. */
    PairShowIconTypeScreen: IconParams
    /** Chooses the channel that gets another picture. */
    ShowIconTypesSelectChannelScreen: ChannelIconsParams
    /** Another name of `ShowIconTypesSelectChannelScreen`, while a device is being added. */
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
