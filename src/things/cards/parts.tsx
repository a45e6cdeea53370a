import { observer } from 'mobx-react-lite'
import type { ComponentType, ReactNode } from 'react'
import { type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { getThemeColor, type Scheme, useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import { HorizontalSize, Size } from '../../core/look/measures'
import { I18n } from '../../core/texts/I18n'
import { CloudOff, Layers, Users, Wifi, WifiOff } from '../../ui/icons'
import { QXText } from '../../ui/text/QXText'
import { DeviceHelper } from '../model/DeviceHelper'
import type { Thing } from '../model/Thing'
import { getDeviceIcon } from '../templates/pictures'
import type { Picture } from '../templates/template'

export interface ThingProps {
  thing: Thing
}

const onColor = '#75d548'
const offColor = '#999999'

const getIconType = ({ channelSplitItem, deviceIconType, tags }: Thing): string =>
  (channelSplitItem?.key ? deviceIconType : tags?.deviceIconType) || 'default'

/** For rows of other lists: the picture alone. */
export const getThingPicture = (thing: Thing): Picture => getDeviceIcon(getIconType(thing), thing.template.icon)

const isOn = ({ protocol }: Thing): boolean => {
  try {
    return Boolean(protocol['isOn']?.())
  } catch {
    return false
  }
}

interface IconProps extends ThingProps {
  deviceIcon?: Picture
  /** Whose connection counts, for a channel that is shown by itself. */
  parentThing?: Thing
  size?: number
}

/** The device's picture; it glows with the device and pales when nobody reaches it. */
export const QXDeviceIcon = observer(function QXDeviceIcon({ thing, deviceIcon, parentThing, size = 88 }: IconProps) {
  const styles = partStyles.use()
  const online = DeviceHelper.isOnline(parentThing ?? thing)
  const Icon = getDeviceIcon(getIconType(thing), deviceIcon ?? thing.template.icon)
  return (
    <View aria-hidden>
      <Icon size={HorizontalSize(size)} online={online} on={online && isOn(thing)} />
      {thing.template.device.matterSupport && (
        <View style={[styles.badge, !online && styles.paleBadge]}>
          <QXText style={styles.badgeText}>M</QXText>
        </View>
      )}
    </View>
  )
})

export const QXDeviceName = observer(function QXDeviceName({
  thing,
  name = thing.name,
  online = DeviceHelper.isOnline(thing),
  style,
}: ThingProps & { name?: string; online?: boolean; isDetailPage?: boolean; style?: StyleProp<TextStyle> }) {
  const styles = partStyles.use()
  return (
    <QXText numberOfLines={1} style={[styles.name, !online && styles.offlineName, style]}>
      {name}
    </QXText>
  )
})

/** A short line about the thing's state, with a dot before it when that says more. */
export function StatusLine({ text, dot }: { text: string; dot?: string | false }) {
  const styles = partStyles.use()
  return (
    <View style={styles.status}>
      {dot && <View style={[styles.dot, { backgroundColor: dot }]} />}
      <QXText numberOfLines={1} style={styles.statusText}>
        {text}
      </QXText>
    </View>
  )
}

export const DeviceOfflineLabel = () => {
  const styles = partStyles.use()
  return (
    <View style={styles.status}>
      <CloudOff size={HorizontalSize(28)} color={styles.statusText.color as string} />
      <QXText numberOfLines={1} style={styles.statusText}>
        {I18n.t('OFFLINE')}
      </QXText>
    </View>
  )
}

/** Some devices hear commands but never tell how they stand. */
const hasNoState = ({ isLocalThing, template, protocol }: Thing): boolean =>
  isLocalThing ||
  Boolean(template.supportServerParams) ||
  String(template.device.wave) === 'bleRemote' ||
  Boolean(protocol['advertising']) ||
  !protocol['isOn']

export const DeviceOnOffStatusText = observer(function DeviceOnOffStatusText({ thing }: ThingProps) {
  if (hasNoState(thing)) return null
  return <StatusLine text={I18n.t(isOn(thing) ? 'ON' : 'OFF')} dot={isOn(thing) ? onColor : offColor} />
})

export interface BottomProps extends ThingProps {
  isDetailPage?: boolean
  showOpsTime?: boolean
}
/** Shows the line while the thing can be reached, else that it can't. */
export const withSimpleOffLineIcon = (
  Line: ComponentType<BottomProps> | undefined,
  thing: Thing,
  isDetailPage = false,
  showOpsTime = false,
): ComponentType =>
  observer(() => {
    if (!DeviceHelper.isOnline(thing)) return <DeviceOfflineLabel />
    return Line ? <Line thing={thing} isDetailPage={isDetailPage} showOpsTime={showOpsTime} /> : null
  })

interface StatusItemProps extends ThingProps {
  customText?(): string
  howDotHighlight?(): boolean
  customOther?(scheme: Scheme): ReactNode
  customWrapStyle?: StyleProp<ViewStyle>
}
/** A status with a dot and something of the type's own behind it. */
export const DeviceStatusListItem = observer(function DeviceStatusListItem(props: StatusItemProps) {
  const { thing, customText, howDotHighlight, customOther, customWrapStyle } = props
  const scheme = useQXColorScheme()
  if (!thing.online && !thing.mdns) return <DeviceOfflineLabel />
  const isLit = howDotHighlight ? howDotHighlight() : isOn(thing)
  return (
    <View style={[{ flexDirection: 'row', alignItems: 'center' }, customWrapStyle]}>
      <StatusLine text={customText?.() ?? I18n.t(isOn(thing) ? 'ON' : 'OFF')} dot={isLit ? onColor : offColor} />
      {customOther?.(scheme)}
    </View>
  )
})

interface SignalProps {
  wave: readonly string[]
  rssi: number
  onlineFlag: boolean
  mdnsSupport?: boolean
  /** Reachable on the local network. */
  mdnsFlag?: boolean
}
/** From which strength (dBm) on the icon has how much of its colour. */
const steps = [
  [-60, 1],
  [-75, 0.7],
] as const

/** How a device, or a network, is connected. */
export function DeviceSignalMark({ rssi, onlineFlag, mdnsSupport, mdnsFlag }: SignalProps) {
  const colors = getThemeColor(useQXColorScheme())
  const size = HorizontalSize(28)
  const isReached = onlineFlag || Boolean(mdnsSupport && mdnsFlag)
  if (!isReached) return <WifiOff size={size} color={colors.offlineTextColor} />
  const opacity = steps.find(([from]) => rssi >= from)?.[1] ?? 0.45
  const color = mdnsSupport && mdnsFlag ? colors.highLightTextColor : colors.descColor
  return <Wifi size={size} color={color} opacity={opacity} />
}

/** For a group that it is one; for a device whose it is and how it is connected. */
export const CornerMarks = observer(function CornerMarks({ thing }: ThingProps) {
  const colors = getThemeColor(useQXColorScheme())
  const mark = { size: HorizontalSize(28), color: colors.descColor }
  if (thing.groupThing) return <Layers {...mark} aria-label={I18n.t('GROUP_MARK')} />
  const isShared = !thing.belongToCurrentUser() && !thing.belongToHomeShared()
  return (
    <View style={{ flexDirection: 'row', gap: 6 }}>
      {isShared && <Users {...mark} aria-label={I18n.t('SHARED_MARK')} />}
      {!thing.isLocalThing && (
        <DeviceSignalMark
          wave={thing.template.device.wave}
          rssi={thing.protocol.rssi}
          onlineFlag={thing.online}
          mdnsSupport={thing.template.device.mdnsSupport}
          mdnsFlag={thing.mdns}
        />
      )}
    </View>
  )
})

export const partStyles = createStyles((colors) => ({
  badge: {
    position: 'absolute',
    bottom: 0,
    end: 0,
    width: HorizontalSize(28),
    height: HorizontalSize(28),
    borderRadius: HorizontalSize(14),
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.highLightTextColor,
  },
  paleBadge: { backgroundColor: colors.disableColor },
  badgeText: { color: colors.cardOnlineBackgroundColor, fontSize: Size(18), fontWeight: '700' },
  name: { color: colors.textColor, fontSize: Size(32), fontWeight: '500' },
  offlineName: { color: colors.offlineTextColor },
  status: { flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(10), minHeight: HorizontalSize(36) },
  dot: { width: HorizontalSize(12), height: HorizontalSize(12), borderRadius: HorizontalSize(6) },
  statusText: { flexShrink: 1, color: colors.descColor, fontSize: Size(26) },
}))
