import { due } from '../../../core/due/due'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import { homeStore } from '../../../things/model/HomeStore'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { stateOf } from '../../../things/protocol/stateOf'
import type { Params } from '../../../things/templates/template'
import { getThermostats, type Thermostat } from '../miravoPro/thermostat/record'
import { getTemostatSmartScene, scenesOf } from '../miravoPro/thermostat/scenePairs'
import { findLeft, findWatched } from '../miravoPro/thermostat/stop'
import { INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL } from '../switchPanel/protocol'
import { getRunning } from '../switchPanel/task'
import { endLate, type Left, outletOf } from './switchOff'

const toOn = (device: Thing, left: Left): Params => {
  if ('on' in left) return left.on
  const outlet = outletOf(device, left)
  return outlet === undefined ? { switch: 'on' } : { switches: [{ outlet, switch: 'on' }] }
}

/** Without its sensor a thermostat controls nothing. */
const hasSensor = ({ trigger }: Thermostat): boolean => Boolean(ThingsStore.findDeviceEntityById(trigger))

/** What thermostats have switched on there, and look after now. Fails when nobody can know. */
async function findWatchedOn(device: Thing): Promise<Params[]> {
  const { deviceid } = device
  const panels = ThingsStore.thingsList.filter(({ protocol }) => protocol.isMiravoPro)
  const concerned = panels.filter((panel) =>
    getThermostats(panel).some((one) => one.enable && one.operations.includes(deviceid)),
  )
  for (const panel of concerned) {
    await getTemostatSmartScene(panel)
    if (scenesOf(panel).hasFailed) throw new Error('nobody knows what heats')
  }
  const byWall = ThingsStore.thingsList.flatMap((thing) => {
    const task = getRunning(stateOf(thing, INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL))
    return task?.id === deviceid ? [toOn(device, { outlet: task.outlet ?? 0 })] : []
  })
  return [...concerned.flatMap((panel) => findWatched(panel, hasSensor).get(deviceid) ?? []), ...byWall]
}

/** Heaters that couldn't be reached go off once they can be, unless a thermostat has taken them over. Answers how to stop. */
export const followHeaters = (): (() => void) =>
  due.follow('heaterOff', {
    canFinish({ id, detail: { home } }) {
      if (homeStore.currentHome.id !== home || !ThingsStore.isWhole) return false
      const device = ThingsStore.findDeviceEntityById(id)
      return !device || DeviceHelper.isOnline(device)
    },
    async finish({ id, detail, at }) {
      const device = ThingsStore.findDeviceEntityById(id)
      if (!device) return true
      const watched = await findWatchedOn(device)
      const left = detail.left.flatMap((one): Left[] => {
        const rest = watched.reduce<Params | undefined>((on, now) => on && findLeft(on, now), toOn(device, one))
        return rest ? ['on' in one ? { on: rest } : one] : []
      })
      return endLate(device, left, at)
    },
  })
