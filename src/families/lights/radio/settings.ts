/*
 * Defines settings rows for fade times and for removing countdowns. A row's `when` decides which
 * things get it, and its `toParams` asks the thing's protocol state for the params to send.
 */
import { I18n } from '../../../core/texts/I18n'
import { writeLength } from '../../../core/util/words'
import { stateOf } from '../../../things/protocol/stateOf'
import { confirms, picks } from '../../../things/settings/rows'
import type { SettingItem } from '../../../things/settings/SettingItem'
import { BLUETOOTH_LIGHT_QJ_PROTOCOL } from './protocols/BLUETOOTH_LIGHT166_QJ_PROTOCOL'
import { BLUETOOTH_LIGHT148_PROTOCOL, BLUETOOTH_LIGHT183_QJ_PROTOCOL } from './protocols/BLUETOOTH_LIGHT183_QJ_PROTOCOL'
import type { Thing } from '../../../things/model/Thing'

const seconds = [0, 1, 2, 3, 5, 10]
const getLamp = (thing: Thing) => stateOf(thing, BLUETOOTH_LIGHT183_QJ_PROTOCOL)
/**
 * A thing that has a state for the 148 protocol gets no fade rows, even if `getLamp` finds one for
 * it.
 */
const canFade = (thing: Thing): boolean => Boolean(getLamp(thing)) && !stateOf(thing, BLUETOOTH_LIGHT148_PROTOCOL)

/** The row that sets how long the lamp takes to fade in or out. */
const createFadeRow = (way: 'start' | 'close'): SettingItem => ({
  section: 'device',
  label: way === 'start' ? 'SLOW_START' : 'SLOW_CLOSE',
  when: canFade,
  ...picks({
    // Zero is a real choice here: it has no length to write, so it gets the name "Right away".
    choices: () => seconds.map((count) => ({ id: count, name: count ? writeLength(count) : I18n.t('SLOW_NONE') })),
    picked: (thing) => getLamp(thing)?.[way === 'start' ? 'slowStartTime' : 'slowCloseTime'],
    toParams: (count, thing) => getLamp(thing)!.getSlowParams(way, count),
  }),
})

export const listeningLightRows: readonly SettingItem[] = [
  createFadeRow('start'),
  createFadeRow('close'),
  {
    section: 'device',
    label: 'LAMP_REMOVE_DELAYS',
    when: ({ template }) => Boolean(template.settingTemplate.removeDelays),
    ...confirms({
      question: 'LAMP_REMOVE_DELAYS_QUESTION',
      verb: 'SHARE_REMOVE',
      // The `!` holds only while `removeDelays` is set just for lamps that use this protocol, as
      // type 164 does.
      toParams: (thing) => stateOf(thing, BLUETOOTH_LIGHT_QJ_PROTOCOL)!.clearDelays(),
      vibrates: true,
    }),
  },
]
