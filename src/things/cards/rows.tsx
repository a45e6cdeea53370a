import { observer } from 'mobx-react-lite'
import type { ComponentType, ReactNode } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import { ChevronRight } from '../../ui/icons'
import { getMirror } from '../../ui/touch/QXImage'
import { DeviceHelper } from '../model/DeviceHelper'
import { isStateCurrent } from '../model/stateAge'
import type { Thing } from '../model/Thing'
import { type ListItemProps, OwnStatus, type StatusProps } from './cards'
import { getListItemHeightStyle } from './metrics'
import {
  type BottomProps,
  CornerMarks,
  DeviceOfflineLabel,
  DeviceOnOffStatusText,
  QXDeviceIcon,
  QXDeviceName,
  SilentMembers,
  StatusLine,
} from './parts'
import { isLit } from './state'
import { Tile } from './Tile'
import { ToggleControl } from './ToggleControl'

export interface RowProps extends ListItemProps {
  /** True on a device's page, false in the list. */
  isDetailPage?: boolean
}

interface InfoCardProps extends RowProps {
  heightStyle: { height: number }
  hideCornerIcon?: boolean
  /** Controls for the thing's parts, which show their state themselves. They stand below, over the whole width. */
  below?: ReactNode
  children?: ReactNode
}

/** The layout of every row: picture, name, texts, marks and control. */
export const QXDeviceInfoCard = observer(function QXDeviceInfoCard(props: InfoCardProps) {
  const { thing, navigation, deviceIcon, isDetailPage, heightStyle, hideCornerIcon, control, below, children } = props
  const styles = rowStyles.use()
  return (
    <Tile
      {...{ thing, navigation }}
      lit={!below && isLit(thing)}
      style={[styles.row, !below && { minHeight: heightStyle.height }]}
    >
      <View style={styles.line}>
        <QXDeviceIcon thing={thing} deviceIcon={deviceIcon} />
        <View style={styles.texts}>
          <QXDeviceName thing={thing} />
          {children}
          <SilentMembers thing={thing} />
        </View>
        {!hideCornerIcon && (
          <View style={styles.mark}>
            <CornerMarks thing={thing} />
          </View>
        )}
        {control}
        {isDetailPage && (
          <View style={[styles.mark, getMirror(true)]}>
            <ChevronRight size={HorizontalSize(36)} color={styles.arrow.color as string} />
          </View>
        )}
      </View>
      {below}
    </Tile>
  )
})

/** Writes "On" or "Off" only if there is no switch that shows it. */
export const StateWord = observer(function StateWord({ thing, hasControl }: { thing: Thing; hasControl: boolean }) {
  if (hasControl ? DeviceHelper.isOnline(thing) : isStateCurrent(thing))
    return hasControl ? null : <DeviceOnOffStatusText thing={thing} />
  return <DeviceOfflineLabel thing={thing} />
})

/** The row of things that are on or off, with a switch if the type wants one. */
export const StandaloneRowListItemComponent = observer(function StandaloneRowListItemComponent(props: RowProps) {
  const { thing, toggleAble, isStateless } = props
  const control = props.control ?? (toggleAble && !isStateless && <ToggleControl {...props} thing={thing} />)
  return (
    <QXDeviceInfoCard {...props} heightStyle={getListItemHeightStyle({ thing, listType: 'oneLine' })} control={control}>
      <StateWord thing={thing} hasControl={Boolean(control)} />
    </QXDeviceInfoCard>
  )
})

interface SwitchRowProps extends RowProps, StatusProps {
  /** How high the row is: see `getListItemHeightStyle`. */
  listType?: { listType: string }
  hideCornerIcon?: boolean
  bottomDesComponent?(): ReactNode
}
/** The row of types that write their own status text. */
export const SwitchRowListItemComponent = observer(function SwitchRowListItemComponent(props: SwitchRowProps) {
  const { thing, toggleAble, listType, bottomDesComponent } = props
  return (
    <QXDeviceInfoCard
      {...props}
      heightStyle={getListItemHeightStyle({ thing, ...listType })}
      control={props.control ?? (toggleAble && <ToggleControl {...props} thing={thing} />)}
    >
      {isStateCurrent(thing) ? (
        <>
          <OwnStatus {...props} />
          {bottomDesComponent?.()}
        </>
      ) : (
        <DeviceOfflineLabel thing={thing} />
      )}
    </QXDeviceInfoCard>
  )
})

/** Makes a row with nothing but the name. */
const createNameRow = (listType?: string) =>
  observer((props: RowProps) => (
    <QXDeviceInfoCard {...props} heightStyle={getListItemHeightStyle({ thing: props.thing, listType })}>
      {!DeviceHelper.isOnline(props.thing) && <DeviceOfflineLabel thing={props.thing} />}
    </QXDeviceInfoCard>
  ))
/** A row with nothing but the name, and "Offline" if the thing is. */
export const ToggleRowListItemComponent = createNameRow('oneLine')
/** `ToggleRowListItemComponent`, but higher for things with several channels. */
export const IndicatorRowListItemComponent = createNameRow()

interface DescriptionRowProps extends RowProps {
  bottomDesComponent?: ComponentType<BottomProps>
  showOpsTime?: boolean
}
/** A row whose type renders the line under the name. */
export const DescriptionRowListItemComponent = observer(function DescriptionRowListItemComponent(
  props: DescriptionRowProps,
) {
  const { thing, isDetailPage, showOpsTime, bottomDesComponent: Line } = props
  return (
    <QXDeviceInfoCard {...props} heightStyle={getListItemHeightStyle({ thing, listType: 'oneLine' })}>
      {isStateCurrent(thing) ? (
        Line && <Line thing={thing} isDetailPage={isDetailPage} showOpsTime={showOpsTime} />
      ) : (
        <DeviceOfflineLabel thing={thing} />
      )}
    </QXDeviceInfoCard>
  )
})

interface ActionRowProps extends RowProps {
  customStatus(): string
  customAction?(): ReactNode
}
/** A row whose type has a control of its own. */
export const ActionRowListItemComponent = observer(function ActionRowListItemComponent(props: ActionRowProps) {
  const { thing, customStatus, customAction } = props
  return (
    <QXDeviceInfoCard
      {...props}
      heightStyle={getListItemHeightStyle({ thing, listType: 'oneLine' })}
      control={customAction?.()}
    >
      <StatusLine text={customStatus()} />
    </QXDeviceInfoCard>
  )
})

const rowStyles = createStyles((colors) => ({
  row: {
    justifyContent: 'center',
    paddingHorizontal: HorizontalSize(28),
    paddingVertical: HorizontalSize(24),
    gap: HorizontalSize(24),
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(24), pointerEvents: 'box-none' },
  texts: { flex: 1, gap: HorizontalSize(2), pointerEvents: 'none' },
  mark: { pointerEvents: 'none' },
  arrow: { color: colors.descColor },
}))
