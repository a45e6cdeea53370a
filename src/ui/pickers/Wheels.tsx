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
   * Called with the column that was turned and its new row. Also called once when the wheels appear, for the last
   * column, so that the caller knows what is shown.
   */
  onChange?(column: number, index: number): void
  /** Relative widths of the columns. */
  proportion?: readonly number[]
  /** The wheels always show `value`; otherwise they follow it only when it changes. */
  isNeedSetValue?: boolean
  /** The first row follows the last one, as on a clock; for all columns or for each. */
  isRound?: boolean | readonly boolean[]
  /** Style of the band behind the selected rows. */
  indicatorMaskStyle?: ViewStyle
  textStyle?: TextStyle
  /** Styles of covers above and below the selected rows. */
  selfStyle?: { targetItemTopStyle?: ViewStyle; targetItemBottomStyle?: ViewStyle }
  /** The colour scheme, if it isn't that of the app. */
  context?: Scheme
  /** Not used: a wheel never lets the page scroll. */
  nestedScrollEnabled?: boolean
  accessibilityLabel?: string
  /** What each column counts, such as “Hours”, for screen readers. */
  names?: readonly string[]
  style?: ViewStyle
}

/**
 * Keeps the selected row of each column. Returns a function that sets one of them and returns all. When `value` gives a
 * column another row, that row replaces the kept one; with `isBound`, `value` always does.
 */
export function useSelectedRows(value: readonly number[], isBound = false) {
  const asked = useRef(value)
  const rows = useRef(value)
  const setRow = (column: number, row: number): readonly number[] =>
    (rows.current = Object.assign([...rows.current], { [column]: row }))
  useLayoutEffect(() => {
    const before = asked.current
    asked.current = value
    value.forEach((row, column) => void ((isBound || row !== before[column]) && setRow(column, row)))
  })
  return setRow
}

/** A column needs at least this many rows to turn round endlessly, as so many are seen at once. */
const minRoundRows = 9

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
            entries.length >= minRoundRows &&
            (typeof props.isRound === 'object' ? props.isRound[column] : props.isRound)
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

const rowHeight = () => Math.round(VerticalSize(88)) // with whole points the rows of all columns are level

const wheelsStyles = createStyles((colors) => ({
  wheels: { flexDirection: 'row', height: 5 * rowHeight() },
  middle: { position: 'absolute', top: 0, bottom: 0, start: 0, end: 0, justifyContent: 'center' },
  band: { height: rowHeight(), borderRadius: radius.field, backgroundColor: colors.indicatorMaskColor },
  gap: { height: rowHeight() },
  cover: { flex: 1 },
  selected: { ...typeStyle('title'), color: colors.highLightTextColor, backgroundColor: 'transparent' },
  plain: { ...typeStyle('row'), color: colors.textColor, backgroundColor: 'transparent' },
}))
