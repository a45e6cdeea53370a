import { useRef, useState } from 'react'
import { I18n } from '../../../core/texts/I18n'
import { twoDigits } from '../../../core/util/digits'
import { MainButton } from '../../../ui/page/Buttons'
import { QXTimePicker } from '../../../ui/pickers/QXTimePicker'
import { columnsOf, type TimerType } from '../../../ui/pickers/timeInfo'
import { openSheet } from '../../../ui/lists/openSheet'

interface SetTime {
  title: string
  /** "HH:MM", or as the columns are. */
  value: string
  /** A length of time; without it the wheel is a clock. */
  timerType?: TimerType
  /** How many hours and minutes the wheel offers. */
  hourSum?: number
  minuteSum?: number
  /** 15: quarter hours only. */
  minuteStep?: number
  /** Gets the chosen time. If it returns false, the sheet stays open. */
  onSubmitTime(text: string): unknown
}

/** Rounds down to a step, as the wheel has no rows between them. */
function roundToStep(value: string, step = 1): string {
  const [hour, minute] = value.split(':')
  return step > 1 ? `${hour}:${twoDigits(Number(minute) - (Number(minute) % step))}` : value
}

function SetTimeComponent({ value, timerType, minuteStep, onSubmitTime, close, ...sums }: SetTime & { close(): void }) {
  const [first] = useState(() => roundToStep(value, minuteStep))
  const chosen = useRef(first)
  const submit = () => void (onSubmitTime(chosen.current) !== false && close())
  return (
    <>
      <QXTimePicker
        {...columnsOf(timerType)}
        ofDay={!timerType}
        value={first}
        minuteStep={minuteStep}
        hourSum={sums.hourSum}
        minuteSum={sums.minuteSum}
        onChange={(text) => void (chosen.current = text)}
      />
      <MainButton name={I18n.t('CONFIRM')} onPress={submit} />
    </>
  )
}

/** Opens a sheet with a wheel for a time of day or a length of time. */
export const openSetTime = (props: SetTime): void =>
  openSheet(props, (close) => <SetTimeComponent {...props} close={close} />)
