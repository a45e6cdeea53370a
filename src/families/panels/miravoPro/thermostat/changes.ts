import { toJS } from 'mobx'
import { WsErrors } from '../../../../connectivity/socket/wsErrors'
import { type Due, due, type DueKinds } from '../../../../core/due/due'
import { nameFailure } from '../../../../core/errors/nameFailure'
import { LogUtil } from '../../../../core/log/LogUtil'
import type { Result } from '../../../../core/result'
import { netWorkStore } from '../../../../core/session/NetWorkStore'
import { I18n, type TextKey } from '../../../../core/texts/I18n'
import { awaitChange } from '../../../../things/changes/awaitChange'
import { inTurn } from '../../../../things/changes/changeRecord'
import { isSame } from '../../../../things/changes/mergeEdits'
import { readParams } from '../../../../things/changes/ofThing'
import { isDeviceSilent, tellFailure } from '../../../../things/command/tellFailure'
import { homeStore } from '../../../../things/model/HomeStore'
import type { Thing } from '../../../../things/model/Thing'
import { ThingsStore } from '../../../../things/model/ThingsStore'
import type { Unread } from '../../../../things/protocol/PROTOCOL'
import type { Params } from '../../../../things/templates/template'
import { toast } from '../../../../ui/toasts/ToastUtil'
import { askToFinish } from '../../shared/askToFinish'
import { findControlled, findControlledBy, isInControl } from './controlled'
import { canRestore } from './ownPairs'
import { getName, getThermostats, getThingTempControlItem, isEntry, type Thermostat, thermostatsOf } from './record'
import { switchOffReleased } from './release'
import { findThings, getTemostatSmartScene, prepareThings, readScenes, scenesOf, type ServerScene } from './scenePairs'
import { type Changed, updateScenes } from './updateScenes'

/** How a change of a thermostat has ended. */
export const SceneUpdateResponseCode = {
  Success: 'success',
  /** Something that the change needs couldn't be read or saved. */
  Failed: 'failed',
  /** The change was interrupted by an error that is in the log. */
  CatchError: 'error',
  /** The cloud doesn't let the panel see its devices. */
  RelationFaild: 'relation',
  /** What it switches has left the home. */
  NoOperateDevcie: 'noDevice',
  /** The thermostat's sensor has left the home. */
  NoSensor: 'noSensor',
  /** The panel has refused, and the user knows. */
  Refused: 'refused',
  /** The panel hasn't answered, and the user knows. It may have taken the change. */
  Silent: 'silent',
  /** The panel has stored the change; the scenes are updated later. */
  NotYet: 'notYet',
  /** Another phone has deleted it. */
  Gone: 'gone',
  /** The panel has no room for another one. */
  Full: 'full',
} as const
export type Code = (typeof SceneUpdateResponseCode)[keyof typeof SceneUpdateResponseCode]
export const {
  Success,
  Failed,
  CatchError,
  RelationFaild,
  NoOperateDevcie,
  NoSensor,
  Refused,
  Silent,
  NotYet,
  Gone,
  Full,
} = SceneUpdateResponseCode

/** Outcomes of which the user has been told already. */
const alreadyTold: readonly Code[] = [Refused, Silent]

const words: Partial<Record<Code, TextKey>> = {
  [NoOperateDevcie]: 'SET_OPERATE_FIRST',
  [NoSensor]: 'THERMOSTAT_SENSOR_GONE',
  [NotYet]: 'THERMOSTAT_DUE',
  [Gone]: 'THERMOSTAT_GONE',
  [Full]: 'THERMOSTAT_NO_ROOM',
}
/** Tells the user about every outcome except success. True if the panel has stored the change. */
export function tellOutcome(code: Code): boolean {
  if (code !== Success && !alreadyTold.includes(code)) toast(words[code] ?? 'operat_fail_retry')
  return code === Success || code === NotYet
}
/** Shows a spinner until the change has ended. True if it worked and the user has waited for it. */
export const awaitOutcome = (changing: Promise<Code>): Promise<boolean> => awaitChange(changing.then(tellOutcome))

