import { observable, runInAction } from 'mobx'
import { OperatorUtils } from '../../connectivity/operator/OperatorUtils'
import { due } from '../../core/due/due'
import { commandThing } from '../command/commandThing'
import type { Thing } from '../model/Thing'
import { ThingsStore } from '../model/ThingsStore'
import type { Params } from '../templates/template'

// A robot under a thumb and a camera that turns go on until they hear "stop". That command may get lost, or the app may end
// before it: so it is remembered from the first step on, and goes out again until the device has taken it.

declare module '../../core/due/due' {
  interface DueKinds {
    stop: { params: Params }
  }
}

/** The last that each device was told under a finger. What is still due has to wait for it. */
const latest = observable.map<string, object>({}, { deep: false })

/** Sends a step, or `stop` itself; true when the device has taken it. */
export async function moveUntil(
  stop: Params,
  thing: Thing,
  params: Params,
  send: () => Promise<boolean> = () => commandThing(thing, params),
): Promise<boolean> {
  const { deviceid } = thing
  const own = {}
  runInAction(() => latest.set(deviceid, own))
  void due.remember('stop', deviceid, { params: stop })
  const isDone = await send()
  if (params !== stop || latest.get(deviceid) !== own) return isDone
  if (isDone) await due.forget('stop', deviceid)
  if (latest.get(deviceid) === own) runInAction(() => latest.delete(deviceid))
  return isDone
}

const pause = 1000
export const followStops = (): (() => void) =>
  due.follow('stop', {
    pause,
    canFinish: ({ id }) => !latest.has(id) && Boolean(ThingsStore.findDeviceEntityById(id)),
    async finish({ id, detail }) {
      const thing = ThingsStore.findDeviceEntityById(id)
      return thing !== undefined && (await OperatorUtils.handle(thing, detail.params)).error === 0
    },
  })
