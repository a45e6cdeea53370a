import { observer } from 'mobx-react-lite'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { Figures } from '../../../ui/charts/Figures'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import type { Thing } from '../../../things/model/Thing'
import { Group } from '../../../ui/page/Group'
import { getChannelFigures } from './readings'
import { useLiveReports } from '../../../things/detail/useLiveReports'

/** The channel whose readings are shown. */
export interface ChannelProps {
  thing: Thing
  navigation: ScreenNavigation
  /** Absent for a motor, which uses all channels. */
  outlet?: number
  /** What the relay is used for, see `WorkMode`. Readings of a motor are those of all channels together. */
  workMode?: number
  /** Another part of the page asks for reports already. */
  notSendUiActive?: boolean
}

/** Current power, voltage and current of a relay's channel. */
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
