import { observer } from 'mobx-react-lite'
import type { ComponentType, ReactNode } from 'react'
import { type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native'
import { type Scheme, getThemeColor, useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import { createStyles } from '../../core/look/createStyles'
import { LogUtil } from '../../core/log/LogUtil'
import { HorizontalSize } from '../../core/look/measures'
import { radius } from '../../core/look/type'
import { I18n } from '../../core/texts/I18n'
import { Layers, Users, Wifi, WifiHigh, WifiLow, WifiOff } from '../../ui/icons'
import { QXText } from '../../ui/text/QXText'
import { writePower } from '../kits/appliance/writePower'
import { isStateCurrent } from '../model/stateAge'
import { describeSilentMembers } from '../model/reliesOn'
import type { Thing } from '../model/Thing'
import { getDeviceIcon } from '../templates/pictures'
import type { Picture } from '../templates/template'
import { describeOffline, neverReports, isAlarmed, isLit, canOperate, readOn } from './state'

export interface ThingProps {
  thing: Thing
}

/** The dot of a sensor: all is well, or the user should look at it. */
export type Dot = 'calm' | 'alarm'

/** The picture that the user has chosen for the device, or for its channel. */
const getIconType = ({ channelSplitItem, deviceIconType, tags }: Thing): string =>
  (channelSplitItem?.key ? deviceIconType : tags?.deviceIconType) || 'default'

/** The thing's picture, for rows of other lists. */
export const getThingPicture = (thing: Thing): Picture => getDeviceIcon(getIconType(thing), thing.icon)

/** Reads a detail of the device's picture, such as the light's colour; undefined if it can't be read. */
function readLook<T>(thing: Thing, read: ((thing: Thing) => T) | undefined): T | undefined {
  try {
    return read?.(thing)
  } catch (error) {
    LogUtil.warn('QXDeviceIcon ', thing.uiid, ' ', (error as Error).message)
    return undefined
  }
}

interface IconProps extends ThingProps {
  deviceIcon?: Picture
  /** The device of a channel that is shown as a thing of its own: its connection counts. */
  parentThing?: Thing
  size?: number
}

/** The device's picture: in lines while it is off, in colour while it is on, pale when it can't be reached. */
export const QXDeviceIcon = observer(function QXDeviceIcon({ thing, deviceIcon, parentThing, size = 88 }: IconProps) {
  const styles = partStyles.use()
  const online = canOperate(parentThing ?? thing)
  const Icon = getDeviceIcon(getIconType(thing), deviceIcon ?? thing.icon)
  const on = online && isLit(thing)
  return (
    <View aria-hidden style={styles.icon}>
      <Icon
        {...{ online, on }}
        isAlarm={on && isAlarmed(thing)}
        size={HorizontalSize(size)}
        light={on ? readLook(thing, thing.template.getLight) : undefined}
        closed={readLook(thing, thing.template.getClosed)}
      />
      {thing.template.device.matterSupport && (
        <View style={[styles.badge, !online && styles.paleBadge]}>
          <QXText role="small" style={styles.badgeText}>
            M
          </QXText>
        </View>
      )}
    </View>
  )
})

/** The thing's name, pale while the thing can't be operated. */
export const QXDeviceName = observer(function QXDeviceName({
  thing,
  name = thing.name,
  online = canOperate(thing),
  style,
}: ThingProps & {
  name?: string
  online?: boolean
  /** Changes nothing: accepted because the other parts of a card take it too. */
  isDetailPage?: boolean
  style?: StyleProp<TextStyle>
}) {
  const styles = partStyles.use()
  return (
    <QXText role="row" numberOfLines={2} style={[!online && styles.offline, style]}>
      {name}
    </QXText>
  )
})

/** A short line about the thing's state, in two lines at most. Sensors have a dot before it. */
export function StatusLine({ text, dot }: { text: string; dot?: Dot | false }) {
  const styles = partStyles.use()
  if (!text) return null
  return (
    <View style={styles.status}>
      {dot && <View style={[styles.dot, dot === 'alarm' && styles.alarmDot]} />}
      <QXText role="note" numberOfLines={2} style={styles.statusText}>
        {text}
      </QXText>
    </View>
  )
}

/** "Offline since 14:05", in place of a state that isn't current. */
export const DeviceOfflineLabel = observer(({ thing }: Partial<ThingProps>) => (
  <StatusLine text={thing ? describeOffline(thing) : I18n.t('OFFLINE')} />
))

/** Names the members of a group whose state isn't current: one may still be heating while the group shows "Off". */
export const SilentMembers = observer(({ thing }: ThingProps) => <StatusLine text={describeSilentMembers(thing)} />)

/** "On" or "Off", for things without a switch on their tile. */
export const DeviceOnOffStatusText = observer(function DeviceOnOffStatusText({ thing }: ThingProps) {
  const on = readOn(thing)
  if (on === undefined || thing.isLocalThing || thing.template.supportServerParams || neverReports(thing)) return null
  return <StatusLine text={writePower(thing.protocol)} />
})

/** Props of the line that a type renders under the thing's name. */
export interface BottomProps extends ThingProps {
  /** The line is on the page of the device's hub, not in the list of the home. */
  isDetailPage?: boolean
  /** Adds when a sensor or button was last triggered. */
  showOpsTime?: boolean
}
/** Makes a component that renders a type's status line, or “Offline” while the thing can't be reached. No page uses it. */
export const withSimpleOffLineIcon = (
  Line: ComponentType<BottomProps> | undefined,
  thing: Thing,
  isDetailPage = false,
  showOpsTime = false,
): ComponentType =>
  observer(() => {
    if (!isStateCurrent(thing)) return <DeviceOfflineLabel thing={thing} />
    return Line ? <Line thing={thing} isDetailPage={isDetailPage} showOpsTime={showOpsTime} /> : null
  })

interface StatusItemProps extends ThingProps {
  /** The status; "On" or "Off" without it. */
  customText?(): string
  customOther?(scheme: Scheme): ReactNode
  customWrapStyle?: StyleProp<ViewStyle>
}
/** A status line with an extra part behind it. */
export const DeviceStatusListItem = observer(function DeviceStatusListItem(props: StatusItemProps) {
  const { thing, customText, customOther, customWrapStyle } = props
  const scheme = useQXColorScheme()
  if (!isStateCurrent(thing) || (!thing.online && !thing.mdns)) return <DeviceOfflineLabel thing={thing} />
  return (
    <View style={[{ flexDirection: 'row', alignItems: 'center' }, customWrapStyle]}>
      <StatusLine text={customText?.() ?? writePower(thing.protocol)} />
      {customOther?.(scheme)}
    </View>
  )
})

interface SignalProps {
  /** The kinds of radio that the device uses, such as "wifi". They don't change the icon. */
  wave: readonly string[]
  /** The signal strength in dBm. */
  rssi: number
  onlineFlag: boolean
  mdnsSupport?: boolean
  /** Reachable on the local network. */
  mdnsFlag?: boolean
}
const signalIcons = { strong: Wifi, fair: WifiHigh, weak: WifiLow, none: WifiOff }
/** How strong a signal of so many dBm is. */
const getStrength = (rssi: number) => (rssi >= -60 ? 'strong' : rssi >= -75 ? 'fair' : 'weak')
/** A weaker signal than this, in dBm, is marked on the thing's card. */
const minSignal = -80

/** An icon for the signal strength of a device or network. */
export function DeviceSignalMark({ rssi, onlineFlag, mdnsSupport, mdnsFlag }: SignalProps) {
  const colors = getThemeColor(useQXColorScheme())
  const isReached = onlineFlag || Boolean(mdnsSupport && mdnsFlag)
  const Sign = signalIcons[isReached ? getStrength(rssi) : 'none']
  return <Sign size={HorizontalSize(32)} color={isReached ? colors.descColor : colors.offlineTextColor} />
}

/** An icon with a name for screen readers. Phones take the name only from a view. */
const NamedMark = ({ name, children }: { name: string; children: ReactNode }) => (
  <View accessible role="img" aria-label={name}>
    {children}
  </View>
)

/** Small icons that mark a group, a device shared by another user, or a weak signal. */
export const CornerMarks = observer(function CornerMarks({ thing }: ThingProps) {
  const colors = getThemeColor(useQXColorScheme())
  const mark = { size: HorizontalSize(32), color: colors.descColor }
  if (thing.groupThing)
    return (
      <NamedMark name={I18n.t('GROUP_MARK')}>
        <Layers {...mark} />
      </NamedMark>
    )
  const isShared = !thing.belongToCurrentUser() && !thing.belongToHomeShared()
  const { online, protocol, isLocalThing } = thing
  const isWeak = online && !isLocalThing && protocol?.rssi < minSignal
  if (!isShared && !isWeak) return null
  return (
    <View style={{ flexDirection: 'row', gap: 6 }}>
      {isShared && (
        <NamedMark name={I18n.t('SHARED_MARK')}>
          <Users {...mark} />
        </NamedMark>
      )}
      {isWeak && (
        <NamedMark name={I18n.t('WEAK_MARK')}>
          <WifiLow {...mark} />
        </NamedMark>
      )}
    </View>
  )
})

const partStyles = createStyles((colors) => ({
  icon: { pointerEvents: 'none' },
  badge: {
    position: 'absolute',
    bottom: 0,
    end: 0,
    width: HorizontalSize(30),
    height: HorizontalSize(30),
    borderRadius: radius.round,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.highLightTextColor,
  },
  paleBadge: { backgroundColor: colors.disableColor },
  badgeText: { color: colors.cardOnlineBackgroundColor },
  offline: { color: colors.offlineTextColor },
  status: { flexDirection: 'row', gap: HorizontalSize(10) },
  dot: {
    marginTop: HorizontalSize(13), // beside the middle of the first line
    width: HorizontalSize(12),
    height: HorizontalSize(12),
    borderRadius: radius.round,
    backgroundColor: colors.highLightTextColor,
  },
  alarmDot: { backgroundColor: colors.errorTextColor },
  statusText: { flexShrink: 1 },
}))
