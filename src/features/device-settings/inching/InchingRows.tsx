import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { writeLength } from '../../../core/util/words'
import { chooseInSheet } from '../../../ui/lists/openSheet'
import { Row } from '../../../ui/page/Row'

interface TimeProps {
  navigation: ScreenNavigation
  time: number
  outlet?: number
  supportHour?: boolean
  onChange(time: number): void
}
/** Chooses the inching time: after it, a device that was switched returns to its other state by itself. */
export const InchingTimeRow = ({ navigation, time, outlet = 0, supportHour, onChange }: TimeProps) => (
  <Row
    name={I18n.t('INCHING_TIME_SWITCH')}
    value={writeLength(time / 1000)}
    onPress={() =>
      navigation.push('InchingSelectTimeScreen', {
        title: I18n.t('INCHING_TIME_SWITCH'),
        defaultTime: time,
        id: outlet,
        secondStep: 0.5,
        supportHour,
        onSubmitTime: onChange,
      })
    }
  />
)

const states = [
  { id: 'on', text: 'ON' },
  { id: 'off', text: 'OFF' },
] as const

/** Chooses the state that a device has only for the inching time. */
export function InchingStateRow({ state = 'on', onChange }: { state?: string; onChange(state: string): void }) {
  const choices = states.map(({ id, text }) => ({ id: id as string, name: I18n.t(text) }))
  const choose = async () => {
    const next = await chooseInSheet({ title: I18n.t('STATUS'), choices, picked: state })
    if (next) onChange(next)
  }
  return (
    <Row name={I18n.t('STATUS')} value={choices.find(({ id }) => id === state)?.name} onPress={() => void choose()} />
  )
}
