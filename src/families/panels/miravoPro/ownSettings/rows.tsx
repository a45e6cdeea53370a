import { observer } from 'mobx-react-lite'
import { I18n } from '../../../../core/texts/I18n'
import { isOwners } from '../../../../things/settings/deviceRows'
import { opens } from '../../../../things/settings/rows'
import type { SettingItem, SettingRowProps } from '../../../../things/settings/SettingItem'
import { DeviceFunctionCreator } from '../../../../things/templates/DeviceFunctionCreator'
import { Row } from '../../../../ui/page/Row'
import { QXText } from '../../../../ui/text/QXText'

/** Opens the page that gives developers access to the panel. Once they have it, the row only says so. */
const DeveloperRow = observer(function DeveloperRow({ name, thing, navigation }: SettingRowProps) {
  if (!thing.protocol.rooted)
    return <Row name={name} onPress={() => navigation.push('MiravoDeveloperScreen', { thing })} />
  const state = <QXText role="value">{I18n.t('ADB_ENABLED')}</QXText> // never cut short
  return <Row name={name} danger control={state} description={I18n.t('ADB_ENABLED_SERV_TER')} />
})

export const ownSettingRows: readonly SettingItem[] = [
  {
    section: 'device',
    label: 'THERMOSTAT_TEMP_UNIT',
    when: (thing) => DeviceFunctionCreator.isSupportPanelUnit(thing) && !thing.groupThing,
    ...opens('PanelUnitScreen', {
      value({ protocol }) {
        const unit: unknown = protocol.getReported('panelUnit')
        return unit === undefined ? undefined : I18n.t(Number(unit) === 1 ? 'UNIT_FAHRENHEIT' : 'UNIT_CELSIUS')
      },
    }),
  },
  {
    section: 'device',
    label: 'PANEL_DEVELOPER',
    when: (thing) => DeviceFunctionCreator.isSupportPannelRootSetting(thing) && isOwners(thing),
    Row: DeveloperRow,
  },
]
