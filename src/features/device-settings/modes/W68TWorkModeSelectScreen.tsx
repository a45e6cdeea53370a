/*
 * Lets the user choose a wall switch's work mode and sends it on "Save". A changed mode goes
 * through a fixed order: send, refresh over the local network, leave, then forget what belonged to
 * the old mode. Saving the current mode again only leaves the page.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { MDNSManager } from '../../../connectivity/lan/MDNSManager'
import { mdnsPath } from '../../../connectivity/lan/mdnsPath'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { WorkMode } from '../../../things/kits/relay/HBKN_M8_PROTOCOL'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { leave } from '../../../things/settings/choiceScreen'
import { sendSetting } from '../../../things/settings/sendSetting'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { forgetOldWork, workModes } from './workMode'

const lan = mdnsPath.LAN_CONTRO_WORKODE
/**
 * Metering is left out, so this page doesn't offer it although the shared list contains it.
 */
const modes = workModes.filter(({ id }) => id !== WorkMode.asMeter)

/** A wall switch turns its own channels, or a motor. */
export default observer(function W68TWorkModeSelectScreen({
  navigation,
  route,
}: ScreenProps<'W68TWorkModeSelectScreen'>) {
  const thing = useCurrentThing(route.params.thing, navigation)
  // Made a number, because the rows and the check in `save` compare with `===` and `!==`.
  const now = Number(thing.protocol['workMode'])
  const [mode, setMode] = useState(now)
  const save = async () => {
    const isOther = mode !== now
    // If sending fails, the page stays open with the choice kept, and nothing of the old mode is
    // forgotten.
    if (isOther && !(await sendSetting(thing, { workMode: mode }, { lan, onSuccess: () => undefined }))) return
    if (isOther) await MDNSManager.getInstance().getMdnsDataNow(thing)
    leave(navigation)
    // Comes after leaving, so the user doesn't wait for it on this page.
    if (isOther) await forgetOldWork(thing)
  }
  useHeader(navigation, I18n.t('WORKING_MODE'), I18n.t('SAVE'), save)
  return (
    <Page>
      <Group note={I18n.t('CHANGE_W6_WORK_MODE_TIPS')}>
        {modes.map(({ id, name }) => (
          <Row key={id} name={I18n.t(name)} picked={id === mode} onPress={() => setMode(id)} />
        ))}
      </Group>
    </Page>
  )
})
