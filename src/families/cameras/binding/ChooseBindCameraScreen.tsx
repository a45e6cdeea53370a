/*
 * Lists the home's cameras that the app can show and links the one that is pressed to the device
 * from the route. The current choice comes from bindCameraStore, which keeps one camera per
 * device, so another choice replaces the earlier link.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { RowList } from '../../../ui/page/RowList'
import { bindCameraStore } from './bindCameraStore'
import { CameraThingUtils } from './CameraThingUtils'

/** Chooses the camera that is linked to a device. */
export default observer(function ChooseBindCameraScreen(props: ScreenProps<'ChooseBindCameraScreen'>) {
  const { navigation, route } = props
  const thing = useCurrentThing(route.params.thing, navigation)
  // Undefined without a link; then no row is picked, as rows are compared with it by identity.
  const bound = bindCameraStore.findCamera(thing)
  return (
    <Page navigation={navigation} title={I18n.t('BIND_CAMERA_CHOOSE')} scrolls={false}>
      <RowList
        data={CameraThingUtils.getCameraThingList()}
        getKey={({ deviceid }) => deviceid}
        renderRow={(camera) => (
          <Row
            name={camera.name}
            icon={DeviceHelper.getDeviceIconByUiid(camera.uiid, camera.deviceid)}
            picked={camera === bound}
            onPress={() => {
              // The page closes without waiting for the storage. If saving fails, the store shows
              // a toast and the old link remains.
              void bindCameraStore.bind(thing, camera)
              navigation.goBack()
            }}
          />
        )}
        extraData={bound}
        note={I18n.t('BIND_CAMERA_NOTE', { name: thing.name })}
      />
    </Page>
  )
})
