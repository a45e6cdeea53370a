import { due } from '../../../core/due/due'
import { I18n } from '../../../core/texts/I18n'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import { homeStore } from '../../../things/model/HomeStore'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { stateOf } from '../../../things/protocol/stateOf'
import type { Params } from '../../../things/templates/template'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { findControlled, withoutSwitches } from '../miravoPro/thermostat/controlled'
import { getThermostats } from '../miravoPro/thermostat/record'
import { getTemostatSmartScene, scenesOf } from '../miravoPro/thermostat/scenePairs'
import { INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL } from '../switchPanel/protocol'
import { getRunningTask } from '../switchPanel/task'
import {
  appStart,
  type HeaterOff,
  isDue,
  isHeaterOn,
  outletOf,
  type StillOn,
  switchOff,
  turnHeaterOff,
} from './switchOff'

/** The command that would turn on the heater's channels in `left`; used to compare them with channels under control. */
const toOnParams = (device: Thing, left: StillOn): Params => {
  if ('on' in left) return left.on
  const outlet = outletOf(device, left)
  return outlet === undefined ? { switch: 'on' } : { switches: [{ outlet, switch: 'on' }] }
}

/**
 * The channels of a heater that thermostats control now, as params that switch them on. Throws while the scenes of a
 * panel can't be read.
 */
async function findControlledOf(heater: Thing): Promise<Params[]> {
  const { deviceid } = heater
  const panels = ThingsStore.thingsList.filter(
    (thing) =>
      thing.protocol.isMiravoPro &&
      getThermostats(thing).some((one) => one.enable && one.operations.includes(deviceid)),
  )
  for (const panel of panels) {
    await getTemostatSmartScene(panel)
    if (scenesOf(panel).hasFailed) throw new Error('the scenes of a panel are unknown')
  }
  const byWallSwitch = ThingsStore.thingsList.flatMap((thing) => {
    const task = getRunningTask(stateOf(thing, INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL))
    return task?.id === deviceid ? [toOnParams(heater, { outlet: task.outlet ?? 0 })] : []
  })
  return [...panels.flatMap((panel) => findControlled(panel, true).get(deviceid) ?? []), ...byWallSwitch]
}

/**
 * The channels that still have to be turned off; undefined if the heater is off, has left the home, or is controlled again.
 */
async function findStillOn({ heater, left }: HeaterOff): Promise<{ device: Thing; left: StillOn } | undefined> {
  const device = ThingsStore.findDeviceEntityById(heater)
  if (!device || !isHeaterOn(device, left)) return undefined
  const controlled = await findControlledOf(device)
  const on = controlled.reduce<Params | undefined>(
    (rest, now) => rest && withoutSwitches(rest, now),
    toOnParams(device, left),
  )
  return on && { device, left: 'on' in left ? { on } : left }
}

const askToTurnOff = ({ name }: Thing): Promise<boolean> =>
  DialogUtil.askWarnDialog({
    title: I18n.t('HEATER_STILL_ON', { name }),
    desc: I18n.t('HEATER_STILL_ON_DESC'),
    cancelText: I18n.t('HEATER_LEAVE_ON'),
    confirmText: I18n.t('HEATER_TURN_OFF'),
  })

/** Turns a heater off, unless a thermostat of any panel controls it. True if it needn't be turned off any more. */
export async function turnOffReleased(detail: HeaterOff): Promise<boolean> {
  const found = await findStillOn(detail)
  return !found || turnHeaterOff(found.device, found.left)
}
async function askAndTurnOff(detail: HeaterOff): Promise<boolean> {
  const found = await findStillOn(detail)
  if (found && (await askToTurnOff(found.device))) await switchOff(detail.heater, found.left)
  return true // if it can't be turned off now, `switchOff` has remembered it anew
}

/**
 * Turns off heaters that couldn't be reached before. It asks the user first after ten minutes, and after a new start of the
 * app, as somebody may have used the heater meanwhile. Returns how to stop.
 */
export const followHeaters = (): (() => void) =>
  due.follow('heaterOff', {
    canFinish({ detail }) {
      if (homeStore.currentHome.id !== detail.home || !ThingsStore.isKnownWhole || !isDue(detail)) return false
      const device = ThingsStore.findDeviceEntityById(detail.heater)
      return !device || DeviceHelper.isOnline(device)
    },
    finish: ({ detail }) => (detail.appStart === appStart ? turnOffReleased : askAndTurnOff)(detail),
    late: ({ detail }) => askAndTurnOff(detail),
  })
