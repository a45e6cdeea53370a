/*
 * Asks the user for single settings of a thermostat: its sensor, its precision and its name. The
 * first two open a sheet and resolve to the chosen id, while the name has a page of its own and
 * comes back through a callback. Nothing is stored here; that is left to the callers.
 */
import type { ScreenNavigation } from '../../../../core/module'
import { I18n, writeNumber } from '../../../../core/texts/I18n'
import { writeReading } from '../../../../core/util/words'
import { getThingPicture } from '../../../../things/cards/parts'
import { describeSilence } from '../../../../things/model/stateAge'
import { wholeHome } from '../../../../things/model/wholeHome'
import { chooseInSheet } from '../../../../ui/lists/openSheet'
import { toast } from '../../../../ui/toasts/ToastUtil'
import { findTemperatureSensors } from '../../switchPanel/source'
import { describeSource } from './reading'
import { precisions } from './record'

// Dialogs for a new thermostat, and for changing it later.

const maxNameLength = 20

/** Asks for the sensor whose temperature the thermostat uses. */
export async function chooseSensor(picked = ''): Promise<string | undefined> {
  const sensors = findTemperatureSensors()
  // An empty result proves that there is no sensor only if the whole home is known. Otherwise the
  // user is told that the home is partly loaded.
  if (!sensors.length) {
    toast(wholeHome() ? 'THERMOSTAT_NO_SENSOR' : 'HOME_PARTLY_LOADED')
    return undefined
  }
  const choices = sensors.map((sensor) => {
    const [{ value, unit }] = describeSource(sensor, false)
    const silence = describeSilence(sensor)
    // A sensor that has gone silent shows that in place of its reading, as an old temperature
    // could pass for the present one.
    return {
      id: sensor.deviceid,
      name: sensor.name,
      icon: getThingPicture(sensor),
      ...(silence ? { description: silence } : { value: writeReading(value, unit) }),
    }
  })
  return chooseInSheet({ title: I18n.t('THERMOSTAT_SENSOR'), choices, picked })
}

/**
 * Leaves out the unit, which `choosePrecision` adds for its sheet.
 */
export const writePrecision = (precision: number): string => `± ${writeNumber(precision)}`
/** Asks how far the temperature may leave the target before the thermostat switches. */
export const choosePrecision = (picked = 0): Promise<number | undefined> =>
  chooseInSheet({
    title: I18n.t('CONTROL_TEMPERATURE_PRECISION'),
    note: I18n.t('CONTROL_TEMPERATURE_PRECISION_NOTE'),
    choices: precisions.map((precision) => ({ id: precision, name: `${writePrecision(precision)} ℃` })),
    picked,
  })

/** Opens the page for a name. It closes when `save` returns true. */
export const editName = (
  navigation: ScreenNavigation,
  name: string,
  save: (name: string) => Promise<boolean> | boolean,
): void =>
  navigation.push('EditNameScreen', {
    defaultValue: name,
    placeholder: I18n.t('NAME'),
    maxLength: maxNameLength,
    navOptions: {
      centerText: I18n.t('NAME'),
      async onRightComponentPress(entered: { value: string; navigation: ScreenNavigation }) {
        // `save` gets the name without outer spaces, so " Bath " arrives as "Bath", and one of
        // spaces only arrives empty. `await` takes a plain boolean as well as a promise. On false
        // the page stays open, so the user can correct the name.
        if (await save(entered.value.trim())) entered.navigation.goBack()
      },
    },
  })
