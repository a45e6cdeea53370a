import { toJS } from 'mobx'
import { WsErrors } from '../../../connectivity/socket/wsErrors'
import { due } from '../../../core/due/due'
import { getSlot } from '../../../core/registry'
import { isSame } from '../../changes/mergeEdits'
import { readParams } from '../../changes/ofThing'
import { tellFailure } from '../../command/tellFailure'
import { DeviceHelper } from '../../model/DeviceHelper'
import type { Thing } from '../../model/Thing'
import { ThingsStore } from '../../model/ThingsStore'
import { toCurrent } from '../../model/useCurrentThing'
import type { Ending } from '../../scenes/agreeOnScenes'
import type { ChangeAction } from '../../scenes/deviceActions'
import { acceptsLate } from '../../settings/acceptsLate'
import type { Params } from '../../templates/template'
import { type Keeper, keepers, switchChannels } from './keepers'

// Before a device gets other work, or a lock, whatever was made for the old one goes: scenes, groups, timers. When the device
// then refuses, or the app ends in between, all of it has to come back.

interface Turn {
  /** How the device worked before. */
  was: Params
  /** What was made for that, by keeper. */
  kept: Record<string, unknown>
}
declare module '../../../core/module' {
  interface Slots {
    /** Before a device becomes something else: what would go on switching it, and a way to end that. */
    otherWork: (thing: Thing) => Promise<Ending | undefined>
    /** Before some channels exclude each other: brings what switches them into line. False when something of it is left. */
    otherLocks: (thing: Thing, change: ChangeAction) => Promise<boolean>
    /** For both: brings back what was taken out when the device doesn't change after all. */
    keepers: Keeper
  }
}
declare module '../../../core/due/due' {
  interface DueKinds {
    turnOver: Turn
  }
}

const getKeepers = (): readonly Keeper[] => [...keepers, ...getSlot('keepers')]

/** Asks the cloud, as far as it answers. */
async function readWork(thing: Thing): Promise<Params> {
  await readParams(thing, ['workMode', 'lock', 'locks'])
  const { work, lockObject: { lock, locks = null } = {} } = toCurrent(thing).protocol
  return { work, lock, locks: toJS(locks) }
}
async function keep(thing: Thing, change: ChangeAction): Promise<Turn> {
  const kept: Turn['kept'] = {}
  for (const { name, read } of getKeepers()) kept[name] = await read(thing, change)
  return { was: await readWork(thing), kept }
}

/** Puts back what was taken out, unless the device works in another way by now. True when nothing is left to do. */
export async function settle(thing: Thing, { was, kept }: Turn): Promise<boolean> {
  if (!isSame(await readWork(thing), was)) return true
  let isWhole = true
  for (const { name, putBack } of getKeepers())
    if (name in kept && !(await putBack(toCurrent(thing), kept[name]))) isWhole = false
  return isWhole
}
const week = 7 * 24 * 3600_000
export const followTurns = (): (() => void) =>
  due.follow('turnOver', {
    longest: week,
    canFinish({ id }) {
      const thing = ThingsStore.findDeviceEntityById(id)
      return thing !== undefined && DeviceHelper.isOnline(thing)
    },
    finish: async ({ id, detail }) => settle(ThingsStore.findDeviceEntityById(id)!, detail),
  })

/** Switches channels off and waits for the answer, which also tells whether the device listens at all. */
export function turnOff(thing: Thing, outlets: readonly number[]): Promise<boolean> {
  return switchChannels(
    thing,
    outlets.map((outlet) => ({ outlet, switch: 'off' })),
  )
}

interface Steps {
  /** Takes the power and what was made for the old work; false when something of it is left. */
  end(): Promise<boolean>
  change: ChangeAction
  /** Sends the change itself. */
  send(onSilence: () => void): Promise<boolean>
  /** Observed. */
  hasChanged(): boolean
}
/** True when the device has changed; else all that goes with its old work is there again, or comes as soon as it can. */
export async function turnOver(thing: Thing, { end, change, send, hasChanged }: Steps): Promise<boolean> {
  const { deviceid } = thing
  const fail = (failure: { error?: number }) => void tellFailure(toCurrent(thing), { error: failure?.error ?? -1 })
  const older = due.findLeft('turnOver', deviceid)
  const turn = await (older ? settle(thing, older.detail) : Promise.resolve(true))
    .then((isSettled) => (isSettled ? keep(toCurrent(thing), change) : fail({})))
    .catch(fail)
  if (!turn) return false
  let isDone = false
  await due
    .during('turnOver', deviceid, turn, async () => {
      let isSilent = false
      const onSilence = () => {
        isSilent = true
        fail(WsErrors.ERROR_TIMOUT)
      }
      isDone = (await end()) && ((await send(onSilence)) || (isSilent && (await acceptsLate(hasChanged))))
      return isDone || settle(toCurrent(thing), turn)
    })
    .catch(() => undefined) // it stays due
  return isDone
}
