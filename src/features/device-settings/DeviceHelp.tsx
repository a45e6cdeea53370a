/*
 * Shows a row for the manual and a group for the voice assistants, both of which fill in after the
 * first render. One effect starts two loads that don't wait for each other: the manual is read
 * back through `getUserManual`, while the platforms arrive in local state through the setter. A
 * press on the manual's row opens it inside the app.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { convertToCurrentLanguageUrl } from '../../connectivity/content/convertToCurrentLanguageUrl'
import type { Platform } from '../../connectivity/partners/voiceAssistants'
import type { ScreenNavigation } from '../../core/module'
import { netWorkStore } from '../../core/session/NetWorkStore'
import { I18n } from '../../core/texts/I18n'
import type { Thing } from '../../things/model/Thing'
import { Group } from '../../ui/page/Group'
import { Row } from '../../ui/page/Row'
import { toast } from '../../ui/toasts/ToastUtil'
import { getUserManual, loadUserManual } from './userManuals'
import { loadPlatforms } from './voice/platforms'
import { VoiceGroup } from './voice/VoiceGroup'

interface Props {
  thing: Thing
  navigation: ScreenNavigation
}

/** A device's manual and voice assistants. They come from the cloud, so they stand at the page's end and move no other row. */
export const DeviceHelp = observer(function DeviceHelp({ thing, navigation }: Props) {
  // Empty until `loadPlatforms` calls the setter, so `VoiceGroup` has to cope with an empty list.
  const [platforms, setPlatforms] = useState<Platform[]>([])
  const { deviceid, uiid } = thing
  useEffect(() => {
    void loadUserManual(thing)
    void loadPlatforms(uiid, setPlatforms)
  }, [deviceid]) // eslint-disable-line react-hooks/exhaustive-deps -- once for each device, not for each reload
  const manual = getUserManual(thing)
  const title = I18n.t('USER_MANUAL')
  const openManual = ({ productManualUrl, defaultLang, availableLangs }: NonNullable<typeof manual>) => {
    // Checked at the press and not while rendering: the row stays in place offline, and the user
    // gets a toast instead of a page that can't load.
    if (!netWorkStore.network.isNetConnected) return toast('NETWORK_DISABLE')
    navigation.push('SystemBrowserScreen', {
      title,
      webUrl: { uri: convertToCurrentLanguageUrl(productManualUrl, defaultLang, availableLangs) },
      alwaysOpenInApp: true,
      alwaysOpenWebview: true,
    })
  }
  return (
    <>
      <Group>{manual && <Row name={title} onPress={() => openManual(manual)} />}</Group>
      <VoiceGroup thing={thing} platforms={platforms} />
    </>
  )
})
