import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { type Scheme, useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import { HorizontalSize, Size } from '../../core/look/measures'
import { QXText } from '../../ui/text/QXText'
import { DeviceHelper } from '../model/DeviceHelper'
import type { Thing } from '../model/Thing'
import { getListItemHeightStyle } from './metrics'
import { DeviceOfflineLabel, DeviceOnOffStatusText } from './parts'
import { QXDeviceInfoCard, type RowProps } from './rows'
import { ToggleControl } from './ToggleControl'
import type { ToggleOptions } from './toggleThing'

const mostInOneLine = 4
const pressGuard = 500

/** One switch for each channel, its name below it; more than four stand in lines of three. */
const ChannelButtons = observer(function ChannelButtons({ thing, ...options }: { thing: Thing } & ToggleOptions) {
  const styles = channelStyles.use()
  const { size } = thing.template.device
  const width = size > mostInOneLine ? '33.33%' : (`${100 / size}%` as const)
  return (
    <View style={styles.channels}>
      {Array.from({ length: size }, (_, outlet) => {
        const name = DeviceHelper.getDeviceChannelName(thing, outlet)
        return (
          <View key={outlet} style={[styles.channel, { width }]}>
            <ToggleControl
              thing={thing}
              outlet={outlet}
              name={`${thing.name}, ${name}`}
              guard={pressGuard}
              {...options}
            />
            <QXText numberOfLines={1} style={styles.name}>
              {name}
            </QXText>
          </View>
        )
      })}
    </View>
  )
})

const Offline = observer(({ thing }: { thing: Thing }) =>
  DeviceHelper.isOnline(thing) ? null : <DeviceOfflineLabel />,
)

interface ChannelRowProps extends RowProps {
  /** A line of the type's own under the name. */
  multipleStatus?(scheme: Scheme): ReactNode
}

/** Every channel can be switched right in the list. */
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
export const MultipleChannelStandaloneRowItem = MultipleChannelRowListComponent

const asSwitch = 1
/** A relay that may drive a motor or measure: only as a switch has it channels to press. */
export const MultipleCustomRowListItemComponent = observer(function MultipleCustomRowListItemComponent(
  props: RowProps,
) {
  const { thing } = props
  const isSwitch = thing.protocol['WORK_MODE'] === asSwitch
  return (
    <QXDeviceInfoCard
      {...props}
      heightStyle={getListItemHeightStyle({ thing, listType: isSwitch ? 'twoLine' : 'oneLine' })}
      below={isSwitch && <ChannelButtons thing={thing} />}
    >
      <Offline thing={thing} />
    </QXDeviceInfoCard>
  )
})

/** For types that are driven by the request queue. */
export const MultipleChannelSwitchRowItem = observer(function MultipleChannelSwitchRowItem(props: RowProps) {
  const { thing } = props
  return (
    <QXDeviceInfoCard
      {...props}
      heightStyle={getListItemHeightStyle({ thing })}
      below={<ChannelButtons thing={thing} byQueue />}
    >
      {DeviceHelper.isOnline(thing) ? <DeviceOnOffStatusText thing={thing} /> : <DeviceOfflineLabel />}
    </QXDeviceInfoCard>
  )
})

const channelStyles = createStyles((colors) => ({
  channels: { flexDirection: 'row', flexWrap: 'wrap', rowGap: HorizontalSize(24), pointerEvents: 'box-none' },
  channel: { alignItems: 'center', gap: HorizontalSize(12), paddingHorizontal: 4, pointerEvents: 'box-none' },
  name: { maxWidth: '100%', color: colors.descColor, fontSize: Size(24) },
}))
