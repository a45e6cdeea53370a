import { useState } from 'react'
import { View } from 'react-native'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { commandThing } from '../../../things/command/commandThing'
import type { Thing } from '../../../things/model/Thing'
import type { Params } from '../../../things/templates/template'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import type { Alarm, AlarmForm } from './alarmForm'
import { AlarmRows } from './AlarmRows'

/** What a scene does with a siren; undefined: nothing. */
export type SirenWish = 'sound' | 'silence' | undefined

interface Props {
  thing: Thing
  navigation: ScreenNavigation
  form: AlarmForm
  /** The alarm in the hub's own format. */
  record: Params
  wish: SirenWish
  /** The scene can also silence the siren. */
  canSilence?: boolean
  /** The action also arms the hub. Then the siren may sound until the user disarms. */
  isArming?: boolean
  onChange(wish: SirenWish, record: Params): void
}

/** Lets the user choose what a scene does with a siren. A changed volume is played at once. */
export function SirenChoice({ thing, navigation, form, canSilence, isArming = false, onChange, ...first }: Props) {
  const [{ wish, record }, set] = useState({ wish: first.wish, record: first.record })
  const alarm = form.read(record)
  const chooseWish = (next: SirenWish, nextRecord = record) => {
    set({ wish: next, record: nextRecord })
    onChange(next, nextRecord)
  }
  const changeAlarm = (part: Partial<Alarm>) => {
    const next = { ...alarm, ...part }
    chooseWish('sound', form.write(record, next))
    if (part.volume) void commandThing(thing, form.toTest(next))
  }
  return (
    <View style={{ gap: VerticalSize(28), marginHorizontal: HorizontalSize(30) }}>
      <Group title={I18n.t('BUZZER_ALARM_BEEPS')}>
        <Row
          name={I18n.t('SIREN_SOUND')}
          on={wish === 'sound'}
          onToggle={(isOn) => chooseWish(isOn ? 'sound' : undefined)}
        />
        {canSilence && (
          <Row
            name={I18n.t('BUZZER_MUTE')}
            on={wish === 'silence'}
            onToggle={(isOn) => chooseWish(isOn ? 'silence' : undefined)}
          />
        )}
      </Group>
      {wish === 'sound' && (
        <AlarmRows {...{ thing, navigation, form, alarm, record }} canBeEndless={isArming} onChange={changeAlarm} />
      )}
    </View>
  )
}
