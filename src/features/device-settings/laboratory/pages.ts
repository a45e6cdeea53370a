import type { Module } from '../../../core/module'
import type { Thing } from '../../../things/model/Thing'

declare module '../../../core/module' {
  interface Routes {
    /** Lists these settings. */
    LaboratoryScreen: { thing: Thing }
    /** Chooses whether a device is a hub itself, or passes on the messages of another hub. */
    ZigbeeModeScreen: { thing: Thing }
  }
}

/** Pages with experimental settings for the radio of hubs and panels. */
export const radioPages: Module['screens'] = {
  LaboratoryScreen: () => import('./LaboratoryScreen'),
  ZigbeeModeScreen: () => import('./ZigbeeModeScreen'),
}
