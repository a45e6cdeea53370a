/*
 * Edits what a one-channel device does when power returns, along with its delay and the user's own
 * light. All rows write to one draft, whose value is rendered straight back. The own light is
 * stored there in parts but handed to its editor as lamp params, so it is converted on the way out
 * and again on the way in.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useDraft } from '../../../things/changes/Draft'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import type { Params } from '../../../things/templates/template'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { renderChoices } from './renderChoices'
import { getLightChanges, writeOwnLight } from './ownLight'
import { DelaySwitchRow, DelayTimeRow } from './DelayRows'
import { defaultStartup, getChoices, powerOnOf, type PowerOnState, readPowerOn } from './powerOn'

/** Chooses what a device with one channel does when it gets power again. */
export default observer(function SingleDevicePowerOnScreen({
  navigation,
  route,
}: ScreenProps<'SingleDevicePowerOnScreen'>) {
  const { isSupportStartUpWithDelay: withDelay } = route.params
  const thing = useCurrentThing(route.params.thing, navigation)
  const draft = useDraft(() => powerOnOf(thing, withDelay))
  const state = draft.value
  // Back to lamp params for the editor; brightness defaults to 100, and without a stored light the
  // result is empty.
  const light = writeOwnLight(state)
  // `DelaySwitchRow` and `DelayTimeRow` share these props; each passes just the field it changes.
  const delay = { navigation, delay: state, onChange: (next: Partial<PowerOnState>) => draft.edit(next) }
  return (
    <Page navigation={navigation} title={I18n.t('ENERGIZING_STATE')} draft={draft}>
      <Group note={I18n.t('ENERGIZING_STATE_BOTTOM_SUMMARY')}>
        {renderChoices({
          choices: getChoices(thing, route.params, readPowerOn(thing).startup),
          picked: state.startup ?? defaultStartup,
          onPick: (startup) => draft.edit({ startup }),
          // Only changed parts reach the draft: going from brightness 40 to 90 edits `brightness`
          // alone, so a colour set meanwhile on another phone survives.
          renderOwnLight: () =>
            thing.template.settingTemplate.powerOnOffOtherOperators?.(navigation, thing, light, (own: Params) =>
              draft.edit(getLightChanges(light, own)),
            ),
        })}
      </Group>
      {withDelay && (
        <Group note={I18n.t('POWER_DELAY_DESC')}>
          <DelaySwitchRow {...delay} />
          {state.enableDelay === 1 && <DelayTimeRow {...delay} />}
        </Group>
      )}
    </Page>
  )
})
