import { type WheelEntry, Wheels, type WheelsProps } from './Wheels'

export interface ScrollpickerProps extends Omit<WheelsProps, 'list' | 'value'> {
  /** Columns of rows, or the rows of a single column. */
  list: WheelsProps['list'] | readonly WheelEntry[]
  value?: readonly number[] | number
}

const isColumns = (list: ScrollpickerProps['list']): list is WheelsProps['list'] => Array.isArray(list[0])

/** A wheel picker with one or several columns. `onChange(column, index)` is also called once when it appears. */
export const Scrollpicker = ({ list, value = [], ...props }: ScrollpickerProps) => (
  <Wheels {...props} list={isColumns(list) ? list : [list]} value={typeof value === 'number' ? [value] : value} />
)
