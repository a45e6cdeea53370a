import { loadBehind } from '../core/launch/firstPage'
import type { Module } from '../core/module'
import { detailScreens } from './detail/screens'
import { freshness } from './model/freshness'
import { followSilence, forgetSilence } from './model/hearing'
import { followPluginTypes } from './plugins/pluginTypes'

/** Reports of Matter devices come only once the home's are known. */
function listenToMatter(): () => void {
  const stop = loadBehind(() => import('./kits/matter/listenToNodes')).then(({ listenToNodes }) => listenToNodes())
  return () => void stop.then((end) => end())
}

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
    const stops = [followPluginTypes(), freshness.start(), followSilence(), listenToMatter()]
    return () => stops.forEach((stop) => stop())
  },
}

export default things
