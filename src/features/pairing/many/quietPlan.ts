import { getFailureKind } from '../../../connectivity/pairing/PairErrorCode'
import { reloadHome } from '../../../things/model/homepage'
import { plainQuit } from '../run/leave'
import type { PairRun, RunListener, RunPlan } from '../run/PairRun'
import type { FoundDevice } from './PairProgress'

/** The plan of a run that adds one of several devices at once: it has no page, countdown or log of its own. */
export const quietPlan = (tag: string, begin: (run: PairRun) => unknown): RunPlan => ({
  tag,
  rows: [],
  isQuiet: true,
  quit: plainQuit,
  deviceType: '',
  getEventId: () => '',
  begin,
})

/** Reports a run's results to the list of devices. `tell` updates the device's row. */
export const quietListener = (tell: (fields: Partial<FoundDevice>) => void): RunListener => ({
  registered: (deviceid) => tell({ deviceid, isRegistered: true }),
  succeeded({ deviceid, defaultName, uiid }) {
    reloadHome()
    tell({ status: 'reslove', pairSuccess: true, deviceid, name: defaultName, ...(uiid && { uiid }) })
  },
  failed: ({ entry, code, kind = getFailureKind(entry, code), isRegistered }, { deviceid }) =>
    tell({ status: 'reject', failure: kind, ...(isRegistered && { isRegistered, deviceid }) }),
  left: () => undefined,
})
