import { observable, runInAction } from 'mobx'
import { I18n } from '../../core/texts/I18n'
import { Power } from '../../ui/icons'
import type { CommandOptions } from '../command/commandThing'
import { toggleThing } from '../command/toggleThing'
import type { Thing } from '../model/Thing'
import type { DetailBarEntry } from './DetailBarEntry'

/** Devices whose power waits for an answer; other commands don't count here. */
const turning = observable.set<string>()

async function turn(thing: Thing, options?: CommandOptions): Promise<void> {
  const { deviceid } = thing
  runInAction(() => turning.add(deviceid))
  try {
    await toggleThing(thing, undefined, options)
  } finally {
    runInAction(() => turning.delete(deviceid))
  }
}

/** For a `DetailPage` or the middle of a ring: what is drawn there is the device's switch. */
export const powerPicture = (thing: Thing, options?: CommandOptions) => ({
  label: thing.name,
  isOn: thing.protocol.isOn?.() as boolean | undefined,
  busy: turning.has(thing.deviceid),
  onPress: () => void turn(thing, options),
})

/** Turns a device over from its bar. */
export function powerEntry(thing: Thing, options?: CommandOptions): DetailBarEntry {
  const { isOn, busy, onPress } = powerPicture(thing, options)
  return { source: Power, text: I18n.t('SWITCH_ON_POWER'), chosen: isOn, busy, onPress }
}
