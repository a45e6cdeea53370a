import { I18n } from '../../core/texts/I18n'
import { Power } from '../../ui/icons'
import type { CommandOptions } from '../command/commandThing'
import { getAsked, toggleThing } from '../command/toggleThing'
import type { Thing } from '../model/Thing'
import type { DetailBarEntry } from './DetailBarEntry'

/** Props for a `DetailPage` or the middle of a ring that make its picture the device's switch. */
export function powerPicture(thing: Thing, options?: CommandOptions) {
  const isOn: boolean | undefined = thing.protocol.isOn?.()
  return {
    label: thing.name,
    isOn,
    busy: (getAsked(thing) ?? isOn) !== isOn,
    onPress: () => void toggleThing(thing, undefined, options),
  }
}

/** The bar's button that switches the device on or off. */
export function powerEntry(thing: Thing, options?: CommandOptions): DetailBarEntry {
  const { isOn, busy, onPress } = powerPicture(thing, options)
  return { source: Power, text: I18n.t('SWITCH_ON_POWER'), chosen: isOn, busy, onPress }
}
