/*
 * Offers two rows for the tablet in the route. The first asks `mayTalk` for the microphone and
 * opens the call page only if the answer is yes, while the second opens the list of earlier calls
 * without a check. Both pages get the same `thing`.
 */
import { LogUtil } from '../../../core/log/LogUtil'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { History, Phone } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { useOnce } from '../../../ui/touch/useOnce'
import { Row } from '../../../ui/page/Row'
import { toast } from '../../../ui/toasts/ToastUtil'
import { mayTalk } from '../shared/CameraPermissionUtil'

/** Calls a tablet, or opens the list of earlier calls. */
export default function VoiceCallLaunchScreen({ navigation, route }: ScreenProps<'VoiceCallLaunchScreen'>) {
  const { thing } = route.params
  const [busy, call] = useOnce(async () => {
    if (await mayTalk()) {
      // `mayTalk` is awaited, and the user may have left this page in the meantime. Without the
      // check, a call would start on top of whatever page they have moved on to.
      if (navigation.isFocused()) navigation.navigate('VoiceCallScreen', { thing })
      return
    }
    LogUtil.info('VoiceCallLaunchScreen ', 'no microphone')
    toast('LEAK_PERMISSION')
  })
  return (
    <Page navigation={navigation} title={I18n.t('VOICE_CALL')}>
      <Group>
        <Row
          icon={Phone}
          name={I18n.t('VOICE_CALL')}
          description={thing.name}
          busy={busy}
          onPress={() => void call()}
        />
        <Row
          icon={History}
          name={I18n.t('CALL_RECORDS')}
          onPress={() => navigation.navigate('VoiceCallRecordsScreen', { thing })}
        />
      </Group>
    </Page>
  )
}
