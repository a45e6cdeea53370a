import { useRef } from 'react'
import { I18n } from '../../../core/texts/I18n'
import { twoDigits } from '../../../core/util/digits'
import { writeReading } from '../../../core/util/words'
import { openSheet } from '../../../ui/lists/openSheet'
import { MainButton } from '../../../ui/page/Buttons'
import { Wheels } from '../../../ui/pickers/Wheels'

/** From this time on the room shall be so warm, in tenths of a degree Celsius. */
export interface Point {
  hour: number
  minute: number
  target: number
}
/** From 5 to 35 degrees, in steps that are even in the unit that is shown. */
const targets = {
  c: Array.from({ length: 61 }, (_, row) => 50 + 5 * row),
  f: Array.from({ length: 55 }, (_, row) => Math.round((9 + row) / 0.18)),
}
export const formatTarget = (target: number, isFahrenheit = false): string =>
  isFahrenheit ? writeReading(Math.round(0.18 * target + 32), '℉') : writeReading((target / 10).toFixed(1), '℃')

/** Of a clock: "00" to "23", "00" to "59". */
export const hours = Array.from({ length: 24 }, (_, hour) => twoDigits(hour))
export const minutes = Array.from({ length: 60 }, (_, minute) => twoDigits(minute))

interface WheelsProps {
  point: Point
  isFahrenheit: boolean
  submit(point: Point): void
}
function PointWheels({ point, isFahrenheit, submit }: WheelsProps) {
  const choices = targets[isFahrenheit ? 'f' : 'c']
  const distances = choices.map((target) => Math.abs(target - point.target))
  const nearest = distances.indexOf(Math.min(...distances))
  const rows = useRef([point.hour, point.minute, nearest])
  const save = () => {
    const [hour, minute, row] = rows.current as [number, number, number]
    // a target between two rows stays unless somebody chooses another
    submit({ hour, minute, target: row === nearest ? point.target : choices[row]! })
  }
  return (
    <>
      <Wheels
        list={[hours, minutes, choices.map((target) => formatTarget(target, isFahrenheit))]}
        value={[...rows.current]}
        isRound={[true, true, false]}
        proportion={[1, 1, 1.4]}
        names={[I18n.t('HOURS'), I18n.t('MINUTES'), I18n.t('Temperature')]}
        onChange={(column, row) => void (rows.current[column] = row)}
      />
      <MainButton name={I18n.t('CONFIRM')} onPress={save} />
    </>
  )
}

/** Wheels for a time and the target that holds from then on. */
export const openPointPicker = (
  title: string,
  point: Point,
  onSubmit: (point: Point) => unknown,
  isFahrenheit = false,
): void =>
  openSheet({ title }, (close) => (
    <PointWheels
      {...{ point, isFahrenheit }}
      submit={(next) => {
        close()
        onSubmit(next)
      }}
    />
  ))
