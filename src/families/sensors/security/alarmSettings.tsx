/*
 * Builds an editor for one alarm record, whose format only `form` knows. The record is read into
 * an `Alarm`, changed by `AlarmRows` as a local draft, and on saving written back and handed to
 * the caller's callback. The test button sends the draft's current values to the hub without
 * saving them.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useEdits } from '../../../things/changes/Draft'
import { commandThing } from '../../../things/command/commandThing'
import { useAsked } from '../../../things/command/useAsked'
import type { Thing } from '../../../things/model/Thing'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import type { Params } from '../../../things/templates/template'
import { QuietButton } from '../../../ui/page/Buttons'
import { Page } from '../../../ui/page/Page'
import type { Alarm, AlarmForm } from './alarmForm'
import { AlarmRows } from './AlarmRows'

/** The params of the page that edits how a siren sounds. */
export interface AlarmParams {
  thing: Thing
  alarmInfo: Params
  /** Gets the changed record. The page itself only sends tests to the hub. */
  saveCallBack?(alarmInfo: Params): void
}

/** Creates the page that edits how the siren of a mode sounds. */
export const alarmSettings = (form: AlarmForm) =>
  observer(function AlarmSettings({ navigation, route }: Props) {
    const { alarmInfo, saveCallBack } = route.params
    const thing = useCurrentThing(route.params.thing, navigation)
    // The record belongs to the page that opened this one, so `form` gets a clone and can't alter
    // the caller's object.
    const { value: alarm, isChanged, edit } = useEdits<Alarm>(() => form.read(structuredClone(alarmInfo)))
    const [asked, ask] = useAsked<'test'>()
    const save = () => {
      // Writing starts from the whole original record, so that fields which `Alarm` doesn't cover
      // survive. With `buzzerForm`, for example, `mode: 'keep'` stays while `volume` and
      // `duration` are replaced.
      saveCallBack?.(form.write(structuredClone(alarmInfo), alarm))
      return true
    }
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
        <AlarmRows {...{ thing, navigation, form, alarm }} record={alarmInfo} onChange={edit} />
      </Page>
    )
  })
interface Props {
  navigation: ScreenNavigation
  route: { params: AlarmParams }
}
