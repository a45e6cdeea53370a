/*
 * Adds a row for the version of the panel's app to the settings, followed by the rows from
 * `ownSettingRows`.
 */
import { I18n } from '../../../core/texts/I18n'
import { shows } from '../../../things/settings/rows'
import type { SettingItem } from '../../../things/settings/SettingItem'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { ownSettingRows } from './ownSettings/rows'

export default [
  {
    section: 'info',
    at: 95,
    label: 'PANEL_APP_VERSION',
    // Requires a version in the params, as the label would otherwise read "V undefined".
    when: ({ protocol, params }) => Boolean(protocol.isMiravoPro && params['appVersion']),
    ...shows((thing) =>
      DeviceFunctionCreator.isSupportPannelRootSetting(thing) && thing.protocol.rooted
        ? I18n.t('unknow')
        : `V ${thing.params['appVersion']}`,
    ),
  },
  ...ownSettingRows,
] satisfies SettingItem[]
