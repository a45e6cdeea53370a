/*
 * Shows a time in seconds as three wheels and reports each turn in seconds again. `value` counts
 * only at the first render: to show another one, the parent must remount the picker with a new
 * `key`.
 */
import { useRef, useState } from 'react'
import { I18n } from '../../../core/texts/I18n'
import { Wheels } from '../../../ui/pickers/Wheels'
import { isShort, type Rows, minDuration, toRows, toSeconds, turnWheel } from './duration'

/**
 * `to` itself is left out: 0 to 12 gives the rows 0 to 11.
 */
const listNumbers = (from: number, to: number, unit: string): string[] =>
  Array.from({ length: to - from }, (_, index) => `${from + index} ${unit}`)

interface Props {
  /** In seconds. */
  value: number
  /** Called only when the user turns a wheel. */
  onChange(seconds: number): void
}
/** Chooses how long after the last movement a sensor still reports a person. */
export function DetectionDurationPicker({ value, onChange }: Props) {
  const [rows, setRows] = useState<Rows>(() => toRows(value))
  // Holds the newest rows at once, so a second turn before the next render doesn't start from old
  // ones.
  const latest = useRef(rows)
  const turnColumn = (column: number, index: number) => {
    if (latest.current[column] === index) return
    // Turning the minutes of [0, 1, 5] to 0 gives [0, 0, 0], which is 15 seconds.
    latest.current = turnWheel(latest.current, column, index)
    setRows(latest.current)
    onChange(toSeconds(latest.current))
  }
  const columns = [
    listNumbers(0, 12, I18n.t('HOUR')),
    listNumbers(0, 60, I18n.t('MINUTE')),
    listNumbers(isShort(rows) ? minDuration : 0, 60, I18n.t('INCHING_SETTING_SECOND')),
  ]
  return <Wheels list={columns} value={rows} onChange={turnColumn} accessibilityLabel={I18n.t('DETECTION_DURATION')} />
}
