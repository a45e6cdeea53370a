import type { ReactNode } from 'react'
import { View } from 'react-native'
import { getThemeColor, useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../core/look/measures'
import { Check } from '../icons'
import { QXText } from '../text/QXText'
import { spoken } from '../text/spoken'
import { DEVICE_SETTING_IMAGE } from '../touch/DEVICE_SETTING_IMAGE'
import { TickBox, Toggle } from '../touch/marks'
import { type Picture, QXImage } from '../touch/QXImage'
import { useSwitch } from '../touch/QXSwitch'
import { QXTouchableOpacity } from '../touch/QXTouchableOpacity'

export interface RowProps {
  name: string
  description?: ReactNode
  /** One of `ui/icons`, or a picture. */
  icon?: Picture | null
  /** Replaces the icon by the picture of a person. */
  face?: ReactNode
  value?: string | number
  /** Shown at the end, after the value. */
  control?: ReactNode
  /** A second button beside the row. It isn't within the row, as screen readers find no button in another. */
  aside?: ReactNode
  /** With `onToggle`, makes the row a switch. `onToggle` gets the new state; `QXSwitch` says what it may return. */
  on?: boolean | number
  onToggle?(next: boolean): unknown
  /** Makes the row one of several choices; true for the chosen one. */
  picked?: boolean
  /** With `picked`: several can be chosen at once. */
  several?: boolean
  onPress?(): void
  /** Whether the row ends in an arrow. By default it does if it can be pressed; false is for rows that act at once. */
  arrow?: boolean
  /** Makes the name red, for what can't be undone. */
  danger?: boolean
  disabled?: boolean
  /** Called for a press on the disabled row, to say why it can't be used. */
  onDisabled?(): void
  /** Shows that an earlier change is still on its way. */
  busy?: boolean
  accessibilityLabel?: string
}

function End(props: RowProps & { isOn: boolean }) {
  const { value, control, onToggle, picked, several, onPress, isOn, busy } = props
  const styles = rowStyles.use()
  const { highLightTextColor } = getThemeColor(useQXColorScheme())
  const isLink = onPress && !onToggle && picked === undefined && (props.arrow ?? !props.danger)
  return (
    <>
      {value !== undefined && value !== '' && (
        <QXText role="value" digits style={styles.value}>
          {value}
        </QXText>
      )}
      {control}
      {onToggle && <Toggle size={VerticalSize(54)} on={isOn} busy={busy} />}
      {picked !== undefined &&
        (several ? (
          <TickBox size={HorizontalSize(40)} on={picked} />
        ) : (
          <View style={styles.tick}>{picked && <Check size={HorizontalSize(40)} color={highLightTextColor} />}</View>
        ))}
      {isLink && <QXImage source={DEVICE_SETTING_IMAGE.ITEM_ARROW} needRTL style={styles.arrow} />}
    </>
  )
}

const getRole = ({ onToggle, picked, several }: RowProps) => {
  if (onToggle) return 'switch'
  if (picked === undefined) return 'button'
  return several ? 'checkbox' : 'radio'
}

/** One line of a `Group`: a name with a description or value, and one action for a press. */
export function Row(props: RowProps) {
  const { name, description, icon, onToggle, picked, onPress, danger, disabled, onDisabled } = props
  const styles = rowStyles.use()
  const { on, shownOn, isWaiting, press } = useSwitch(props.on ?? false, onToggle)
  const content = (
    <>
      {props.face ?? (icon && <QXImage source={icon} style={styles.icon} />)}
      <View style={styles.texts}>
        <QXText role="row" numberOfLines={2} style={danger && styles.danger}>
          {name}
        </QXText>
        {!!description && <QXText role="note">{description}</QXText>}
      </View>
      <End {...props} isOn={shownOn} busy={props.busy || isWaiting} />
    </>
  )
  if (!onPress && !onToggle && !disabled)
    return (
      <View style={styles.row}>
        {content}
        {props.aside}
      </View>
    )
  const role = getRole(props)
  const row = (
    <QXTouchableOpacity
      accessibilityRole={role}
      accessibilityLabel={props.accessibilityLabel ?? spoken(name, props.value, description)}
      aria-checked={role === 'button' ? undefined : onToggle ? on : picked}
      aria-busy={props.busy || isWaiting || undefined}
      timeOutInterval={role === 'button' ? undefined : -1}
      disabled={disabled}
      disabledCallBack={onDisabled}
      onPress={() => (onToggle ? press() : onPress?.())}
      style={[styles.row, !!props.aside && styles.shared]}
    >
      {content}
    </QXTouchableOpacity>
  )
  if (!props.aside) return row
  return (
    <View style={styles.both}>
      {row}
      {props.aside}
    </View>
  )
}

const rowStyles = createStyles((colors) => ({
  row: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    gap: HorizontalSize(20),
    paddingVertical: VerticalSize(22),
    paddingHorizontal: HorizontalSize(30),
    backgroundColor: colors.itemBackgroundColor,
  },
  both: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingEnd: HorizontalSize(30),
    backgroundColor: colors.itemBackgroundColor,
  },
  shared: { flex: 1, paddingEnd: HorizontalSize(20) },
  icon: { width: HorizontalSize(44), height: HorizontalSize(44), tintColor: colors.descColor },
  /** The name gives way to the value, as a cut value says nothing. */
  texts: { flexGrow: 1, flexShrink: 1e7, flexBasis: 'auto', minWidth: '40%', gap: VerticalSize(4) },
  value: { flexShrink: 1, textAlign: 'right' },
  tick: { width: HorizontalSize(40), height: HorizontalSize(40) },
  arrow: { width: HorizontalSize(32), height: HorizontalSize(32) },
  danger: { color: colors.errorTextColor },
}))
