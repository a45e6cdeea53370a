import { reaction } from 'mobx'
import { YkInfraredHelper } from '../../../connectivity/infrared/YkInfraredHelper'
import { ThingsStore } from '../../../things/model/ThingsStore'

/**
 * Signs in to the service for infrared codes, so that the first key works at once. Returns a function that ends this.
 */
export const signInAhead = (): (() => void) =>
  reaction(
    () => ThingsStore.isKnownWhole,
    (isThere) => {
      if (isThere && !YkInfraredHelper.isYkAccountLogin()) YkInfraredHelper.init(ThingsStore.getDevices())
    },
    { fireImmediately: true },
  )
