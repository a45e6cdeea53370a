import { isRecord, toList } from '../../../core/util/outside'
import { CustomCameraModule, type TimePlan } from '../../../native/cameras'
import { isSame } from '../../../things/changes/mergeEdits'
import { cameraRead, cameraWrite, writeSurely } from '../shared/cameraCalls'

/** A camera has one plan, at this index. */
const slot = 1
/** When the daily recording starts and ends. */
export type Times = Omit<TimePlan, 'index'>
export const wholeDay: Times = { starthour: 0, startminute: 0, endhour: 24, endminute: 0 }
export const lastsAllDay = ({ starthour, startminute, endhour }: Times): boolean =>
  !Number(starthour) && !Number(startminute) && Number(endhour) === 24

const readTimes = ({ starthour, startminute, endhour, endminute }: TimePlan): Times => ({
  starthour: Number(starthour),
  startminute: Number(startminute),
  endhour: Number(endhour),
  endminute: Number(endminute),
})
/** Reads when a camera records, by its own clock. Without a plan it always records. */
export async function readTimePlan(did: string): Promise<Times | undefined> {
  const [plan] = toList<TimePlan>(await cameraRead(() => CustomCameraModule.getTimerPlan(did))).filter(isRecord)
  return plan && Number(plan.index) !== 0 ? readTimes(plan) : undefined
}

/** Stores a plan on the camera. */
const setPlan = (did: string, times: Times) =>
  cameraWrite(() => CustomCameraModule.setTimerPlan(did, { index: slot, ...times }))
/** Deletes the plan. For this call, midnight at the end of the day is hour 0. */
const deletePlan = (did: string, { endhour, ...times }: Times) =>
  cameraWrite(() => CustomCameraModule.deleteTimerPlan(did, { index: slot, ...times, endhour: endhour % 24 }))

/** Deletes the plan, so that the camera always records. */
export async function removePlan(did: string, times: Times): Promise<void> {
  const isGone = async () => !(await readTimePlan(did))
  if (!(await isGone())) await writeSurely(() => deletePlan(did, times), isGone)
}

/** Makes plans comparable: hours 0 and 24 are both midnight. */
const toComparable = (times: Times): Times => ({ ...times, endhour: times.endhour % 24 })
/** The user's times (`now`), or if the user has changed nothing, those that another phone has saved (`fresh`). */
export const mergeTimes = (opened: Times, now: Times, fresh: Times): Times =>
  isSame(toComparable(opened), toComparable(now)) ? fresh : now

/**
 * Replaces the camera's plan. `createNext` gets the current one. That is deleted first, as the camera accepts a new one
 * only then, and restored if the camera then says that it has none.
 */
export async function replacePlan(did: string, createNext: (old: Times | undefined) => Times): Promise<void> {
  const old = await readTimePlan(did)
  const next = createNext(old)
  if (isSame(old, next)) return
  try {
    if (old) await deletePlan(did, old)
    await setPlan(did, next)
  } catch (error) {
    const left = await readTimePlan(did) // without an answer nothing is written
    if (isSame(left, next)) return // only its answer was lost
    if (old && !left) await setPlan(did, old)
    throw error
  }
}
