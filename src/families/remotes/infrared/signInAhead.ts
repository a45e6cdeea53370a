import { reaction } from 'mobx'
import { YkInfraredHelper } from '../../../connectivity/infrared/YkInfraredHelper'
import { ThingsStore } from '../../../things/model/ThingsStore'

/** The first key shall not wait for the kit. Answers how to stop. */
export const signInAhead = (): (() => void) =>
  reaction(
    () => ThingsStore.isWhole && !ThingsStore.isKept,
    (isThere) => {
      if (isThere && !YkInfraredHelper.isYkAccountLogin()) YkInfraredHelper.init(ThingsStore.getDevices())
    },
    { fireImmediately: true },
  )
