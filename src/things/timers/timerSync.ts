import { WsJudge } from '../../connectivity/operator/cloudRoad'
import { NETWORK_DISABLE } from '../../connectivity/operator/shareErrors'
import { netWorkStore } from '../../core/session/NetWorkStore'
import { toList } from '../../core/util/outside'
import { toast } from '../../ui/toasts/ToastUtil'
import { changeRecord } from '../changes/changeRecord'
import { readItem } from '../changes/readItem'
import type { Thing } from '../model/Thing'
import type { Params } from '../templates/template'
import type { TimerLists } from './TimerData'
import { writeTimers, type Written } from './writeTimers'

// Other phones write the same lists: each change begins with a new reading, and is looked after for some seconds.

const firstWait = 2_000
const longestWait = 5 * 60_000
/** Timers that have run out are cleared away when nobody has changed anything for so long. */
const quietTime = 180_000

const asked = new Set<string>()
const planned = new Map<string, ReturnType<typeof setTimeout>>()
function plan(key: string, wait: number, work: () => unknown): void {
  clearTimeout(planned.get(key))
  planned.set(key, setTimeout(work, wait))
}

const ofWork = ['workMode', 'lock', 'locks']
/** Another phone may have turned it to other work: timers are weighed by that. Nearby the device itself is the quicker one. */
function followWork({ protocol, mdns }: Thing, params: Params): void {
  const told = Object.entries(params).filter(([key]) => ofWork.includes(key))
  if (told.length && protocol?.work && !mdns) protocol.updateParams(Object.fromEntries(told), 'updateFromServer')
}

/** Takes the device's own record from the cloud. */
async function readRecord(thing: Thing): Promise<TimerLists> {
  if (!netWorkStore.network.isNetConnected) throw NETWORK_DISABLE
  const { deviceid, timerData } = thing
  asked.delete(deviceid)
  const { params, tags } = await readItem(thing, 'params.timers', 'tags.disable_timers')
  followWork(thing, params)
  timerData.read(thing, toList(params.timers), toList(tags.disable_timers))
  return { enabled: timerData.enableTimerList, disabled: timerData.disableTimerList }
}

/**
 * Changes the timers as they stand at this moment, whoever has set them. Nothing is written when `next` answers nothing.
 * With `more` the device gets its list in any case, and both in one command.
 */
export async function change(
  thing: Thing,
  next: (now: TimerLists) => TimerLists | undefined,
  more?: Params,
): Promise<Written> {
  const { error, reply } = await changeRecord<TimerLists, Written>({
    key: `timers of ${thing.deviceid}`,
    read: () => readRecord(thing),
    change: next,
    write: (lists) => writeTimers(thing, lists, more),
  })
  if (!thing.timerData.isSettled()) readLater(thing)
  return { ...reply, error }
}

/** Reads the record when its turn comes, puts right what has to be, and goes on until that has worked. */
export async function readAgain(thing: Thing, wait = firstWait): Promise<void> {
  const { timerData, deviceid } = thing
  if (!timerData.isCurrent() || asked.has(deviceid)) return
  asked.add(deviceid)
  const { error } = await change(thing, (now) => (timerData.misplaced.length ? now : undefined))
  if (error || !timerData.isSettled()) readLater(thing, wait)
}
export function readLater(thing: Thing, wait = firstWait): void {
  plan(thing.deviceid, wait, () => readAgain(thing, Math.min(2 * wait, longestWait)))
}

export async function rewrite(thing: Thing, next: (now: TimerLists) => TimerLists): Promise<boolean> {
  const { error } = await change(thing, next)
  if (error) toast('OPERATE_FAIL')
  return !error
}

/**
 * After a fresh load: timers that have run out leave the device, but never while people are changing something. Whoever
 * changes the device's timers before clears them away too.
 */
export function tidyTimers(things: readonly Thing[]): void {
  for (const thing of things) {
    const { timerData, deviceid } = thing
    const tidy = () =>
      timerData.isCurrent() &&
      WsJudge(thing) &&
      change(thing, (now) => {
        const runOut = timerData.findRunOut()
        timerData.misplaced = [...timerData.misplaced, ...runOut]
        return runOut.length ? now : undefined
      })
    if (timerData.findRunOut().length) plan(`tidy ${deviceid}`, quietTime * (1 + Math.random()), tidy)
  }
}
