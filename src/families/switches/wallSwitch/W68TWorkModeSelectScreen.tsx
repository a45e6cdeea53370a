/*
 * Switches a wall switch between its work modes. The page shows the device's current mode until
 * the user picks another, then sends the picked one on save. Leaving motor mode needs a
 * confirmation first, and the page closes once the mode is saved.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { mdnsPath } from '../../../connectivity/lan/mdnsPath'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { WorkMode } from '../../../things/kits/relay/HBKN_M8_PROTOCOL'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import { Group } from '../../../ui/page/Group'
import { closePage } from '../../../ui/page/leaving'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { askToLeaveMotor, sendWork, wallModes } from '../relay/workMode'
import { BASIC_W6_PROTOCOL } from './protocol'

/**
 * Handed to sendWork as the path for sending over the local network.
 */
const lan = mdnsPath.LAN_CONTRO_WORKODE

/** Chooses whether a wall switch turns its own channels on and off, or drives a motor. */
export default observer(function W68TWorkModeSelectScreen({
  navigation,
  route,
}: ScreenProps<'W68TWorkModeSelectScreen'>) {
  const thing = useCurrentThing(route.params.thing, navigation)
  // Read again on each render, so a mode changed elsewhere also updates the comparison that
  // decides whether there is something to save.
  const now = stateOf(thing, BASIC_W6_PROTOCOL)?.workMode
  const [mode = now, setMode] = useState<number>() // follows the device until the user chooses
  const save = async () => {
    // Asked only when the device is in motor mode now. Refusing sends nothing and keeps the user's
    // pick on the page.
    if (now === WorkMode.asMotor && !(await askToLeaveMotor())) return
    // Closing hangs on onSaved and not on the end of the await, so a send that doesn't save leaves
    // the page open.
    await sendWork(thing, { workMode: mode }, { lan, onSaved: () => closePage(navigation) })
  }
  useHeader(navigation, I18n.t('WORKING_MODE'), I18n.t('SAVE'), save, mode !== now)
  return (
    <Page>
      <Group note={I18n.t('CHANGE_W6_WORK_MODE_TIPS')}>
        {wallModes.map(({ id, name }) => (
          <Row key={id} name={I18n.t(name)} picked={id === mode} onPress={() => setMode(id)} />
        ))}
      </Group>
    </Page>
  )
})
