/*
 * Shows the sound, volume and length of one alarm and hands each change to `onChange`; it keeps no
 * copy of the alarm itself. The `form` decides what is offered: which sounds, how far the wheel
 * reaches and whether sounds have a page of their own. An alarm whose `seconds` is undefined has
 * no set end.
 */
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { writeLength, writeReading } from '../../../core/util/words'
import type { Thing } from '../../../things/model/Thing'
import { openSetTime } from '../../../things/scenes/pickers/openSetTime'
import type { Params } from '../../../things/templates/template'
import { chooseInSheet } from '../../../ui/lists/openSheet'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import { TIMER_TYPE } from '../../../ui/pickers/timeInfo'
import { SliderRow } from '../../../ui/sliders/SliderRow'
import { toast } from '../../../ui/toasts/ToastUtil'
import { clockToSeconds, secondsToClock } from '../shared/clocks'
import type { Alarm, AlarmForm } from './alarmForm'

interface Props {
  thing: Thing
  navigation: ScreenNavigation
  form: AlarmForm
  alarm: Alarm
  /** The same alarm in the hub's own format. */
  record: Params
  /** Whether “until you disarm” is offered. Only for alarms of an armed hub. */
  canBeEndless?: boolean
  /**
   * Gets only the changed fields. `{ seconds: undefined }` is a real change, to an alarm without
   * an end, so a merge must go by the key being present and not by its value.
   */
  onChange(part: Partial<Alarm>): void
}
/** For alarms that don't say how long they can sound: up to `minutes`, at first `first` seconds. */
const defaultWheel = { minutes: 60, first: 10 }

/** Edits how a siren sounds: which sound, how loud and how long. */
export function AlarmRows({ thing, navigation, form, alarm, record, canBeEndless = true, onChange }: Props) {
  const { sound, volume, seconds } = alarm
  const { minutes, first } = form.wheel ?? defaultWheel
  const sounds = form.getSounds?.(thing) ?? []

  const chooseSound = async () => {
    // That page works in the hub's format, so the current alarm is first written into `record`. Of
    // what comes back only the sound is taken, which leaves volume and length as they are here.
    if (form.soundPage) {
      const saveCallBack = (next: Params) => onChange({ sound: form.read(next).sound })
      return navigation.push(form.soundPage, { thing, alarmInfo: form.write(record, alarm), saveCallBack })
    }
    const id = await chooseInSheet({ title: I18n.t('BUZZER_SOUND'), choices: sounds, picked: sound ?? '' })
    if (id) onChange({ sound: id })
  }
  // Zero is refused with a toast and `false`. An unchanged text ends without a call of `onChange`.
  const setTime = (text: string) => {
    if (seconds !== undefined && text === secondsToClock(seconds, minutes)) return undefined // it may be longer than the wheel
    const time = clockToSeconds(text)
    if (time) return onChange({ seconds: time })
    toast('TIMING_SETTING_CANOT_ZERO')
    return false
  }
  // An alarm without an end opens the wheel at `first`. The text must be made with the same
  // `minutes` as in `setTime`, or an untouched wheel would count as a change.
  const chooseTime = () =>
    openSetTime({
      title: I18n.t('BUZZER_TIME'),
      value: secondsToClock(seconds ?? first, minutes),
      timerType: TIMER_TYPE.MS,
      minuteSum: minutes,
      onSubmitTime: setTime,
    })
  // Where endless alarms aren't offered, their row still appears while `seconds` is undefined, so
  // that the present choice is visible; it goes once a time is set. A sound that isn't in the list
  // is shown by its id, and a missing one by the usual text.
  return (
    <>
      <Group>
        {sounds.length > 0 && (
          <Row
            name={I18n.t('BUZZER_SOUND')}
            value={sounds.find(({ id }) => id === sound)?.name ?? sound ?? I18n.t('BUZZER_USUAL')}
            onPress={() => void chooseSound()}
          />
        )}
        <SliderRow
          name={I18n.t('BUZZER_VOLUME')}
          min={1}
          max={100}
          value={volume}
          write={(now) => writeReading(now, '%')}
          onChange={(next) => onChange({ volume: next })}
        />
      </Group>
      <Group title={I18n.t('BUZZER_TIME')}>
        {(canBeEndless || seconds === undefined) && (
          <Row
            name={I18n.t('BUZZER_KEEPS_ON')}
            picked={seconds === undefined}
            onPress={() => onChange({ seconds: undefined })}
          />
        )}
        <Row
          name={I18n.t('BUZZER_FOR_TIME')}
          value={seconds === undefined ? undefined : writeLength(seconds)}
          picked={seconds !== undefined}
          onPress={chooseTime}
        />
      </Group>
    </>
  )
}
