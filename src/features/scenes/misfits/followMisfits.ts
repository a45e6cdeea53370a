import { reaction } from 'mobx'
import { getMisfits } from '../../../things/scenes/adaptScenes'
import { sceneCompanions } from '../../../things/scenes/sceneCompanions'
import { setMisfits } from './misfitNotice'

/** In ms: devices are loaded in several parts, so the scenes are checked only after this time. */
const settleTime = 2000

/** Keeps the notice about scenes that no longer fit their devices up to date. */
export const followMisfits = (): (() => void) =>
  reaction(
    () =>
      getMisfits()
        .map(({ id }) => id)
        .join(),
    (ids, before = '') => {
      if (ids === before) return
      setMisfits(ids ? ids.split(',').length : 0)
      sceneCompanions.updateLoginStatus() // widgets leave such scenes out
    },
    { delay: settleTime, fireImmediately: true }, // scenes may have been loaded already
  )
