/*
 * Lets a single pairing run work for one row of a list. `quietPlan` gives the run empty page
 * fields and the caller's `begin`; `quietListener` turns the run's events into partial changes of
 * the row.
 */
import { getFailureKind } from '../../../connectivity/pairing/PairErrorCode'
import { reloadHome } from '../../../things/model/homepage'
import { plainQuit } from '../run/leave'
import type { PairRun, RunListener, RunPlan } from '../run/PairRun'
import type { FoundDevice } from './PairProgress'

/** The plan for one of several devices that are added at once: without a page, countdown or log of its own. */
export const quietPlan = (tag: string, begin: (run: PairRun) => unknown): RunPlan => ({
  tag,
  rows: [],
  isQuiet: true,
  quit: plainQuit,
  deviceType: '',
  getEventId: () => '',
  begin,
})

export const quietListener = (updateRow: (fields: Partial<FoundDevice>) => void): RunListener => ({
  registered: (deviceid) => updateRow({ deviceid, isRegistered: true }),
  succeeded({ deviceid, defaultName, uiid }) {
    reloadHome()
    updateRow({ status: 'reslove', pairSuccess: true, deviceid, name: defaultName, ...(uiid && { uiid }) })
  },
  // A `kind` that the run names itself wins over the one derived from its code. `isRegistered` is
  // passed on only if set, so a failure can't erase an earlier registration.
  failed: ({ entry, code, kind = getFailureKind(entry, code), isRegistered }, { deviceid }) =>
    updateRow({ status: 'reject', failure: kind, ...(isRegistered && { isRegistered, deviceid }) }),
  left: () => undefined,
})
