/*
 * Puts the list of recordings for the `did` of the route on a titled page, whose own scrolling is
 * off so that the list can handle it.
 */
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { Page } from '../../../ui/page/Page'
import { TFCardRecordListComponent } from './TFCardRecordListComponent'

export default function IOTCameraRecordListScreen({ navigation, route }: ScreenProps<'IOTCameraRecordListScreen'>) {
  return (
    <Page navigation={navigation} title={I18n.t('IOT_CAMERA_LOCAL_RECORD_BTN_TITLE')} scrolls={false}>
      <TFCardRecordListComponent did={route.params.did} navigation={navigation} isAboveSettings />
    </Page>
  )
}
