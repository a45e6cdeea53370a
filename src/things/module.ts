import { loadBehind } from '../core/launch/firstPage'
import type { Module } from '../core/module'
import { detailScreens } from './detail/screens'
import { freshness } from './model/freshness'
import { followSilence, forgetSilence } from './model/hearing'
import { followOpenPlugin } from './plugins/followOpenPlugin'
import { followPluginTypes } from './plugins/pluginTypes'

/** Reports of Matter devices come only once the home's are known. */
function listenToMatter(): () => void {
  const stop = loadBehind(() => import('./kits/matter/listenToNodes')).then(({ listenToNodes }) => listenToNodes())
  return () => void stop.then((end) => end())
}

function stopWhatMoves(): () => void {
  const stop = loadBehind(() => import('./kits/untilStopped')).then(({ followStops }) => followStops())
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
    const stops = [
      followPluginTypes(),
      followOpenPlugin(),
      freshness.start(),
      followSilence(),
      listenToMatter(),
      stopWhatMoves(),
    ]
    return () => stops.forEach((stop) => stop())
  },
}

export default things
