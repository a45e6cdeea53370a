import { LtrView } from '../small/LtrView'
import { convert2Digit, type TimeColumns, timeColumns, type TimeColumnsProps } from './timeColumns'
import { useSelectedRows, Wheels, type WheelsProps } from './Wheels'

export interface QXTimePickerProps extends TimeColumnsProps, Omit<WheelsProps, 'value' | 'list' | 'onChange'> {
  /** The selected values joined by ":", also once when the picker appears. */
  onChange?(value: string): void
  /** For a time of day, not a duration: numbers without units, and midnight follows 23:59. */
  ofDay?: boolean
}

interface TimepickerProps extends QXTimePickerProps {
  init(props: TimeColumnsProps): TimeColumns
}

/** The wheels of all time pickers. `init` makes their rows from the time text; `onChange` gets the new text. */
function Timepicker({ init, onChange, ...props }: TimepickerProps) {
  const { value, list, names } = init(props)
  const setRow = useSelectedRows(value, props.isNeedSetValue)
  const change = (column: number, index: number) => {
    const rows = setRow(column, index)
    onChange?.(list.map((entries, place) => entries[rows[place]!]!.value).join(':'))
  }
  return <Wheels {...props} {...{ value, list, names }} onChange={change} />
}

const asClock = { isRound: true, hourStr: '', minuteStr: '', secondStr: '' }

/** A wheel for hours, minutes and seconds. */
export const QXTimePicker = ({ ofDay, ...props }: QXTimePickerProps) =>
  ofDay ? (
    // a time reads from the left in every language
    <LtrView>
      <Timepicker {...asClock} {...props} init={timeColumns} />
    </LtrView>
  ) : (
    <Timepicker {...props} init={timeColumns} />
  )
QXTimePicker.init = (props: TimeColumnsProps): TimeColumns => timeColumns(props)
QXTimePicker.convert2Digit = convert2Digit

/** `QXTimePicker` with minutes counted from 1, which are always shown. No page uses it. */
export const OneBasedMinutePicker = (props: Omit<QXTimePickerProps, 'haveMin' | 'showHourValue'>) => (
  <Timepicker {...props} init={OneBasedMinutePicker.init} />
)
OneBasedMinutePicker.init = (props: TimeColumnsProps): TimeColumns => timeColumns(props, true)
