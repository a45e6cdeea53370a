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
import { DialogUtil } from '../../../../ui/dialogs/DialogUtil'
import { toast } from '../../../../ui/toasts/ToastUtil'
import { findControlled, findControlledBy, switchOffReleased } from './controlled'
import { canRestore } from './ownPairs'
import { getName, getThermostats, getThingTempControlItem, isEntry, type Thermostat, thermostatsOf } from './record'
import { findThings, getTemostatSmartScene, prepareThings, readScenes, scenesOf, type ServerScene } from './scenePairs'
import { type Changed, settle } from './settle'

/** How a change of a thermostat has ended. */
export const SceneUpdateResponseCode = {
  Success: 'success',
  Failed: 'failed',
  CatchError: 'error',
  /** The cloud doesn't let the panel see its devices. */
  RelationFaild: 'relation',
  /** What it switches has left the home. */
  NoOperateDevcie: 'noDevice',
  /** The sensor by which it goes has left the home. */
  NoSensor: 'noSensor',
  /** The panel has said no, which was told already. */
  Refused: 'refused',
  /** It has said nothing, which was told, too. It may have heard. */
  Silent: 'silent',
  /** The panel has taken it, and its scenes follow later. */
  NotYet: 'notYet',
  /** Another phone has deleted it. */
  Gone: 'gone',
  /** Another phone has added the last one that the panel has room for. */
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

const told: readonly Code[] = [Refused, Silent]

const words: Partial<Record<Code, TextKey>> = {
  [NoOperateDevcie]: 'SET_OPERATE_FIRST',
  [NoSensor]: 'THERMOSTAT_SENSOR_GONE',
  [NotYet]: 'THERMOSTAT_DUE',
  [Gone]: 'THERMOSTAT_GONE',
  [Full]: 'THERMOSTAT_NO_ROOM',
}
/** Tells the user all but a success. True when the panel keeps the change. */
export function tellEnd(code: Code): boolean {
  if (code !== Success && !told.includes(code)) toast(words[code] ?? 'operat_fail_retry')
  return code === Success || code === NotYet
}
/** Shows that it takes a moment; true when it is done and the page has waited for it. */
export const wait = (changing: Promise<Code>): Promise<boolean> => awaitChange(changing.then(tellEnd))

declare module '../../../../core/due/due' {
  interface DueKinds {
    /** A change of a thermostat, by its id: its scenes may not agree with its record yet. */
    thermostat: Changed & {
      home: string
      panel: string
      /** As the thermostat was called before: it may have been deleted. */
      name: string
      /** What it controlled before: device and params that switch it on. */
      controlled: readonly (readonly [string, Params])[]
    }
  }
}
type Pending = DueKinds['thermostat']

/** The change to remember, together with an earlier one that hasn't reached the cloud yet. */
function describe(panel: Thing, id: string, { plans, chosen }: Changed): Pending {
  const before = due.find('thermostat', id)?.detail
  return {
    home: homeStore.currentHome.id,
    panel: panel.deviceid,
    name: getThingTempControlItem(id, panel)?.name ?? before?.name ?? '',
    plans: [...new Set([...(before?.plans ?? []), ...plans])],
    controlled: [...new Map([...(before?.controlled ?? []), ...findControlledBy(panel, id)])],
    chosen: chosen ?? before?.chosen,
  }
}

/** After these, record and scenes may not agree. */
const unsure: readonly unknown[] = [Failed, CatchError, Silent, NotYet]

/**
 * One change after another, each from what is there by then. `released` ends when pages know the scenes, and what isn't
 * controlled any more is off.
 */
const oneByOne = <A>(panel: Thing, { controlled: before }: Pending, work: () => Promise<A>) =>
  inTurn(`thermostats of ${panel.deviceid}`, async () => {
    if (!scenesOf(panel).list) await getTemostatSmartScene(panel)
    await prepareThings(getThermostats(panel).flatMap(({ operations }) => operations)) // also of devices without scenes
    const controlled = findControlled(panel)
    const end: A | typeof CatchError = await work().catch((failure: unknown) => {
      LogUtil.warn('TempControlService ', nameFailure(failure))
      return CatchError
    })
    const isDone = !unsure.includes(end)
    const all = new Map([...(isDone ? before : []), ...controlled])
    return { end, isDone, released: getTemostatSmartScene(panel).then(() => switchOffReleased(panel, all)) }
  })

/**
 * A thermostat is in two places: its record is on the panel, the scenes that switch are in the cloud. Makes a change of it,
 * and remembers it until both agree: the network or the app may go in between.
 */
export function inBoth<A>(
  panel: Thing,
  id: string,
  changed: Changed,
  work: (all: Changed) => Promise<A>,
): Promise<A | typeof CatchError> {
  const detail = describe(panel, id, changed)
  return due.runAnsweringEarly('thermostat', id, detail, async (answer) => {
    const { end, isDone, released } = await oneByOne(panel, detail, () => work(detail))
    answer(end)
    if (isDone) await released
    return isDone
  })
}

type Wish = (fresh: readonly unknown[]) => readonly unknown[]
/** In ms. A panel that is silent for so long won't answer the next time either. */
const patience = 4000
/** The connection has gone meanwhile. */
const lost = WsErrors.ERROR_BLE.error
/** Writes the panel's list; undefined when that has worked. After silence the cloud tells what the panel keeps. */
async function sendRecords(panel: Thing, wish: Wish, tries: number): Promise<Result | undefined> {
  let refusal: Result | undefined
  const records = thermostatsOf(panel, (answer) => (refusal = answer))
  for (let left = tries; left > 0; left--) {
    const asked = Date.now()
    if (await records.change(wish)) return undefined
    if (Date.now() - asked < patience) continue
    await readParams(panel, ['temp_control'])
    const now = toJS(records.known())
    if (isSame(wish(now), now)) return undefined
    break
  }
  return refusal ?? { error: 1 }
}
/** The same without telling the user a failure. */
export const writeRecordsQuietly = async (panel: Thing, wish: Wish, tries = 1): Promise<boolean> =>
  netWorkStore.network.isNetConnected && !(await sendRecords(panel, wish, tries))
/** The same, and tells the user a failure. */
export async function writeRecords(panel: Thing, wish: Wish, tries = 1): Promise<Code> {
  const refusal = await sendRecords(panel, wish, tries)
  if (!refusal) return Success
  tellFailure(panel, refusal)
  return isDeviceSilent(refusal) || refusal.error === lost ? Silent : Refused
}

interface Edit extends Partial<Changed> {
  /** Of the record as the panel has it; undefined when what it was about is gone. */
  change(fresh: Unread): Unread | undefined
  /** Returns a code if the change isn't possible. */
  refuse?(now: Thermostat, scenes: readonly ServerScene[]): Promise<Code | undefined>
  /** How often the panel is told. */
  tries?: number
}
export const refuseWithoutSensor = async ({ trigger }: Thermostat): Promise<Code | undefined> =>
  (await findThings([trigger]))[0] ? undefined : NoSensor

/** The scenes follow the record. What the cloud refuses is done later. */
const settleNow = async (panel: Thing, id: string, changed: Changed): Promise<Code> =>
  (await settle(panel, id, changed)) ? Success : NotYet

/** Writes the panel's record, which its scenes follow. */
export const editThermostat = (
  panel: Thing,
  id: string,
  { change, refuse, tries, plans = [], chosen }: Edit,
): Promise<Code> =>
  inBoth(panel, id, { plans, chosen }, async (changed) => {
    const known = getThingTempControlItem(id, panel)
    const scenes = await readScenes(panel) // fails while it isn't known whether "off" would be true
    const refusal = known && (await refuse?.(known, scenes))
    if (refusal) return refusal
    const isEnabled = known && !known.enable && change({ ...known })?.['enable']
    if (isEnabled && !changed.chosen && !canRestore(known, scenes)) return NoOperateDevcie
    let isThere = false
    const wish: Wish = (fresh) =>
      fresh.map((one) => {
        const next = isEntry(one, id) ? change(one) : undefined
        isThere ||= Boolean(next)
        return next ?? one
      })
    const answer = await writeRecords(panel, wish, tries)
    if (answer !== Success) return answer
    return isThere ? settleNow(panel, id, changed) : Gone
  })

/** Takes the record away, and its scenes with it: they would heat with nothing to stop them. */
export const removeThermostat = (panel: Thing, id: string): Promise<Code> =>
  inBoth(panel, id, { plans: [] }, async (changed) => {
    await readScenes(panel) // fails while they couldn't be deleted
    const answer = await writeRecords(panel, (fresh) => fresh.filter((one) => !isEntry(one, id)))
    return answer === Success ? settleNow(panel, id, changed) : answer
  })

function askToFinish({ id, detail }: Due<'thermostat'>, panel: Thing): Promise<boolean> {
  const name = getName(getThingTempControlItem(id, panel) ?? detail)
  return DialogUtil.askWarnDialog({
    title: I18n.t('THERMOSTAT_FINISH', { name }),
    desc: I18n.t('THERMOSTAT_DUE'),
    cancelText: I18n.t('CANCEL'),
    confirmText: I18n.t('RETRY'),
  })
}

/** Finishes changes that were cut off, from what the panel keeps by then; later it asks first. Returns how to stop. */
export function followThermostats(): () => void {
  const finish = async ({ id, detail }: Due<'thermostat'>) => {
    const panel = ThingsStore.findDeviceEntityById(detail.panel)
    if (!panel) return true // its scenes have gone with it
    await readParams(panel, ['temp_control'])
    const { isDone, released } = await oneByOne(panel, detail, () => settleNow(panel, id, detail))
    await released
    return isDone
  }
  return due.follow('thermostat', {
    canFinish: ({ detail }) => homeStore.currentHome.id === detail.home && ThingsStore.isKnownWhole,
    finish,
    async late(entry) {
      const panel = ThingsStore.findDeviceEntityById(entry.detail.panel)
      return !panel || !(await askToFinish(entry, panel)) || finish(entry)
    },
  })
}
