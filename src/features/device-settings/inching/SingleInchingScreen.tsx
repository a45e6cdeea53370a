/*
 * Edits the inching setting of a whole device through one draft made by `inchingOf`. The rows read
 * from `draft.value` and write back with `draft.edit`, and the page receives the draft itself to
 * handle saving. Unlike the page for several channels, no entry has to be looked up by outlet.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useDraft } from '../../../things/changes/Draft'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { HelpLink } from './HelpLink'
import { inchingOf } from './inching'
import { InchingStateRow, InchingTimeRow } from './InchingRows'

/** Sets inching for a device with one channel: it switches back by itself after a short time. */
export default observer(function SingleInchingScreen({ navigation, route }: ScreenProps<'SingleInchingScreen'>) {
  const { supportAction, supportHour } = route.params
  const thing = useCurrentThing(route.params.thing, navigation)
  const draft = useDraft(() => inchingOf(thing))
  // Taken from the draft and not from `thing`, so that the rows show edits that aren't saved yet.
  const { pulse, pulseWidth, action } = draft.value
  // Anything but exactly "on" counts as off and hides the rows for time and state.
  const isOn = pulse === 'on'
  // If the state can be chosen, the device may switch on as well as off, so the title speaks of
  // switching back.
  const title = I18n.t(supportAction ? 'INCHING_BACK' : 'INCHING_SETTING')
  return (
    <Page navigation={navigation} title={title} draft={draft} bottom={<HelpLink navigation={navigation} />}>
      <Group note={I18n.t(supportAction ? 'INCHING_ACTION_NOTE' : 'WHEN_INCHING_MODE')}>
        <Row name={title} on={isOn} onToggle={(next) => draft.edit({ pulse: next ? 'on' : 'off' })} />
        {isOn && (
          <InchingTimeRow
            {...{ navigation, supportHour }}
            time={pulseWidth}
            onChange={(time) => draft.edit({ pulseWidth: time })}
          />
        )}
        {isOn && supportAction && (
          <InchingStateRow state={action} onChange={(state) => draft.edit({ action: state })} />
        )}
      </Group>
    </Page>
  )
})
