/*
 * Registers the pages for channel names, buttons and pictures. The declaration gives each route
 * the type of its params, and `channelPages` maps the same names to functions that import a page
 * when called. A new page needs an entry in both.
 */
import type { Module } from '../../../core/module'
import type { Thing } from '../../../things/model/Thing'
import type { ChannelIconsParams, IconParams } from './params'

declare module '../../../core/module' {
  interface Routes {
    MultiChannelModifyDeviceNameScreen: { thing: Thing }
    EditButtonSettingScreen: { thing: Thing }
    /** Chooses the picture of a device or a channel. */
    ShowIconTypeScreen: IconParams
    /** The same page while a device is being added; likewise below. */
    PairShowIconTypeScreen: IconParams
    ShowIconTypesSelectChannelScreen: ChannelIconsParams
    PairShowIconTypesSelectChannelScreen: ChannelIconsParams
  }
}

/**
 * Shared by two routes each, so the page for pairing and the one for settings are the same
 * component.
 */
const icons = () => import('./ShowIconTypeScreen')
const channelIcons = () => import('./ShowIconTypesSelectChannelScreen')

export const channelPages: Module['screens'] = {
  MultiChannelModifyDeviceNameScreen: () => import('./MultiChannelModifyDeviceNameScreen'),
  EditButtonSettingScreen: () => import('./EditButtonSettingScreen'),
  ShowIconTypeScreen: icons,
  PairShowIconTypeScreen: icons,
  ShowIconTypesSelectChannelScreen: channelIcons,
  PairShowIconTypesSelectChannelScreen: channelIcons,
}
