import { useRef } from 'react'
import { I18n } from '../../../core/texts/I18n'
import { writeLength } from '../../../core/util/words'
import { openSheet } from '../../../ui/lists/openSheet'
import { MainButton } from '../../../ui/page/Buttons'
import { WheelPicker } from '../../../ui/pickers/WheelPicker'
import { QXText } from '../../../ui/text/QXText'
import { toast } from '../../../ui/toasts/ToastUtil'
import type { ModeObject } from './protocol'

/** How long channels stay on after the last movement: a number, and its unit. */
type Time = Pick<ModeObject, 'dTime' | 'tUnit'>

const [minSeconds, maxSeconds] = [5, 60]
const listNumbers = (from: number, to: number, unit: string) =>
  Array.from({ length: to - from + 1 }, (_, index) => `${from + index} ${unit}`)

/** Hours and minutes, or seconds, as the switch supports. */
const wheels = {
  m: {
    getList: () => [listNumbers(0, 23, I18n.t('HOUR_TEXT')), listNumbers(0, 59, I18n.t('MINUTE'))],
    toRows: (time: number) => [Math.min(23, Math.floor(time / 60)), time % 60],
    toTime: ([hours = 0, minutes = 0]: readonly number[]) => hours * 60 + minutes,
  },
  s: {
    getList: () => [listNumbers(minSeconds, maxSeconds, I18n.t('INCHING_SETTING_SECOND'))],
    toRows: (time: number) => [Math.min(maxSeconds, Math.max(minSeconds, time)) - minSeconds],
    toTime: ([row = 0]: readonly number[]) => row + minSeconds,
  },
}
const getWheels = ({ tUnit }: Time) => wheels[tUnit === 'm' ? 'm' : 's']

export const describeListenTime = ({ dTime, tUnit }: Time): string =>
  dTime === undefined ? '--' : writeLength(tUnit === 's' ? dTime : dTime * 60)

interface Props {
  time: Time
  /** False keeps the sheet open. */
  onSave(dTime: number): Promise<boolean>
  close(): void
}
/** Wheels for how long channels stay on after the last movement. */
function ListenTime({ time, onSave, close }: Props) {
  const { getList, toRows, toTime } = getWheels(time)
  const first = toRows(time.dTime ?? 0)
  const rows = useRef<readonly number[]>(first)
  const save = async () => {
    const dTime = toTime(rows.current)
    if (!dTime) return toast('TIMING_SETTING_CANOT_ZERO')
    if (await onSave(dTime)) close()
  }
  return (
    <>
      <WheelPicker
        list={getList()}
        value={first}
        accessibilityLabel={I18n.t('RADAR_LISTEN_TIME')}
        onChange={(next) => void (rows.current = next)}
      />
      <QXText role="note" style={{ textAlign: 'center' }}>
        {I18n.t('RADAR_SOMEBODY_MOVE_DESC')}
      </QXText>
      <MainButton name={I18n.t('CONFIRM')} onPress={save} />
    </>
  )
}

/** Opens the choice of how long channels stay on after the last movement. */
export const openListenTime = (time: Time, onSave: Props['onSave']): void =>
  openSheet({ title: I18n.t('RADAR_LISTEN_TIME') }, (close) => <ListenTime {...{ time, onSave, close }} />)
