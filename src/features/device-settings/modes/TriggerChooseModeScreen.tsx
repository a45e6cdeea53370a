/*
 * Shows the current values of two relay settings and opens a page for each. It sends nothing
 * itself: both values are derived from the current thing on each render, and the pages it opens do
 * the changing.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { getTriggerModeName, isSeparated } from '../../../things/settings/triggers'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'

/** Leads to two settings of a relay: what its wired switch does, and whether it switches the relay at all. */
export default observer(function TriggerChooseModeScreen({
  navigation,
  route,
}: ScreenProps<'TriggerChooseModeScreen'>) {
  const thing = useCurrentThing(route.params.thing, navigation)
  useHeader(navigation, I18n.t('SWITCH_MODE_TEXT'))
  // There may be no name for the device's mode. The row then gets that empty result as its value,
  // and no text is looked up.
  const mode = getTriggerModeName(thing)
  return (
    <Page>
      <Group>
        <Row
          name={I18n.t('MODE_TEXT')}
          value={mode && I18n.t(mode)}
          onPress={() => navigation.push('TriggerModeScreen', { thing })}
        />
        <Row
          name={I18n.t('DETACH_RELAY')}
          value={I18n.t(isSeparated(thing) ? 'EBABLED_TEXT' : 'CLOSE_TEXT')}
          onPress={() => navigation.push('DetachRelayScreen', { thing })}
        />
      </Group>
    </Page>
  )
})
