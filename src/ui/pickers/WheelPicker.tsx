import { useRef } from 'react'
import { Scrollpicker, type ScrollpickerProps } from './Scrollpicker'

interface Props extends Omit<ScrollpickerProps, 'onChange'> {
  /** The selected row of each column, and the one just picked. */
  onChange?(values: readonly number[], index: number): void
}

/** The wheel picker for owners that want all columns at once. */
export function WheelPicker({ onChange, ...props }: Props) {
  const values = useRef([props.value ?? 0].flat())
  return (
    <Scrollpicker
      {...props}
      onChange={(column, index) => {
        values.current = Object.assign([...values.current], { [column]: index })
        onChange?.(values.current, index)
      }}
    />
  )
}
