/*
 * Describes the part of the app that deals with devices: its screens, what it adds to other parts,
 * and what runs while the app is open. Larger pieces are imported only when they are asked for.
 */
import { due } from '../core/due/due'
import { startBehind } from '../core/launch/firstPage'
import type { Module } from '../core/module'
import { announceLostConnection } from './detail/connectionNotice'
import { detailScreens } from './detail/screens'
import { freshness } from './model/freshness'
import { followSilence, forgetSilence } from './model/stateAge'
import { followOpenPlugin } from './plugins/followOpenPlugin'
import { followPluginTypes } from './plugins/pluginTypes'

/** Listens to Matter devices. */
const matter = async () => (await import('./kits/matter/listenToNodes')).listenToNodes
/** Sends commands to stop that didn't get through before the app was closed. */
const stopsLeft = async () => (await import('./kits/untilStopped')).followStops

/**
 * Serves for both `logout` and `clear`. The two run side by side, and the promise fails if either
 * does.
 */
const forget = () => Promise.all([freshness.clear(), forgetSilence()])

const things: Module = {
  name: 'things',
  screens: detailScreens,
  adds: {
    settingRows: [() => import('./kits/lightScenes/settings')],
    pluginRequests: [() => import('./plugins/pluginSlots').then((own) => own.pluginRequests)],
    signOut: [{ name: 'home list', logout: forget, clear: forget }],
    gallery: [{ name: 'Devices', load: () => import('./cards/Gallery') }],
  },
  start() {
    // Each entry is the function that ends what it has started. Anything added here must return
    // one too, as the stop function below calls them all.
    const stops = [
      followPluginTypes(),
      followOpenPlugin(),
      freshness.start(),
      followSilence(),
      announceLostConnection(),
      startBehind(matter),
      startBehind(stopsLeft, () => due.has('stop')),
    ]
    return () => stops.forEach((stop) => stop())
  },
}

export default things
