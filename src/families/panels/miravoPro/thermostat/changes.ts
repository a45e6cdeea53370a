import { toJS } from 'mobx'
import { WsErrors } from '../../../../connectivity/socket/wsErrors'
import { due, type DueKinds } from '../../../../core/due/due'
import { nameFailure } from '../../../../core/errors/nameFailure'
import { LogUtil } from '../../../../core/log/LogUtil'
import type { Result } from '../../../../core/result'
import { netWorkStore } from '../../../../core/session/NetWorkStore'
import type { TextKey } from '../../../../core/texts/I18n'
import { awaitChange } from '../../../../things/changes/awaitChange'
import { inTurn } from '../../../../things/changes/changeRecord'
import { isSame, mergeEdits } from '../../../../things/changes/mergeEdits'
import { readParams } from '../../../../things/changes/ofThing'
import { isDeviceSilent, tellFailure } from '../../../../things/command/tellFailure'
import { homeStore } from '../../../../things/model/HomeStore'
import type { Thing } from '../../../../things/model/Thing'
import type { Unread } from '../../../../things/protocol/PROTOCOL'
import type { SceneEntity } from '../../../../things/scenes/SceneEntity'
import type { Params } from '../../../../things/templates/template'
import { toast } from '../../../../ui/toasts/ToastUtil'
import { canRestore, restorePairs } from './ownPairs'
import type { OperationValue } from './operated'
import { getThermostats, getThingTempControlItem, isEntry, readThermostat, thermostatsOf } from './record'
import {
  type Association,
  findThings,
  getAssociation,
  getCurrentServeSceneListById,
  getTemostatSmartScene,
  isActive,
  prepareThings,
  readScenes,
  scenesOf,
  type ServerScene,
  serveSceneToSceneInstance,
  updateTempServeScene,
} from './scenePairs'
import { findWatched, findWatchedBy, stopUnwatched } from './stop'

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
  /** Somebody else has deleted it. */
  Gone: 'gone',
  /** Somebody else has added the last one that the panel has room for. */
  Full: 'full',
} as const
export type Code = (typeof SceneUpdateResponseCode)[keyof typeof SceneUpdateResponseCode]
export const { Success, Failed, CatchError, RelationFaild, NoOperateDevcie, NoSensor, Refused, Silent, Gone, Full } =
  SceneUpdateResponseCode

/** Nobody knows how far it has got. */
const doubtful: readonly unknown[] = [Failed, CatchError, Silent]
const told: readonly Code[] = [Refused, Silent]

const words: Partial<Record<Code, TextKey>> = {
  [NoOperateDevcie]: 'SET_OPERATE_FIRST',
  [NoSensor]: 'THERMOSTAT_SENSOR_GONE',
  [Gone]: 'THERMOSTAT_GONE',
  [Full]: 'THERMOSTAT_NO_ROOM',
}
/** True for a success; all else is told. */
export function tellEnd(code: Code): boolean {
  if (code !== Success && !told.includes(code)) toast(words[code] ?? 'operat_fail_retry')
  return code === Success
}
/** Shows that it takes a moment; true when it is done and the page has waited for it. */
export const wait = (changing: Promise<Code>): Promise<boolean> => awaitChange(changing.then(tellEnd))

declare module '../../../../core/due/due' {
  interface DueKinds {
    /** Record and scenes of a thermostat, by its id, may not agree. */
    thermostat: {
      home: string
      panel: string
      /** Plans that were to come, change or go. */
      plans: readonly string[]
      /** What it looked after: device and params that switch it on. */
      watched: readonly (readonly [string, Params])[]
      /** What it was to switch from then on. */
      chosen?: Chosen | undefined
    }
  }
}
export interface Chosen {
  operations: readonly string[]
  operationValue: readonly OperationValue[] | null
}
interface About {
  id: string
  planId?: string
  chosen?: Chosen
}

function writeDown(panel: Thing, { id, planId, chosen }: About): DueKinds['thermostat'] {
  const before = due.find('thermostat', id)?.detail
  return {
    home: homeStore.currentHome.id,
    panel: panel.deviceid,
    plans: [...new Set([...(before?.plans ?? []), ...(planId ? [planId] : [])])],
    watched: [...new Map([...(before?.watched ?? []), ...findWatchedBy(panel, id)])],
    chosen: chosen ?? before?.chosen,
  }
}

/**
 * A thermostat is in two places: its record is on the panel, the scenes that switch are in the cloud. One change after
 * another, each from what is there by then; afterwards all pages know the scenes, and what nobody looks after any more
 * goes off. `afterwards` ends with that.
 */
