/*
 * Edits the wall switch of one channel as a draft and returns it through `switchModeCallBack`. The
 * route brings the settings of all channels, and the page reads and replaces just the two keys of
 * its `outlet`. The header's "Save" gets `isChanged`, which compares the draft with the values
 * from the route.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { triggerModes } from '../../../things/settings/triggers'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'

/** Sets how the wall switch of one channel works. Gives the choice back to `WorkModeEditor`, which saves it. */
export default observer(function SwitchModeSettingScreen({
  navigation,
  route,
}: ScreenProps<'SwitchModeSettingScreen'>) {
  const { outlet, swMode, swReverse, switchModeCallBack } = route.params
  const thing = useCurrentThing(route.params.thing, navigation)
  // Outlet 1 gives `swMode_01` and `swReverse_01`.
  const modeKey = `swMode_0${outlet}` as keyof typeof swMode
  const reverseKey = `swReverse_0${outlet}` as keyof typeof swReverse
  const [mode, setMode] = useState(swMode[modeKey])
  const [isReversed, setReversed] = useState(swReverse[reverseKey] === 1)
  const save = () => {
    // Copies both objects and replaces one key in each, so the other channel's settings return as
    // they came. The route allows null for the callback.
    switchModeCallBack?.({ ...swMode, [modeKey]: mode }, { ...swReverse, [reverseKey]: Number(isReversed) })
    // Takes two pages off the stack: this one and the one beneath, which is the choice of channel
    // when `WorkModeEditor` started the way here.
    navigation.pop(2)
  }
  const isChanged = mode !== swMode[modeKey] || isReversed !== (swReverse[reverseKey] === 1)
  useHeader(navigation, DeviceHelper.getDeviceChannelName(thing, outlet), I18n.t('SAVE'), save, isChanged)
  return (
    <Page>
      <Group>
        {triggerModes.map(({ id, name, description }) => (
          <Row
            key={id}
            name={I18n.t(name)}
            description={I18n.t(description)}
            picked={id === mode}
            onPress={() => setMode(id)}
          />
        ))}
      </Group>
      <Group note={I18n.t('SWITCH_REVERSE_NOTE')}>
        <Row name={I18n.t('SWITCH_REVERSE')} on={isReversed} onToggle={setReversed} />
      </Group>
    </Page>
  )
})
