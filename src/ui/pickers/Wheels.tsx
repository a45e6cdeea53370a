import { useEffect, useLayoutEffect, useRef } from 'react'
import { type TextStyle, View, type ViewStyle } from 'react-native'
import { type Scheme, useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import { createStyles } from '../../core/look/createStyles'
import { VerticalSize } from '../../core/look/measures'
import { radius, typeStyle } from '../../core/look/type'
import { I18n, writeNumber } from '../../core/texts/I18n'
import { Wheel } from './Wheel'
import type { WheelRow } from './WheelPickerItem'

/** A row: its text, or a record with one. */
export type WheelEntry = string | number | { label?: string; number?: string; value?: unknown }

export interface WheelsProps {
  /** One list of rows for each column. */
  list: readonly (readonly WheelEntry[])[]
  /** The selected row of each column. */
  value?: readonly number[]
  /**
   * The column that was turned and its new row. Told once when the wheels appear, for the last column, so that an
   * owner knows what is shown before the user turns them.
   */
  onChange?(column: number, index: number): void
  /** Relative widths of the columns. */
  proportion?: readonly number[]
  /** The wheels always show `value`; otherwise they follow it only when it changes. */
  isNeedSetValue?: boolean
  /** The first row follows the last one, as on a clock; for all columns or for each. */
  isRound?: boolean | readonly boolean[]
  /** Of the band behind the selected rows. */
  indicatorMaskStyle?: ViewStyle
  textStyle?: TextStyle
  /** Cover what lies above and below the selected rows. */
  selfStyle?: { targetItemTopStyle?: ViewStyle; targetItemBottomStyle?: ViewStyle }
  context?: Scheme
  /** For callers; a wheel keeps the finger to itself on every page. */
  nestedScrollEnabled?: boolean
  accessibilityLabel?: string
  /** What each column counts. */
  names?: readonly string[]
  style?: ViewStyle
}

/**
 * Answers with the rows of all columns after one was turned. They follow the owner's `value` as the wheels do: a column
 * that the owner gives another row, and every column if they always show `value`.
 */
export function useRows(value: readonly number[], isBound = false) {
  const asked = useRef(value)
  const rows = useRef(value)
  const turn = (column: number, row: number): readonly number[] =>
    (rows.current = Object.assign([...rows.current], { [column]: row }))
  useLayoutEffect(() => {
    const before = asked.current
    asked.current = value
    value.forEach((row, column) => void ((isBound || row !== before[column]) && turn(column, row)))
  })
  return turn
}

/** Rows that can be seen at once while a wheel turns: one with fewer can't go round. */
const inSight = 9

const textOf = (entry: WheelEntry): string =>
  typeof entry === 'object'
    ? writeNumber(String(entry.label ?? entry.number ?? entry.value))
    : writeNumber(String(entry))

const rowsOf = (entries: readonly WheelEntry[]): WheelRow[] =>
  entries.map((entry, index) => ({ key: String(index), number: textOf(entry) }))

/** Wheels side by side under one band. */
export function Wheels(props: WheelsProps) {
  const { list, value = [], onChange, proportion, selfStyle, textStyle } = props
  const scheme = useQXColorScheme()
  const styles = wheelsStyles.get(props.context ?? scheme)
  const indexOf = (column: number) => Math.max(value[column] ?? 0, 0)

  const appeared = useRef(() => onChange?.(list.length - 1, indexOf(list.length - 1)))
  useEffect(() => void appeared.current(), [])
  return (
    <View style={[styles.wheels, props.style]}>
      <View style={styles.middle} pointerEvents="none">
        <View style={[styles.band, props.indicatorMaskStyle]} />
      </View>
      {list.map((entries, column) => (
        <Wheel
          key={column}
          rows={rowsOf(entries)}
          index={indexOf(column)}
          bound={props.isNeedSetValue}
          isRound={
            entries.length >= inSight && (typeof props.isRound === 'object' ? props.isRound[column] : props.isRound)
          }
          onSelect={(index) => onChange?.(column, index)}
          rowHeight={rowHeight()}
          selectItemStyle={{ ...styles.selected, ...textStyle, color: styles.selected.color }}
          unSelectItemStyle={{ ...styles.plain, ...textStyle }}
          accessibilityLabel={
            [props.accessibilityLabel, props.names?.[column]].filter(Boolean).join(', ') || I18n.t('STEP_VALUE')
          }
          style={{ flex: proportion?.[column] ?? 1 }}
        />
      ))}
      {selfStyle && (
        <View style={styles.middle} pointerEvents="none">
          <View style={[styles.cover, selfStyle.targetItemTopStyle]} />
          <View style={styles.gap} />
          <View style={[styles.cover, selfStyle.targetItemBottomStyle]} />
        </View>
      )}
    </View>
  )
}

const rowHeight = () => Math.round(VerticalSize(88)) // rows on whole points stand level across the columns

const wheelsStyles = createStyles((colors) => ({
  wheels: { flexDirection: 'row', height: 5 * rowHeight() },
  middle: { position: 'absolute', top: 0, bottom: 0, start: 0, end: 0, justifyContent: 'center' },
  band: { height: rowHeight(), borderRadius: radius.field, backgroundColor: colors.indicatorMaskColor },
  gap: { height: rowHeight() },
  cover: { flex: 1 },
  selected: { ...typeStyle('title'), color: colors.highLightTextColor, backgroundColor: 'transparent' },
  plain: { ...typeStyle('row'), color: colors.textColor, backgroundColor: 'transparent' },
}))