async function change<A>(panel: Thing, work: () => Promise<A>) {
  if (!scenesOf(panel).list) await getTemostatSmartScene(panel)
  await prepareThings(getThermostats(panel).flatMap(({ operations }) => operations)) // what switches them may stand in no scene any more
  const watched = findWatched(panel)
  const end: A | typeof CatchError = await work().catch((failure: unknown) => {
    LogUtil.warn('TempControlService ', nameFailure(failure))
    return CatchError
  })
  return { end, afterwards: getTemostatSmartScene(panel).then(() => stopUnwatched(panel, watched)) }
}
export const oneByOne = <A>(panel: Thing, work: () => Promise<A>) =>
  inTurn(`thermostats of ${panel.deviceid}`, () => change(panel, work))

/** The same, remembered until both places agree: the network or the app may go in the middle. */
export function inBoth<A>(panel: Thing, about: About, work: () => Promise<A>): Promise<A | typeof CatchError> {
  const isBehind = due.findLeft('thermostat', about.id) !== undefined // this change alone doesn't make up for that one
  return due.begin('thermostat', about.id, writeDown(panel, about), async (answer) => {
    const { end, afterwards } = await oneByOne(panel, work)
    answer(end)
    if (isBehind || doubtful.includes(end)) return false // the page says so at once
    await afterwards
    return true
  })
}

type Wish = (fresh: readonly unknown[]) => readonly unknown[]
/** Who says nothing for so long won't answer the next time either. */
const patience = 4000
/** The connection has gone meanwhile. */
const lost = WsErrors.ERROR_BLE.error
/** Panels may need to be told more than once. One that is silent may have heard: the cloud is asked what it keeps now. */
async function tellPanel(panel: Thing, wish: Wish, tries: number): Promise<Result | undefined> {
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
/** For taking back what was only half done. Without a network it waits for the next one. */
export const writeRecords = async (panel: Thing, wish: Wish, tries = 1): Promise<boolean> =>
  netWorkStore.network.isNetConnected && !(await tellPanel(panel, wish, tries))
/** The same for what somebody waits for: says who has refused, and why. */
export async function askPanel(panel: Thing, wish: Wish, tries = 1): Promise<Code> {
  const refusal = await tellPanel(panel, wish, tries)
  if (!refusal) return Success
  tellFailure(panel, refusal)
  return isDeviceSilent(refusal) || refusal.error === lost ? Silent : Refused
}

interface Edit {
  /** Of the record as the panel has it; nothing when what it was about is gone. */
  change(fresh: Unread): Unread | undefined
  /** Which scenes follow, and how; without it all that the thermostat has, as they are. */
  follow?(scene: SceneEntity, own: Association): unknown
  concerns?(own: Association): boolean
  /** The scenes get another condition, which needs the sensor. */
  measures?: boolean
  /** It says what is switched. */
  chooses?: Chosen
  planId?: string
}

const everything = () => true
/** For taking back what was only half done. */
const tries = 3
/** The panel first, then the scenes. When those don't follow, the record becomes what it was. */
export const editThermostat = (
  panel: Thing,
  id: string,
  { change, follow, concerns = everything, measures, chooses: chosen, planId }: Edit,
): Promise<Code> =>
  inBoth(panel, { id, planId, chosen }, async () => {
    const known = getThingTempControlItem(id, panel)
    if (measures && known && !(await findThings([known.trigger]))[0]) return NoSensor
    // who can't see them must not say that they are off
    const own = getCurrentServeSceneListById(id, await readScenes(panel))
    const mayRestore = Boolean(chosen) || !known || canRestore(known, own)
    if (!mayRestore && !known.enable && change({ ...known })?.['enable']) return NoOperateDevcie
    let before: Unread | undefined
    let now: Unread | undefined
    const wish: Wish = (fresh) =>
      fresh.map((one) => {
        if (!isEntry(one, id)) return one
        before ??= one // also asked of what a silent panel has taken
        return (now = change(one)) ?? one
      })
    const answer = await askPanel(panel, wish)
    if (answer !== Success) return answer
    const next = readThermostat(now)
    if (!before || !now || !next) return Gone
    const [old, changed] = [before, now]
    const save = async () => {
      // one that is off needs no scenes, but they alone keep what was chosen
      const needsPairs = next.enable || chosen
      const isRestored = needsPairs && mayRestore && (await restorePairs(panel, next, own))
      const scenes = isRestored ? getCurrentServeSceneListById(id, await readScenes(panel)) : own
      const isConcerned = (scene: ServerScene) => isRestored || concerns(getAssociation(scene) as Association)
      const following = serveSceneToSceneInstance(scenes.filter(isConcerned))
      for (const scene of following) {
        const association = scene.associatedDevice!.params as Association
        if (concerns(association)) await follow?.(scene, association)
        scene.validity = isActive(next, association.triggerType)
      }
      return updateTempServeScene(panel, following)
    }
    const isDone = await save().catch((failure: unknown) => {
      LogUtil.warn('TempControlService ', 'scenes ', nameFailure(failure))
      return false
    })
    if (isDone) return Success
    await writeRecords(
      panel,
      (fresh) => fresh.map((one) => (isEntry(one, id) ? mergeEdits(changed, old, one) : one)),
      tries,
    )
    return Failed
  })
