import { useRef } from 'react'
import { I18n } from '../../../core/texts/I18n'
import { keepOrder } from '../../../things/kits/readings/format'
import { openSheet } from '../../../ui/lists/openSheet'
import { MainButton } from '../../../ui/page/Buttons'
import { Wheels } from '../../../ui/pickers/Wheels'

/** From this time on the room shall be so warm, in tenths of a degree Celsius. */
export interface Point {
  hour: number
  minute: number
  target: number
}
interface Range {
  lowest: number
  highest: number
  step?: number
  format?(target: number): string
}
const usual: Range = { lowest: 50, highest: 350 }
export const formatTarget = (target: number): string => keepOrder(`${(target / 10).toFixed(1)}℃`)

const two = (value: number) => String(value).padStart(2, '0')
const hours = Array.from({ length: 24 }, (_, hour) => two(hour))
const minutes = Array.from({ length: 60 }, (_, minute) => two(minute))

function PointWheels({ point, range, submit }: { point: Point; range: Range; submit(point: Point): void }) {
  const { lowest, highest, step = 5, format = formatTarget } = range
  const targets = Array.from({ length: Math.floor((highest - lowest) / step) + 1 }, (_, row) => lowest + row * step)
  const nearest = targets.findLastIndex((target) => target <= point.target)
  const rows = useRef([point.hour, point.minute, Math.max(0, nearest)])
  const save = () => {
    const [hour, minute, row] = rows.current as [number, number, number]
    submit({ hour, minute, target: targets[row]! })
  }
  return (
    <>
      <Wheels
        list={[hours, minutes, targets.map(format)]}
        value={[...rows.current]}
        isRound={[true, true, false]}
        proportion={[1, 1, 1.4]}
        onChange={(column, row) => void (rows.current[column] = row)}
      />
      <MainButton name={I18n.t('SAVE')} onPress={save} />
    </>
  )
}

/** Wheels for a time and the target that holds from then on. */
export const openPointPicker = (
  title: string,
  point: Point,
  onSubmit: (point: Point) => unknown,
  range = usual,
): void =>
  openSheet({ title }, (close) => (
    <PointWheels
      {...{ point, range }}
      submit={(next) => {
        close()
        onSubmit(next)
      }}
    />
  ))