declare module '../../../../core/due/due' {
  interface DueKinds {
    /** The id is that of a thermostat that was changed, and whose scenes may not be up to date yet. */
    thermostat: Changed & {
      home: string
      panel: string
      /** The thermostat's name before the change, for a question to the user after it was deleted. */
      name: string
      /** The devices that it controlled before, each with the params that switch it on. */
      controlled: readonly (readonly [string, Params])[]
    }
  }
}
/** A change whose scenes may not be up to date yet. */
type Pending = DueKinds['thermostat']

/** Describes the change for `due`, together with an earlier one whose scenes aren't up to date yet. */
function toPending(panel: Thing, id: string, { plans, chosen, turnsOff }: Changed): Pending {
  const before = due.find('thermostat', id)?.detail
  const now = getThingTempControlItem(id, panel)
  // while the thermostat waits for its next plan, the user may have turned on a device by hand
  const isReleasing = turnsOff || (now && isInControl(now, panel))
  return {
    home: homeStore.currentHome.id,
    panel: panel.deviceid,
    name: now?.name ?? before?.name ?? '',
    plans: [...new Set([...(before?.plans ?? []), ...plans])],
    controlled: [...new Map([...(before?.controlled ?? []), ...(isReleasing ? findControlledBy(panel, id) : [])])],
    chosen: chosen ?? before?.chosen,
  }
}

/** Outcomes after which the scenes may not be up to date. */
const unfinished: readonly unknown[] = [Failed, CatchError, Silent, NotYet]

/**
 * Runs `work` once earlier changes of this panel's thermostats have ended. `released` resolves when the scenes have
 * been read again, and devices that are no longer controlled are off.
 */
const changeInTurn = <A>(panel: Thing, { controlled: before }: Pending, work: () => Promise<A>) =>
  inTurn(`thermostats of ${panel.deviceid}`, async () => {
    if (!scenesOf(panel).list) await getTemostatSmartScene(panel)
    await prepareThings(getThermostats(panel).flatMap(({ operations }) => operations)) // also of devices without scenes
    const controlled = findControlled(panel)
    const outcome: A | typeof CatchError = await work().catch((failure: unknown) => {
      LogUtil.warn('TempControlService ', nameFailure(failure))
      return CatchError
    })
    const isDone = !unfinished.includes(outcome)
    const all = new Map([...(isDone ? before : []), ...controlled])
    return { outcome, isDone, released: getTemostatSmartScene(panel).then(() => switchOffReleased(panel, all)) }
  })

/**
 * A thermostat is stored in two places: its record on the panel, and the scenes that switch its devices in the cloud. The
 * change is remembered until both are up to date, as the phone may lose its network in between.
 */
export function changeRecordAndScenes<A>(
  panel: Thing,
  id: string,
  changed: Changed,
  work: (all: Changed) => Promise<A>,
): Promise<A | typeof CatchError> {
  const detail = toPending(panel, id, changed)
  return due.runAnsweringEarly('thermostat', id, detail, async (answer) => {
    const { outcome, isDone, released } = await changeInTurn(panel, detail, () => work(detail))
    answer(outcome)
    if (isDone) await released
    return isDone
  })
}

/** A change of the panel's list of thermostats: gets the old list and returns the new one. */
type ListChange = (fresh: readonly unknown[]) => readonly unknown[]
/** Whether the panel hasn't answered. It may have taken the change. */
const isSilent = (result: Result): boolean => isDeviceSilent(result) || result.error === WsErrors.ERROR_BLE.error
/**
 * Writes the panel's list; returns the failure if that hasn't worked. If the panel doesn't answer, the cloud is asked what the
 * panel has stored.
 */
async function sendRecords(panel: Thing, changeList: ListChange): Promise<Result | undefined> {
  let failure: Result = { error: 1 }
  const records = thermostatsOf(panel, (answer) => (failure = answer))
  if (await records.change(changeList)) return undefined
  if (!isSilent(failure)) return failure
  await readParams(panel, ['temp_control'])
  const now = toJS(records.getKnown())
  return isSame(changeList(now), now) ? undefined : failure
}
/** Writes the panel's list without telling the user about a failure. */
export const writeRecordsQuietly = async (panel: Thing, changeList: ListChange): Promise<boolean> =>
  netWorkStore.network.isNetConnected && !(await sendRecords(panel, changeList))
