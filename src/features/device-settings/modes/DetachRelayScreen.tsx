/*
 * Shows one switch for `relaySeparation` and sends it when the user saves. The page closes if
 * sending succeeds; otherwise it stays open with the user's choice kept.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { sendSetting } from '../../../things/settings/sendSetting'
import { isSeparated } from '../../../things/settings/triggers'
import { Group } from '../../../ui/page/Group'
import { closePage } from '../../../ui/page/leaving'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'

const notes = ['DETACH_RELAY_DESC_1', 'DETACH_RELAY_DESC_2', 'DETACH_RELAY_DESC_3'] as const

/** Lets the wired switch only report presses, without switching the relay. Nothing is sent before "Save". */
export default observer(function DetachRelayScreen({ navigation, route }: ScreenProps<'DetachRelayScreen'>) {
  const thing = useCurrentThing(route.params.thing, navigation)
  const now = isSeparated(thing)
  // The state stays undefined until the user flips the switch, and the default `now` applies
  // meanwhile. An untouched page thus follows the device if its setting changes elsewhere.
  const [isOn = now, setOn] = useState<boolean>()
  const save = async () => {
    // The device gets a number: 1 for detached, 0 for attached.
    if (await sendSetting(thing, { relaySeparation: Number(isOn) })) closePage(navigation)
  }
  // Flipping the switch there and back makes `isOn` equal to `now` again, so nothing counts as
  // changed.
  useHeader(navigation, I18n.t('SWITCH_MODE_TEXT'), I18n.t('SAVE'), save, isOn !== now)
  return (
    <Page>
      <Group note={notes.map((note) => `•  ${I18n.t(note)}`).join('\n')}>
        <Row name={I18n.t('DETACH_RELAY')} on={isOn} onToggle={setOn} />
      </Group>
    </Page>
  )
})
