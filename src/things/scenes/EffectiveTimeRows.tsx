import { observer } from 'mobx-react-lite'
import { I18n } from '../../core/texts/I18n'
import { Group } from '../../ui/page/Group'
import { Row } from '../../ui/page/Row'
import { openSetTime } from './pickers/openSetTime'
import { openWeekPicker } from './pickers/openWeekPicker'
import type { SceneEffectiveDateTime } from './SceneEffectiveDateTime'
import { createWeeksStr } from './sceneWords'

// What edits a window in time. The pages keep a window of their own: its fields are changed in place.

interface Props {
  window: SceneEffectiveDateTime
  /** The device takes windows that run past midnight, and the text says so. */
  crossDay?: boolean
  /** 15: the device knows quarter hours alone. */
  minuteStep?: number
  /** Follows each choice; false keeps the wheel open. */
  accepts?(): boolean
  /** The window can't be changed here. */
  isFixed?: boolean
}

const readClock = (text: string): [hour: number, minute: number] => {
  const [hour = 0, minute = 0] = text.split(':').map(Number)
  return [hour, minute]
}

/** "Repeat: every day" */
export const RepeatRow = observer(function RepeatRow({ window }: Pick<Props, 'window'>) {
  const choose = () =>
    openWeekPicker({ defaultSelect: window.weeks, onSubmitWeeks: (days) => void (window.weeks = days) })
  const value = window.weeks.length ? createWeeksStr(window.weeks) : I18n.t('SCENE_NO_DAY')
  return <Row name={I18n.t('SCENE_TIME_REPEAT')} value={value} onPress={choose} />
})

/** Beginning and end by the clock. */
export const ClockRows = observer(function ClockRows(props: Props) {
  const { window, crossDay, minuteStep, accepts, isFixed } = props
  const chooseStart = () =>
    openSetTime({
      title: I18n.t('SCENE_TIME_START'),
      value: window.getStartTimeStr(),
      minuteStep,
      onSubmitTime(text) {
        const [startHour, startMin] = readClock(text)
        window.startTime = { startHour, startMin }
        return accepts?.()
      },
    })
  const chooseEnd = () =>
    openSetTime({
      title: I18n.t('SCENE_TIME_END'),
      value: window.getEndTimeStr(),
      minuteStep,
      onSubmitTime(text) {
        const [endHour, endMin] = readClock(text)
        window.stopTime = { endHour, endMin }
        return accepts?.()
      },
    })
  const rows = [
    { name: I18n.t('SCENE_TIME_START'), value: window.getStartTimeStr(), onPress: chooseStart },
    { name: I18n.t('SCENE_TIME_END'), value: window.getEndTimeStr(crossDay), onPress: chooseEnd },
  ]
  return (
    <Group>
      {rows.map((row) => (
        <Row key={row.name} {...row} disabled={isFixed} />
      ))}
    </Group>
  )
})

/** All of a plain window: its days, and all day or from one time to another. */
export const EffectiveTimeRows = observer(function EffectiveTimeRows(props: Props) {
  const { window } = props
  return (
    <>
      <Group>
        <RepeatRow window={window} />
        <Row
          name={I18n.t('SCENE_TIME_ALL_DAY')}
          on={window.type === 'any'}
          onToggle={(isOn) => void (window.type = isOn ? 'any' : 'range')}
        />
      </Group>
      {window.type !== 'any' && <ClockRows {...props} />}
    </>
  )
})
