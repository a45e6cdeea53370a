import { plainQuit } from '../run/leave'
import type { PairRun, RunPlan } from '../run/PairRun'

/** For one of many: it has no page, no clock and no log of its own. */
export const quietPlan = (tag: string, begin: (run: PairRun) => unknown): RunPlan => ({
  tag,
  rows: [],
  isQuiet: true,
  quit: plainQuit,
  deviceType: '',
  getEventId: () => '',
  begin,
})
