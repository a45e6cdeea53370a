/*
 * Shows the live picture of a device's linked camera as a card that opens the camera's own page
 * when touched. BoundCamera looks the camera up in bindCameraStore, and getPicture picks one of
 * three components by the camera's protocol or abilities. Each of them holds its own player,
 * session or connection and ties it to the navigation, so that the video follows whether the page
 * is in front.
 */
import { observer } from 'mobx-react-lite'
import { type ReactNode, useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { columnWidth, HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { CameraView, MeariView } from '../../../native/views'
import { openThing } from '../../../things/cards/openThing'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { P2pSession } from '../p2p/P2pSession'
import { IOT_CAMERA_PROTOCOL } from '../p2p/protocol'
import { readCamera } from '../p2p/readCamera'
import { MEARI_CAMERA } from '../partner/types'
import { usePartnerPlayer } from '../partner/usePartnerPlayer'
import { useFront } from '../../../core/navigation/useFront'
import { VideoStage } from '../shared/VideoStage'
import { CardPicture, createCardConnection } from '../webrtc/CardPicture'
import { bindCameraStore } from './bindCameraStore'

interface Props {
  camera: Thing
  navigation: ScreenNavigation
}
/** The picture of a camera with a direct link to the phone. */
const DirectPicture = observer(function DirectPicture({ camera, navigation }: Props) {
  // The initializer runs once per mount, so redraws keep the same session. The camera's data is
  // read through a function, when the session asks for it, not copied here.
  const [session] = useState(() => new P2pSession(() => readCamera(camera)))
  useFront(
    navigation,
    () => session.focus(),
    () => session.blur(),
  )
  // The native view is mounted only once the session has a link and says that it is shown; until
  // then the stage stands alone with its phase and prompt.
  const { phase, prompt, isShown, link } = session
  return (
    <VideoStage phase={phase} waitText={I18n.t('connected_device_wait')} prompt={prompt && I18n.t(prompt)}>
      {isShown && link && <CameraView p2pInfo={link} />}
    </VideoStage>
  )
})

/** The picture of a partner's camera. If the camera asks for a code, it can be watched only on its own page. */
const PartnerPicture = observer(function PartnerPicture({ camera, navigation }: Props) {
  const player = usePartnerPlayer(navigation)
  const { phase, prompt, sharpness } = player
  // The height keeps the picture at 16:9: a column 320 wide gives 180. If the camera has no state
  // yet, the spread adds nothing and cameraData holds just the name.
  return (
    <VideoStage phase={phase} waitText={I18n.t('CAMERA_LOADING')} prompt={prompt && I18n.t(prompt)}>
      <MeariView
        ref={(view) => void (player.view = view)}
        height={(columnWidth() * 9) / 16}
        cameraData={{ ...stateOf(camera, MEARI_CAMERA)?.identity, name: camera.name }}
        sharpness={sharpness}
        onCameraMessage={player.onMessage}
      />
    </VideoStage>
  )
})

/**
 * The picture of a camera that is reached over WebRTC. The connection is created once per mount,
 * then opened and closed through useFront.
 */
const WebrtcPicture = observer(function WebrtcPicture({ camera, navigation }: Props) {
  const [connection] = useState(() => createCardConnection(camera))
  useFront(
    navigation,
    () => connection.open(),
    () => connection.close(),
  )
  return <CardPicture connection={connection} />
})

/**
 * The order matters: a camera with one of the two protocols gets that picture, even if it supports
 * WebRTC too. A camera that fits none of the three gets a resting stage without a video.
 */
function getPicture(props: Props): ReactNode {
  if (stateOf(props.camera, IOT_CAMERA_PROTOCOL)) return <DirectPicture {...props} />
  if (stateOf(props.camera, MEARI_CAMERA)) return <PartnerPicture {...props} />
  if (DeviceFunctionCreator.isSupportWebrtcConnection(props.camera)) return <WebrtcPicture {...props} />
  return <VideoStage phase="resting" />
}

/** The live picture of the camera that the user has linked to this device. Stands at the top of the device's page. */
export const BoundCamera = observer(function BoundCamera(props: { thing: Thing; navigation: ScreenNavigation }) {
  const { thing, navigation } = props
  const styles = boundStyles.use()
  // Nothing is drawn without a link, or when the linked camera isn't among the known things.
  const camera = bindCameraStore.findCamera(thing)
  if (!camera) return null
  // The key remounts the picture when another camera is linked. Without it, the session or
  // connection in the component's state would still belong to the previous camera.
  return (
    <QXTouchableOpacity
      accessibilityLabel={I18n.t('BIND_CAMERA_OPEN', { name: camera.name })}
      activeOpacity={0.85}
      style={styles.frame}
      onPress={() => openThing(navigation, camera)}
    >
      <View key={camera.deviceid} style={styles.picture}>
        {getPicture({ camera, navigation })}
      </View>
    </QXTouchableOpacity>
  )
})

/**
 * The picture takes no touches, so that a press on the video reaches the frame and opens the
 * camera. The hidden overflow clips the video to the frame's round corners.
 */
const boundStyles = createStyles(() => ({
  frame: {
    marginHorizontal: HorizontalSize(30),
    marginTop: HorizontalSize(8),
    marginBottom: HorizontalSize(20),
    borderRadius: radius.card,
    overflow: 'hidden',
  },
  picture: { pointerEvents: 'none' },
}))
