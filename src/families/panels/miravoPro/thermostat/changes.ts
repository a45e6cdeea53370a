import { toJS } from 'mobx'
import { nameFailure } from '../../../../core/errors/nameFailure'
import { LogUtil } from '../../../../core/log/LogUtil'
import { I18n, type TextKey } from '../../../../core/texts/I18n'
import { awaitChange } from '../../../../things/changes/awaitChange'
import { inTurn } from '../../../../things/changes/changeRecord'
import { isSame, mergeEdits } from '../../../../things/changes/mergeEdits'
import { readParams } from '../../../../things/changes/ofThing'
import type { Thing } from '../../../../things/model/Thing'
import { ThingsStore } from '../../../../things/model/ThingsStore'
import type { SceneEntity } from '../../../../things/scenes/SceneEntity'
import { ToastUtil } from '../../../../ui/toasts/ToastUtil'
import { canRestore, restorePairs } from './ownPairs'
import { getOperated, getThermostats, getThingTempControlItem, type Thermostat, thermostatsOf } from './record'
import {
  type Association,
  findThings,
  getAssociation,
  getCurrentServeSceneListById,
  getTemostatSmartScene,
  isActive,
  readScenes,
  scenesOf,
  type ServerScene,
  serveSceneToSceneInstance,
  updateTempServeScene,
} from './scenePairs'
import { findWatched, stopUnwatched } from './stop'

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
  /** Somebody else has deleted it. */
  Gone: 'gone',
  /** Somebody else has added the last one that the panel has room for. */
  Full: 'full',
} as const
export type Code = (typeof SceneUpdateResponseCode)[keyof typeof SceneUpdateResponseCode]
export const { Success, Failed, CatchError, RelationFaild, NoOperateDevcie, NoSensor, Gone, Full } =
  SceneUpdateResponseCode

const words: Partial<Record<Code, TextKey>> = {
  [NoOperateDevcie]: 'SET_OPERATE_FIRST',
  [NoSensor]: 'THERMOSTAT_SENSOR_GONE',
  [Gone]: 'THERMOSTAT_GONE',
  [Full]: 'THERMOSTAT_NO_ROOM',
}
/** True for a success; all else is told. */
export function tellEnd(code: Code): boolean {
  if (code !== Success) ToastUtil.showToast(I18n.t(words[code] ?? 'operat_fail_retry'))
  return code === Success
}
/** Shows that it takes a moment; true when it is done and the page has waited for it. */
export const wait = (changing: Promise<Code>): Promise<boolean> => awaitChange(changing.then(tellEnd))

/**
 * A thermostat is in two places: its record is on the panel, the scenes that switch are in the cloud. One change after
 * another, each from what is there by then; afterwards all pages know the scenes, and what nobody looks after any more
 * goes off.
 */
export const oneByOne = <A>(panel: Thing, work: () => Promise<A>): Promise<A | typeof CatchError> =>
  inTurn(`thermostats of ${panel.deviceid}`, async () => {
    if (!scenesOf(panel).list) await getTemostatSmartScene(panel)
    await findThings(getThermostats(panel).flatMap(getOperated)) // what switches them may stand in no scene any more
    const watched = findWatched(panel)
    try {
      return await work()
    } catch (failure) {
      LogUtil.warn('TempControlService ', nameFailure(failure))
      return CatchError
    } finally {
      void getTemostatSmartScene(panel).then(() => stopUnwatched(panel, watched))
    }
  })

type Wish = (fresh: readonly Thermostat[]) => readonly Thermostat[]
/** Who says nothing for so long won't answer the next time either. */
const patience = 4000
/** Panels may need to be told more than once. One that is silent may have heard: the cloud is asked what it keeps now. */
export async function writeRecords(panel: Thing, wish: Wish, tries = 1): Promise<boolean> {
  const records = thermostatsOf(panel)
  for (let left = tries; left > 0; left--) {
    const asked = Date.now()
    if (await records.change(wish)) return true
    if (Date.now() - asked < patience) continue
    await readParams(panel, ['temp_control'])
    const now = toJS(records.known())
    return isSame(wish(now), now)
  }
  return false
}

interface Edit {
  /** Of the record; nothing when what it was about is gone. */
  change(fresh: Thermostat): Thermostat | undefined
  /** Which scenes follow, and how; without it all that the thermostat has, as they are. */
  follow?(scene: SceneEntity, own: Association): unknown
  concerns?(own: Association): boolean
  /** The scenes get another condition, which needs the sensor. */
  measures?: boolean
  /** It says what is switched. */
  chooses?: boolean
}

const everything = () => true
/** For taking back what was only half done. */
const tries = 3
/** The panel first, then the scenes. When those don't follow, the record becomes what it was. */
export const editThermostat = (
  panel: Thing,
  id: string,
  { change, follow, concerns = everything, measures, chooses }: Edit,
): Promise<Code> =>
  oneByOne(panel, async () => {
    const known = getThingTempControlItem(id, panel)
    if (measures && known && !ThingsStore.findDeviceEntityById(known.trigger)) return NoSensor
    // who can't see them must not say that they are off
    const own = getCurrentServeSceneListById(id, await readScenes(panel))
    const mayRestore = chooses || !known || canRestore(known, own)
    if (!mayRestore && !known.enable && change(known)?.enable) return NoOperateDevcie
    let before: Thermostat | undefined
    let now: Thermostat | undefined
    const wish: Wish = (fresh) =>
      fresh.map((one) => {
        if (one?.id !== id) return one
        before ??= one // also asked of what a silent panel has taken
        return (now = change(one)) ?? one
      })
    if (!(await writeRecords(panel, wish))) return Failed
    if (!before || !now) return Gone
    const [old, next] = [before, now]
    const save = async () => {
      // one that is off needs no scenes, but they alone keep what was chosen
      const needsPairs = next.enable || chooses
      const isRestored = needsPairs && mayRestore && (await restorePairs(panel, next, own))
      const scenes = isRestored ? getCurrentServeSceneListById(id, await readScenes(panel)) : own
      const isConcerned = (scene: ServerScene) => isRestored || concerns(getAssociation(scene) as Association)
      const changed = serveSceneToSceneInstance(scenes.filter(isConcerned))
      for (const scene of changed) {
        const association = scene.associatedDevice!.params as Association
        if (concerns(association)) await follow?.(scene, association)
        scene.validity = isActive(next, association.triggerType)
      }
      return updateTempServeScene(panel, changed)
    }
    const isDone = await save().catch((failure: unknown) => {
      LogUtil.warn('TempControlService ', 'scenes ', nameFailure(failure))
      return false
    })
    if (isDone) return Success
    await writeRecords(
      panel,
      (fresh) => fresh.map((one) => (one?.id === id ? (mergeEdits(next, old, one) as Thermostat) : one)),
      tries,
    )
    return Failed
  })
