import { observer } from 'mobx-react-lite'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { Figures } from '../../../ui/charts/Figures'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import type { Thing } from '../../../things/model/Thing'
import { Group } from '../../../ui/page/Group'
import { getChannelFigures } from './readings'
import { useLiveReports } from '../../../things/detail/useLiveReports'

export interface ChannelProps {
  thing: Thing
  navigation: ScreenNavigation
  /** None for a motor, which takes all channels. */
  outlet?: number
  workMode?: number
  /** Somebody else on the page asks for reports already. */
  notSendUiActive?: boolean
}

/** What runs through a channel of a relay now. */
export const CurrentDataShowComponent = observer(function CurrentDataShowComponent(props: ChannelProps) {
  const { thing, navigation, outlet, notSendUiActive } = props
  useLiveReports(thing, navigation, !notSendUiActive)
  const title = outlet === undefined ? I18n.t('LIVE_READINGS') : DeviceHelper.getDeviceChannelName(thing, outlet)
  return (
    <Group title={title}>
      <Figures figures={getChannelFigures(props)} />
    </Group>
  )
})
