import { observable, runInAction } from 'mobx'
import { OperatorUtils } from '../../connectivity/operator/OperatorUtils'
import { due } from '../../core/due/due'
import { commandThing } from '../command/commandThing'
import type { Thing } from '../model/Thing'
import { ThingsStore } from '../model/ThingsStore'
import type { Params } from '../templates/template'

// Robots and cameras that are steered keep moving until they get "stop". That command may get lost, or the app may end before
// it is sent: so it is stored with the first step, and sent again until the device has accepted it.

declare module '../../core/due/due' {
  interface DueKinds {
    stop: { params: Params }
  }
}

/** The newest command to each moving device. A stored "stop" isn't repeated while there is one. */
const latest = observable.map<string, object>({}, { deep: false })

/**
 * Sends a command that moves a device, or `stop` itself, and makes sure that the device gets `stop` in the end. True when the
 * device has accepted the command.
 */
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

/** In ms. The time between two attempts to stop a device. */
const pause = 1000
/** Repeats stored "stop" commands until the devices have accepted them. Returns a function that ends this. */
export const followStops = (): (() => void) =>
  due.follow('stop', {
    pause,
    canFinish: ({ id }) => !latest.has(id) && Boolean(ThingsStore.findDeviceEntityById(id)),
    async finish({ id, detail }) {
      const thing = ThingsStore.findDeviceEntityById(id)
      return thing !== undefined && (await OperatorUtils.handle(thing, detail.params)).error === 0
    },
  })
