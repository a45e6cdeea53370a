import { reaction } from 'mobx'
import { getMisfits } from '../../../things/scenes/adaptScenes'
import { sceneCompanions } from '../../../things/scenes/sceneCompanions'
import { setMisfits } from './misfitNotice'

/** Devices are loaded in several parts: wait until all are there. */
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
