/*
 * Lists the settings rows of lights: the line sequence first, then the rows taken from
 * `radio/settings`.
 */
import { listeningLightRows } from './radio/settings'
import { opens } from '../../things/settings/rows'
import type { SettingItem } from '../../things/settings/SettingItem'

export default [
  {
    section: 'device',
    label: 'LINE_SEQUENCE',
    // Lamps without a `lineSequence` don't get this row.
    when: (thing) => Boolean(thing.params['lineSequence']),
    ...opens('LineSequenceScreen', { value: ({ params }) => params['lineSequence'] }),
  },
  ...listeningLightRows,
] satisfies SettingItem[]
