/*
 * Lets the user pick a whole number of seconds and turns it into the params of the device's own
 * protocol, which are sent on "Save". The page is left only after sending succeeds.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { leave } from '../../../ui/page/leaving'
import { sendSetting } from '../../../things/settings/sendSetting'
import { Page, useHeader } from '../../../ui/page/Page'
import { Scrollpicker } from '../../../ui/pickers/Scrollpicker'

const most = 10
const usual = 5
/** Devices count in half seconds. */
const perSecond = 2

/** How long a device takes to come up to its power. */
export default observer(function DeviceSlowStartScreen({ navigation, route }: ScreenProps<'DeviceSlowStartScreen'>) {
  const thing = useCurrentThing(route.params.thing, navigation)
  // Starts with the value that the picker is given below, so both agree before the user scrolls.
  const [seconds, setSeconds] = useState(usual)
  const save = async () => {
    // Converts seconds to half seconds: 5 becomes 10, and the longest choice, 10, becomes 20.
    const params = thing.protocol.getSlowStart!(perSecond * seconds)
    if (await sendSetting(thing, params, { onSuccess: () => undefined })) leave(navigation)
  }
  useHeader(navigation, I18n.t('STARTUP_TIME'), I18n.t('SAVE'), save, seconds !== usual || undefined)
  // One row more than `most`, as the list begins at 0. A row's index is therefore its number of
  // seconds.
  const rows = Array.from({ length: most + 1 }, (_, count) => `${count} ${I18n.t('INCHING_SETTING_SECOND')}`)
  return (
    <Page>
      <Scrollpicker list={rows} value={usual} onChange={(_column, index) => setSeconds(index)} />
    </Page>
  )
})
