import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { type Scheme, useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import type { CommandOptions } from '../command/commandThing'
import { DeviceHelper } from '../model/DeviceHelper'
import type { Thing } from '../model/Thing'
import { ChannelButton } from './ChannelButton'
import { getListItemHeightStyle } from './metrics'
import { DeviceOfflineLabel } from './parts'
import { PartGrid } from './PartGrid'
import { QXDeviceInfoCard, type RowProps } from './rows'

const ChannelButtons = observer(function ChannelButtons({ thing, ...options }: { thing: Thing } & CommandOptions) {
  return (
    <PartGrid>
      {DeviceHelper.getOutlets(thing).map((outlet) => (
        <ChannelButton key={outlet} thing={thing} outlet={outlet} {...options} />
      ))}
    </PartGrid>
  )
})

/** "Offline", if the thing can't be reached. */
const Offline = observer(({ thing }: { thing: Thing }) =>
  DeviceHelper.isOnline(thing) ? null : <DeviceOfflineLabel thing={thing} />,
)

interface ChannelRowProps extends RowProps {
  /** An extra line under the name. */
  multipleStatus?(scheme: Scheme): ReactNode
}

/** A row with a button for each channel. */
export const MultipleChannelRowListComponent = observer(function MultipleChannelRowListComponent(
  props: ChannelRowProps,
) {
  const scheme = useQXColorScheme()
  const { thing, multipleStatus } = props
  return (
    <QXDeviceInfoCard
      {...props}
      heightStyle={getListItemHeightStyle({ thing })}
      below={<ChannelButtons thing={thing} />}
    >
      {multipleStatus?.(scheme)}
      <Offline thing={thing} />
    </QXDeviceInfoCard>
  )
})
/** Another name for `MultipleChannelRowListComponent`. */
export const MultipleChannelStandaloneRowItem = MultipleChannelRowListComponent

/** A row with a button for each channel, for types whose commands go through the request queue. */
export const MultipleChannelSwitchRowItem = observer(function MultipleChannelSwitchRowItem(props: RowProps) {
  const { thing } = props
  return (
    <QXDeviceInfoCard
      {...props}
      heightStyle={getListItemHeightStyle({ thing })}
      below={<ChannelButtons thing={thing} byQueue />}
    >
      <Offline thing={thing} />
    </QXDeviceInfoCard>
  )
})
