/*
 * Shows the phone's permission for notices as one row, with the button that deletes all messages
 * at the bottom. The hook checks the permission and keeps the answer; a press on the row either
 * asks the system or leads to the phone's settings, and the row follows the stored answer.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { AppStateStore } from '../../../core/session/AppStateStore'
import { I18n } from '../../../core/texts/I18n'
import { type PermissionAnswer, PermissionsModule } from '../../../native/permissions'
import { BellRing } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { PermissionManager } from '../../../ui/permissions/PermissionManager'
import { CleanMessageListComponent } from './CleanMessageListComponent'

/** Whether the phone shows the app's notices. `change` asks the user to allow them, or opens the phone's settings. */
function usePermission() {
  // Undefined until the first check has answered; the row then shows no value.
  const [answer, setAnswer] = useState<PermissionAnswer>()
  const { appState } = AppStateStore
  // The check runs again when the app's state changes, so a choice made in the phone's settings
  // shows after the return. A failed check keeps the earlier answer.
  useEffect(() => {
    void PermissionsModule.checkNotifications().then(setAnswer, () => undefined)
  }, [appState])
  const change = async () => {
    // Only "denied" is asked again. If that changes nothing, or the answer was another one such as
    // "granted", both values are equal and the settings open. A change from "denied" to "granted"
    // is just stored.
    const next = answer === 'denied' ? await PermissionsModule.requestNotifications() : answer
    if (next === answer) await PermissionManager.jumpToSystemAppSetting()
    else setAnswer(next)
  }
  return { answer, change }
}

/** Shows whether the phone lets notices through, and can delete all messages. */
export default observer(function MessageCenterSettingScreen({ navigation }: ScreenProps<'MessageCenterSettingScreen'>) {
  useHeader(navigation, I18n.t('MESSAGE_SETTINGS'))
  const { answer, change } = usePermission()
  const isAllowed = answer === 'granted' || answer === 'unavailable' // old Android versions have no such permission
  return (
    <Page bottom={<CleanMessageListComponent />}>
      <Group note={I18n.t('MESSAGE_PHONE_NOTICES_DESC')}>
        <Row
          name={I18n.t('MESSAGE_PHONE_NOTICES')}
          icon={BellRing}
          value={answer && I18n.t(isAllowed ? 'MESSAGE_PHONE_NOTICES_ON' : 'MESSAGE_PHONE_NOTICES_OFF')}
          onPress={() => void change()}
        />
      </Group>
    </Page>
  )
})
