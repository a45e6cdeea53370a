import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { type Scheme, useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import { HorizontalSize } from '../../core/look/measures'
import type { ScreenNavigation } from '../../core/module'
import type { CommandOptions } from '../command/commandThing'
import { isStateCurrent } from '../model/stateAge'
import type { Thing } from '../model/Thing'
import type { Picture } from '../templates/template'
import {
  CornerMarks,
  DeviceOfflineLabel,
  DeviceOnOffStatusText,
  QXDeviceIcon,
  type Dot,
  QXDeviceName,
  SilentMembers,
  StatusLine,
} from './parts'
import { neverReports, isLit } from './state'
import { Tile } from './Tile'
import { ToggleControl } from './ToggleControl'

/** The props that all cards and rows of things share. */
export interface ListItemProps extends CommandOptions {
  thing: Thing
  navigation: ScreenNavigation
  deviceIcon?: Picture
  /** Whether things of this type have a switch on their card. */
  toggleAble?: boolean
  /** The device never reports whether it is on. */
  isStateless?: boolean
  /** Replaces the switch. */
  control?: ReactNode
}

interface StatusProps {
  getStatusText?(): string
  /** Replaces the status; null shows none. */
  getCustomStatusComp?(scheme: Scheme): ReactNode
  getDot?(): Dot | false
}

interface CardFrameProps extends ListItemProps {
  /** Decides the background, and the colour of the name unless `isNameLit` is given. */
  online: boolean
  isNameLit?: boolean
  icon?: ReactNode
  /** Leaves out the small icons after the name: see `CornerMarks`. */
  hideCornerIcon?: boolean
  children?: ReactNode
}

/** The layout of every card: picture and control on top, the name below. */
const CardFrame = observer(function CardFrame(props: CardFrameProps) {
  const { thing, navigation, deviceIcon, online, isNameLit = online, icon, control } = props
  const { hideCornerIcon, children } = props
  const styles = cardStyles.use()
  return (
    <Tile {...{ thing, navigation, online }} lit={isLit(thing)} style={styles.card}>
      <View style={styles.top}>
        {icon ?? <QXDeviceIcon thing={thing} deviceIcon={deviceIcon} />}
        {control}
      </View>
      <View style={styles.texts}>
        <View style={styles.name}>
          <QXDeviceName thing={thing} online={isNameLit || neverReports(thing)} style={styles.nameText} />
          {!hideCornerIcon && <CornerMarks thing={thing} />}
        </View>
        {children}
        <SilentMembers thing={thing} />
      </View>
    </Tile>
  )
})

interface QXDeviceCardProps extends ListItemProps {
  /** Returns false while the switch of a `toggleAble` card is hidden for this thing. */
  showToggleIcon?(thing: Thing): boolean
  hideDeviceState?: boolean
  bottomDesComponent?(): ReactNode
}

/** The card of things that are on or off. */
export const QXDeviceCard = observer(function QXDeviceCard(props: QXDeviceCardProps) {
  const { thing, toggleAble, isStateless, showToggleIcon, hideDeviceState } = props
  const online = isStateCurrent(thing)
  const hasSwitch = toggleAble && !isStateless && (showToggleIcon?.(thing) ?? true)
  return (
    <CardFrame
      {...props}
      online={online}
      control={props.control ?? (hasSwitch && <ToggleControl {...props} thing={thing} />)}
    >
      {online ? (
        <>
          {!hideDeviceState && <DeviceOnOffStatusText thing={thing} />}
          {props.bottomDesComponent?.()}
        </>
      ) : (
        <DeviceOfflineLabel thing={thing} />
      )}
    </CardFrame>
  )
})

interface QXDeviceCard2Props extends ListItemProps {
  bottomDesComponent?(): ReactNode
  /** While offline the label takes the description's place. */
  renderOffLineComponent?: boolean
  customDeviceIcon?(): ReactNode
}

/** The card of things with readings, which `bottomDesComponent` renders below the name. */
export const QXDeviceCard2 = observer(function QXDeviceCard2(props: QXDeviceCard2Props) {
  const { thing, toggleAble, bottomDesComponent, renderOffLineComponent, customDeviceIcon } = props
  const isSilent = !isStateCurrent(thing)
  const online = thing.online && !isSilent
  return (
    <CardFrame
      {...props}
      online={online}
      isNameLit={!isSilent && (thing.online || thing.mdns)}
      icon={customDeviceIcon?.()}
      control={props.control ?? (toggleAble && <ToggleControl {...props} thing={thing} />)}
    >
      {!online && renderOffLineComponent ? <DeviceOfflineLabel thing={thing} /> : bottomDesComponent?.()}
    </CardFrame>
  )
})

interface StatusDeviceCardProps extends ListItemProps, StatusProps {
  getIconByProtocol?(thing: Thing): Picture
  hideCornerIcon?: boolean
}

/** The card of types that write their own status text. */
export const StatusDeviceCard = observer(function StatusDeviceCard(props: StatusDeviceCardProps) {
  const { thing, toggleAble, getIconByProtocol } = props
  const online = isStateCurrent(thing) && (thing.bleControl || thing.mdns || thing.online)
  return (
    <CardFrame
      {...props}
      online={online}
      deviceIcon={getIconByProtocol?.(thing) ?? props.deviceIcon}
      control={props.control ?? (toggleAble && <ToggleControl {...props} thing={thing} />)}
    >
      {online ? <OwnStatus {...props} /> : <DeviceOfflineLabel thing={thing} />}
    </CardFrame>
  )
})

/** The status that a type provides itself, as a text or a component. */
export const OwnStatus = observer(function OwnStatus(props: StatusProps) {
  const scheme = useQXColorScheme()
  if (props.getCustomStatusComp) return props.getCustomStatusComp(scheme)
  const text = props.getStatusText?.()
  if (!text) return null
  return <StatusLine text={text} dot={props.getDot?.()} />
})
export type { StatusProps }

const cardStyles = createStyles(() => ({
  card: {
    flex: 1,
    minHeight: HorizontalSize(236),
    justifyContent: 'space-between',
    padding: HorizontalSize(28),
    gap: HorizontalSize(24),
  },
  top: { flexDirection: 'row', justifyContent: 'space-between', alignItems: 'center', pointerEvents: 'box-none' },
  texts: { gap: HorizontalSize(2), minHeight: HorizontalSize(82), pointerEvents: 'none' },
  name: { flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(10) },
  nameText: { flex: 1 },
}))
