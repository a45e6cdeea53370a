import { calledLightRows } from './radio/settings'
import { opens } from '../../things/settings/rows'
import type { SettingItem } from '../../things/settings/SettingItem'

export default [
  {
    section: 'device',
    at: 310,
    label: 'LINE_SEQUENCE',
    when: (thing) => Boolean(thing.params['lineSequence']) && thing.belongToCurrentUser(),
    ...opens('LineSequenceScreen', { value: ({ params }) => params['lineSequence'] }),
  },
  ...calledLightRows,
] satisfies SettingItem[]
