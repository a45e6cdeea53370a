import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { writeLength } from '../../../core/util/words'
import { commandThing } from '../../../things/command/commandThing'
import { useAsked } from '../../../things/command/useAsked'
import type { Thing } from '../../../things/model/Thing'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { openSetTime } from '../../../things/scenes/pickers/openSetTime'
import type { Params } from '../../../things/templates/template'
import { chooseInSheet } from '../../../ui/lists/openSheet'
import { QuietButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { TIMER_TYPE } from '../../../ui/pickers/timeInfo'
import { SliderRow } from '../../../ui/sliders/SliderRow'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import type { Alarm, AlarmForm } from './alarmForm'
import { toClock, toSeconds } from './minutes'

export interface AlarmParams {
  thing: Thing
  alarmInfo: Params
  /** Gets the whole record; nothing is sent from here but the test. */
  saveCallBack?(alarmInfo: Params): void
}
const usualTime = 10

/** How the siren of a mode sounds: what, how loud and how long. */
export const alarmSettings = (form: AlarmForm) =>
  observer(function AlarmSettings({ navigation, route }: Props) {
    const { alarmInfo, saveCallBack } = route.params
    const thing = useCurrentThing(route.params.thing, navigation)
    const [before] = useState<Alarm>(() => form.read(structuredClone(alarmInfo)))
    const [alarm, setAlarm] = useState(before)
    const [asked, ask] = useAsked<'test'>()
    const { sound, volume, seconds } = alarm
    const sounds = form.getSounds?.(thing) ?? []

    const chooseSound = async () => {
      const id = await chooseInSheet({ title: I18n.t('BUZZER_SOUND'), choices: sounds, picked: sound ?? '' })
      if (id) setAlarm((latest) => ({ ...latest, sound: id }))
    }
    const setTime = (text: string) => {
      const time = toSeconds(text)
      if (time) return setAlarm((latest) => ({ ...latest, seconds: time }))
      ToastUtil.showToast(I18n.t('TIMING_SETTING_CANOT_ZERO'))
      return false
    }
    const chooseTime = () =>
      openSetTime({
        title: I18n.t('BUZZER_TIME'),
        value: toClock(seconds ?? usualTime),
        timerType: TIMER_TYPE.MS,
        onSubmitTime: setTime,
      })
    const save = () => {
      saveCallBack?.(form.write(structuredClone(alarmInfo), alarm))
      return true
    }
    const isChanged = JSON.stringify(alarm) !== JSON.stringify(before)
    return (
      <Page
        navigation={navigation}
        title={I18n.t('TRIGGER_ALARM_VOICE')}
        draft={{ isChanged, save: async () => save() }}
        bottom={
          <QuietButton
            name={I18n.t('BUZZER_TEST')}
            busy={asked === 'test'}
            onPress={() => void ask('test', commandThing(thing, form.toTest(alarm)))}
          />
        }
      >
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
            write={(now) => `${now} %`}
            onChange={(next) => setAlarm((latest) => ({ ...latest, volume: next }))}
          />
        </Group>
        <Group title={I18n.t('BUZZER_TIME')}>
          <Row
            name={I18n.t('BUZZER_KEEPS_ON')}
            picked={seconds === undefined}
            onPress={() => setAlarm(({ seconds: _, ...rest }) => rest)}
          />
          <Row
            name={I18n.t('BUZZER_FOR_TIME')}
            value={seconds === undefined ? undefined : writeLength(seconds)}
            picked={seconds !== undefined}
            onPress={chooseTime}
          />
        </Group>
      </Page>
    )
  })
interface Props {
  navigation: ScreenNavigation
  route: { params: AlarmParams }
}
