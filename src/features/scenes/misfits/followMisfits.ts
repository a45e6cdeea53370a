import { reaction } from 'mobx'
import { getMisfits } from '../../../things/scenes/adaptScenes'
import { sceneCompanions } from '../../../things/scenes/sceneCompanions'
import { setMisfits } from './misfitNotice'

/** A list of devices comes in pieces. */
const settleTime = 2000

/** From now on the user hears when another client has made something else of a device that scenes switch. */
export const followMisfits = (): (() => void) =>
  reaction(
    () =>
      getMisfits()
        .map(({ id }) => id)
        .join(),
    (ids, before = '') => {
      if (ids === before) return
      setMisfits(ids ? ids.split(',').length : 0)
      sceneCompanions.updateLoginStatus() // widgets no longer show them, or do so again
    },
    { delay: settleTime, fireImmediately: true }, // the home may have its scenes before this begins
  )
