import { reaction } from 'mobx'
import { YkInfraredHelper } from '../../../connectivity/infrared/YkInfraredHelper'
import { ThingsStore } from '../../../things/model/ThingsStore'

/**
 * Signs in to the outside service for infrared codes before the first key is pressed, so that this key works at once.
 * Returns a function that ends this.
 */
export const signInAhead = (): (() => void) =>
  reaction(
    () => ThingsStore.isKnownWhole,
    (isThere) => {
      if (isThere && !YkInfraredHelper.isYkAccountLogin()) YkInfraredHelper.init(ThingsStore.getDevices())
    },
    { fireImmediately: true },
  )
