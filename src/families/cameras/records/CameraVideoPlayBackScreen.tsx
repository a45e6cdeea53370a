/*
 * Shows a camera's recordings, in tabs or as a single list. Whether the camera has the state of
 * `IOT_CAMERA_PROTOCOL` decides: with it there are tabs, and without it only the clips on this
 * phone. The partner's live page opens this screen too, passing its `thing`.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { QXTabView } from '../../../ui/lists/QXTabView'
import { Page } from '../../../ui/page/Page'
import { IOT_CAMERA_PROTOCOL } from '../p2p/protocol'
import { CloudRecords } from './CloudRecords'
import { PhoneClips } from './PhoneClips'
import { TFCardRecordListComponent } from './TFCardRecordListComponent'

/** A camera's recordings: in the cloud, on its card, on this phone. */
export default observer(function CameraVideoPlayBackScreen(props: ScreenProps<'CameraVideoPlayBackScreen'>) {
  const { navigation, route } = props
  const camera = useCurrentThing(route.params.thing, navigation)
  // Also supplies the `did` by which the card's recordings are read, so there can be no card tab
  // without it.
  const directCamera = stateOf(camera, IOT_CAMERA_PROTOCOL)
  const clips = <PhoneClips deviceid={camera.deviceid} navigation={navigation} />
  // The cloud tab comes first, but only if the camera supports it. There are thus two or three
  // tabs, and the position of the card tab isn't fixed.
  const getTabs = ({ did }: IOT_CAMERA_PROTOCOL) => [
    ...(DeviceFunctionCreator.isSupportCloudVideo(camera)
      ? [{ title: I18n.t('CAMERA_TAB_CLOUD'), content: <CloudRecords camera={camera} navigation={navigation} /> }]
      : []),
    { title: I18n.t('CAMERA_TAB_CARD'), content: <TFCardRecordListComponent did={did} navigation={navigation} /> },
    { title: I18n.t('CAMERA_TAB_PHONE'), content: clips },
  ]
  return (
    <Page navigation={navigation} title={I18n.t('VIDEO_HISTORY')} scrolls={false}>
      {directCamera ? <QXTabView tabList={getTabs(directCamera)} /> : clips}
    </Page>
  )
})
