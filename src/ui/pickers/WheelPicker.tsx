import { Scrollpicker, type ScrollpickerProps } from './Scrollpicker'
import { useSelectedRows } from './Wheels'

interface Props extends Omit<ScrollpickerProps, 'onChange'> {
  /** The selected row of each column, and the one just picked. */
  onChange?(values: readonly number[], index: number): void
}

/** A wheel picker that reports the rows of all columns at once. */
export function WheelPicker({ onChange, ...props }: Props) {
  const setRow = useSelectedRows([props.value ?? 0].flat(), props.isNeedSetValue)
  return <Scrollpicker {...props} onChange={(column, index) => onChange?.(setRow(column, index), index)} />
}