/** Writes the panel's list, and tells the user about a failure. */
export async function writeRecords(panel: Thing, changeList: ListChange): Promise<Code> {
  const failure = await sendRecords(panel, changeList)
  if (!failure) return Success
  tellFailure(panel, failure)
  return isSilent(failure) ? Silent : Refused
}

/** A change of a thermostat. */
interface Edit extends Partial<Changed> {
  /** Gets the panel's record and returns the new one; undefined if the part to be changed is gone. */
  change(fresh: Unread): Unread | undefined
  /** Returns a code if the change isn't possible. */
  refuse?(now: Thermostat, scenes: readonly ServerScene[]): Promise<Code | undefined>
}
/** Refuses a change if the thermostat's sensor has left the home. */
export const refuseWithoutSensor = async ({ trigger }: Thermostat): Promise<Code | undefined> =>
  (await findThings([trigger]))[0] ? undefined : NoSensor

/** Updates the scenes. `NotYet` if that fails: then it is tried again later. */
const updateScenesNow = async (panel: Thing, id: string, changed: Changed): Promise<Code> =>
  (await updateScenes(panel, id, changed)) ? Success : NotYet

/** Changes a thermostat: first the panel's record, then the scenes. */
export const editThermostat = (
  panel: Thing,
  id: string,
  { change, refuse, plans = [], ...rest }: Edit,
): Promise<Code> =>
  changeRecordAndScenes(panel, id, { plans, ...rest }, async (changed) => {
    const known = getThingTempControlItem(id, panel)
    const scenes = await readScenes(panel) // fails while the scenes can't be read: then "off" might not stop the heater
    const refusal = known && (await refuse?.(known, scenes))
    if (refusal) return refusal
    const isEnabled = known && !known.enable && change({ ...known })?.['enable']
    if (isEnabled && !changed.chosen && !canRestore(known, scenes)) return NoOperateDevcie
    let isThere = false
    const changeList: ListChange = (fresh) =>
      fresh.map((one) => {
        const next = isEntry(one, id) ? change(one) : undefined
        isThere ||= Boolean(next)
        return next ?? one
      })
    const answer = await writeRecords(panel, changeList)
    if (answer !== Success) return answer
    return isThere ? updateScenesNow(panel, id, changed) : Gone
  })

/** Deletes a thermostat with its scenes, which would go on heating. */
export const removeThermostat = (panel: Thing, id: string): Promise<Code> =>
  changeRecordAndScenes(panel, id, { plans: [], turnsOff: true }, async (changed) => {
    await readScenes(panel) // fails while the scenes can't be read, and so can't be deleted
    const answer = await writeRecords(panel, (fresh) => fresh.filter((one) => !isEntry(one, id)))
    return answer === Success ? updateScenesNow(panel, id, changed) : answer
  })

/**
 * Finishes interrupted changes: updates the scenes from the panel's present record. After ten minutes it asks the user
 * first. Returns how to stop.
 */
export function followThermostats(): () => void {
  const finishChange = async ({ id, detail }: Due<'thermostat'>) => {
    const panel = ThingsStore.findDeviceEntityById(detail.panel)
    if (!panel) return true // its scenes have gone with it
    await readParams(panel, ['temp_control'])
    const { isDone, released } = await changeInTurn(panel, detail, () => updateScenesNow(panel, id, detail))
    await released
    return isDone
  }
  return due.follow('thermostat', {
    canFinish: ({ detail }) => homeStore.currentHome.id === detail.home && ThingsStore.isKnownWhole,
    finish: finishChange,
    async late(entry) {
      const panel = ThingsStore.findDeviceEntityById(entry.detail.panel)
      if (!panel) return true
      const name = getName(getThingTempControlItem(entry.id, panel) ?? entry.detail)
      if (!(await askToFinish(name, I18n.t('THERMOSTAT_DUE')))) return false // it may go on heating, so the question comes again
      const isDone = await finishChange(entry)
      if (!isDone) toast('THERMOSTAT_DUE')
      return isDone
    },
  })
}
