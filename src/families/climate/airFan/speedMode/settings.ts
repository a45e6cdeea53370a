import { I18n } from '../../../../core/texts/I18n'
import type { SettingItem } from '../../../../things/settings/SettingItem'
import { picks } from '../../../../things/settings/rows'

const choices = () =>
  [
    { id: 'on', name: I18n.t('ON') },
    { id: 'off', name: I18n.t('OFF') },
    { id: 'stay', name: I18n.t('FAN_LIGHT_STAY') },
  ] as const

/** The choice of what the fan or the light does when it gets power again. */
const powerOn = (key: 'fStartup' | 'lStartup') =>
  picks<string>({ choices, picked: ({ protocol }) => protocol.getReported(key), toParams: (id) => ({ [key]: id }) })

/** What light and fan do when they get power again; the fan light of 220 has one setting for each. */
export const speedModeRows: SettingItem[] = [
  {
    section: 'device',
    label: 'FAN_STARTUP',
    when: ({ uiid, groupThing }) => uiid === 220 && !groupThing,
    ...powerOn('fStartup'),
  },
  {
    section: 'device',
    label: 'LAMP_STARTUP',
    when: ({ uiid, groupThing }) => uiid === 220 && !groupThing,
    ...powerOn('lStartup'),
  },
]
