import type { Module } from '../../../core/module'
import type { Thing } from '../../../things/model/Thing'

declare module '../../../core/module' {
  interface Routes {
    /** Experimental settings for the radio of hubs and panels. */
    LaboratoryScreen: { thing: Thing }
    /** Chooses whether a device is a hub itself, or passes on the messages of another hub. */
    ZigbeeModeScreen: { thing: Thing }
  }
}

export const radioPages: Module['screens'] = {
  LaboratoryScreen: () => import('./LaboratoryScreen'),
  ZigbeeModeScreen: () => import('./ZigbeeModeScreen'),
}
