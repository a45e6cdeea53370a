/*
 * Shows the sounds of an alarm and plays the one pressed. The form of the hub or panel translates
 * both ways: `read` turns the stored alarm into settings, `write` puts the choice back. The choice
 * stays on this page until saving hands it to `saveCallBack`.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { commandThing } from '../../../things/command/commandThing'
import { useAsked } from '../../../things/command/useAsked'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { getAlarmForm } from '../shared/alarmForms'

/** Chooses the sound of an alarm. The hub or panel plays each sound that is pressed. */
export default observer(function DorrikAlarmRemindMusicScreen(props: ScreenProps<'DorrikAlarmRemindMusicScreen'>) {
  const { navigation, route } = props
  const { alarmInfo, saveCallBack } = route.params
  const thing = useCurrentThing(route.params.thing, navigation)
  const form = getAlarmForm(thing)
  // Read once, when the page opens, so that `isChanged` compares with the sound from then.
  const [before] = useState(() => form.read(alarmInfo))
  const [sound, choose] = useState(before.sound)
  const [asked, ask] = useAsked<string>()
  const chooseAndPlay = (id: string) => {
    // The mark moves at once; the command follows, and its row is busy until the answer.
    choose(id)
    void ask(id, commandThing(thing, form.toTest({ ...before, sound: id })))
  }
  const save = async () => {
    // Only the sound is replaced; the other settings go back as they were read.
    saveCallBack?.(form.write(alarmInfo, { ...before, sound }))
    return true
  }
  return (
    <Page navigation={navigation} title={I18n.t('BUZZER_SOUND')} draft={{ isChanged: sound !== before.sound, save }}>
      <Group note={I18n.t('SOUND_NOTE', { name: thing.name })}>
        {form.getSounds!(thing).map(({ id, name }) => (
          <Row key={id} name={name} picked={id === sound} busy={asked === id} onPress={() => chooseAndPlay(id)} />
        ))}
      </Group>
    </Page>
  )
})
