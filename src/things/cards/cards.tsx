import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { type Scheme, useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import { HorizontalSize } from '../../core/look/measures'
import type { ScreenNavigation } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import { QXTouchableOpacity } from '../../ui/touch/QXTouchableOpacity'
import { DeviceHelper } from '../model/DeviceHelper'
import type { Thing } from '../model/Thing'
import type { Picture } from '../templates/template'
import { openThing } from './openThing'
import { CornerMarks, DeviceOfflineLabel, DeviceOnOffStatusText, QXDeviceIcon, QXDeviceName, StatusLine } from './parts'
import { ToggleControl } from './ToggleControl'
import type { ToggleOptions } from './toggleThing'

export interface ListItemProps extends ToggleOptions {
  thing: Thing
  navigation: ScreenNavigation
  deviceIcon?: Picture
  /** Carries the switch. */
  toggleAble?: boolean
  /** The device never tells whether it is on. */
  isStateless?: boolean
}

interface StatusProps {
  getStatusText?(): string
  /** In place of the status; null shows none. */
  getCustomStatusComp?(scheme: Scheme): ReactNode
  needDot?(): boolean
  getDotStyle?(): { backgroundColor?: string }
}

interface CardFrameProps extends ListItemProps {
  /** What the background goes by, and the name unless it has its own rule. */
  online: boolean
  isNameLit?: boolean
  icon?: ReactNode
  control?: ReactNode
  guard?: number
  hideCornerIcon?: boolean
  children?: ReactNode
}

/** Two stand in a row. The card opens the thing; the switch on it stands above that touch. */
const CardFrame = observer(function CardFrame(props: CardFrameProps) {
  const { thing, navigation, deviceIcon, online, isNameLit = online, icon, control } = props
  const { guard = -1, hideCornerIcon, children } = props
  const styles = cardStyles.use()
  return (
    <View style={[styles.card, !online && styles.offline]}>
      <QXTouchableOpacity
        accessibilityLabel={`${thing.name}, ${I18n.t('OPEN_DETAILS')}`}
        timeOutInterval={guard}
        activeOpacity={0.6}
        style={styles.touch}
        onPress={() => openThing(navigation, thing)}
      />
      <View style={styles.top}>
        {icon ?? <QXDeviceIcon thing={thing} deviceIcon={deviceIcon} />}
        {control}
      </View>
      <View style={styles.texts}>
        <QXDeviceName thing={thing} online={isNameLit} />
        <View style={styles.bottom}>
          <View style={styles.status}>{children}</View>
          {!hideCornerIcon && <CornerMarks thing={thing} />}
        </View>
      </View>
    </View>
  )
})

interface QXDeviceCardProps extends ListItemProps {
  showToggleIcon?(thing: Thing): boolean
  /** Groups have no connection of their own to show. */
  showOffOrOnline?: boolean
  hideDeviceState?: boolean
  bottomDesComponent?(): ReactNode
}

/** The card of things that are on or off. */
export const QXDeviceCard = observer(function QXDeviceCard(props: QXDeviceCardProps) {
  const { thing, toggleAble, isStateless, showToggleIcon, showOffOrOnline = true, hideDeviceState } = props
  const online = DeviceHelper.isOnline(thing)
  const hasControl = toggleAble && !isStateless && (showToggleIcon?.(thing) ?? true)
  return (
    <CardFrame {...props} online={online} control={hasControl && <ToggleControl {...props} thing={thing} />}>
      {!hideDeviceState &&
        (online || !showOffOrOnline ? <DeviceOnOffStatusText thing={thing} /> : <DeviceOfflineLabel />)}
      {props.bottomDesComponent?.()}
    </CardFrame>
  )
})

interface QXDeviceCard2Props extends ListItemProps {
  bottomDesComponent?(): ReactNode
  /** While offline the label takes the description's place. */
  renderOffLineComponent?: boolean
  customDeviceIcon?(): ReactNode
}

/** The card of things with more to say than on or off. */
export const QXDeviceCard2 = observer(function QXDeviceCard2(props: QXDeviceCard2Props) {
  const { thing, toggleAble, bottomDesComponent, renderOffLineComponent, customDeviceIcon } = props
  return (
    <CardFrame
      {...props}
      online={thing.online}
      isNameLit={thing.online || thing.mdns}
      guard={1200}
      icon={customDeviceIcon?.()}
      control={toggleAble && <ToggleControl {...props} thing={thing} />}
    >
      {!thing.online && renderOffLineComponent ? <DeviceOfflineLabel /> : bottomDesComponent?.()}
    </CardFrame>
  )
})

interface StatusDeviceCardProps extends ListItemProps, StatusProps {
  getIconByProtocol?(thing: Thing): Picture
  hideCornerIcon?: boolean
}

/** The card of things whose type words its own status. */
export const StatusDeviceCard = observer(function StatusDeviceCard(props: StatusDeviceCardProps) {
  const { thing, toggleAble, getIconByProtocol } = props
  const online = thing.bleControl || thing.mdns || thing.online
  return (
    <CardFrame
      {...props}
      online={online}
      deviceIcon={getIconByProtocol?.(thing) ?? props.deviceIcon}
      control={toggleAble && <ToggleControl {...props} thing={thing} />}
    >
      {online ? <OwnStatus {...props} /> : <DeviceOfflineLabel />}
    </CardFrame>
  )
})

export const OwnStatus = observer(function OwnStatus(props: StatusProps) {
  const scheme = useQXColorScheme()
  if (props.getCustomStatusComp) return props.getCustomStatusComp(scheme)
  const text = props.getStatusText?.()
  if (!text) return null
  return <StatusLine text={text} dot={props.needDot?.() && (props.getDotStyle?.().backgroundColor ?? '#75d548')} />
})
export type { StatusProps }

const cardStyles = createStyles((colors) => ({
  card: {
    flex: 1,
    minHeight: HorizontalSize(252),
    justifyContent: 'space-between',
    padding: HorizontalSize(28),
    gap: HorizontalSize(20),
    borderRadius: HorizontalSize(36),
    backgroundColor: colors.cardOnlineBackgroundColor,
  },
  offline: { backgroundColor: colors.cardOfflineBackgroundColor },
  touch: { position: 'absolute', top: 0, bottom: 0, start: 0, end: 0, borderRadius: HorizontalSize(36) },
  top: { flexDirection: 'row', justifyContent: 'space-between', alignItems: 'flex-start', pointerEvents: 'box-none' },
  texts: { gap: HorizontalSize(6), pointerEvents: 'none' },
  bottom: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: HorizontalSize(12) },
  status: { flex: 1, minHeight: HorizontalSize(36), justifyContent: 'center' },
}))
