import { observable, runInAction } from 'mobx'
import { I18n } from '../../../core/texts/I18n'
import type { CommandOptions } from '../../../things/command/commandThing'
import { toggleThing } from '../../../things/command/toggleThing'
import type { DetailBarEntry } from '../../../things/detail/DetailBarEntry'
import type { Thing } from '../../../things/model/Thing'
import { Power } from '../../../ui/icons'

/** Whose power waits for an answer: another command to the device is no business of this entry. */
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

/** The first entry of an appliance's bar. */
export const powerEntry = (thing: Thing, options?: CommandOptions): DetailBarEntry => ({
  source: Power,
  text: I18n.t('SWITCH_ON_POWER'),
  chosen: thing.protocol['isOn'](),
  busy: turning.has(thing.deviceid),
  onPress: () => void turn(thing, options),
})
