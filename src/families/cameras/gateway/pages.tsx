/*
 * Holds the pages of a gateway and its cameras: the gateway's list, the detail page of one camera,
 * and a plain live picture. In the list, a play button leads straight to the live picture, but
 * only for a camera that is online and supports WebRTC. The detail page draws nothing of its own
 * and hands its props to one of two existing pages. The live page opens a single connection and
 * shares it between the stage, the sound tools and the full-screen button.
 */
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { StandaloneRowListItemComponent } from '../../../things/cards/rows'
import { NoDevices } from '../../../things/cards/NoDevices'
import { DetailPage } from '../../../things/detail/DetailPage'
import { detailScreen } from '../../../things/detail/detailScreen'
import { DeviceDrawing } from '../../../things/detail/DeviceDrawing'
import { findSubDevices } from '../../../things/kits/hub/subDevices'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import type { Thing } from '../../../things/model/Thing'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { Maximize, Play } from '../../../ui/icons'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { IOTCameraPlainDetailScreen } from '../p2p/LivePage'
import { ToolButton } from '../shared/ToolButtons'
import { useFullScreen } from '../shared/useFullScreen'
import { LiveStage, PhoneCameraScreen } from '../webrtc/LiveCameraScreen'
import { LiveFrame } from '../webrtc/LiveFrame'
import { ListenTool } from '../webrtc/ConnectionTools'
import { useLiveConnection } from '../webrtc/useLiveConnection'
import { gatewayViewer } from '../webrtc/viewers'
import { Questions } from './Questions'
import { CAMERA_GATEWAY_PROTOCOL } from './types'

/**
 * The label contains the camera's name, as a screen reader would otherwise read the same words for
 * each button in the list. The hitSlop of 8 on each side lets the circle of 44 react to touches on
 * an area of up to 60 by 60.
 */
const PlayButton = ({ name, onPress }: { name: string; onPress(): void }) => {
  const styles = pageStyles.use()
  return (
    <QXTouchableOpacity
      accessibilityLabel={I18n.t('CAMERA_GATEWAY_WATCH', { name })}
      hitSlop={8}
      style={styles.play}
      onPress={onPress}
    >
      <Play size={20} color={styles.sign.color as string} fill={styles.sign.color as string} />
    </QXTouchableOpacity>
  )
}

/** The cameras of a gateway, and how many it can hold. */
export const GatewayScreen = detailScreen(CAMERA_GATEWAY_PROTOCOL, ({ thing, navigation, protocol }) => {
  const styles = pageStyles.use()
  // Decides three things below: whether the drawing is on, the count in the text, and whether rows
  // or the empty note appear. With three cameras and the default limit, count is 3 and most is 32.
  const cameras = findSubDevices(thing)
  const watch = (camera: Thing) => navigation.push('GatewayCameraLiveScreen', { thing: camera })
  // some cameras don't support the WebRTC connection that this picture needs
  const canWatch = (camera: Thing) =>
    DeviceHelper.isOnline(camera) && DeviceFunctionCreator.isSupportWebrtcConnection(camera)
  return (
    <DetailPage
      hero={<DeviceDrawing thing={thing} isOn={cameras.length > 0} size={240} iconSize={240} />}
      word={I18n.t('CAMERA_GATEWAY_COUNT', { count: cameras.length, most: protocol.subDevMaxNum })}
    >
      {cameras.length ? (
        <View style={styles.list}>
          {cameras.map((camera) => (
            <StandaloneRowListItemComponent
              key={camera.deviceid}
              {...{ thing: camera, navigation }}
              control={canWatch(camera) && <PlayButton name={camera.name} onPress={() => watch(camera)} />}
            />
          ))}
        </View>
      ) : (
        <NoDevices
          drawing="noDevices"
          title={I18n.t('CAMERA_GATEWAY_EMPTY')}
          desc={I18n.t('CAMERA_GATEWAY_EMPTY_NOTE')}
        />
      )}
      <Questions />
    </DetailPage>
  )
})

/** The page of a gateway's camera: some use WebRTC, others their maker's direct link. */
export const GatewayCameraScreen = observer(function GatewayCameraScreen(
  props: ScreenProps<'Uiid171_GatewayCamera_DetailScreen'>,
) {
  const { thing } = props.route.params
  // Asks only for WebRTC support, not whether the camera is online as the play button does, so an
  // offline camera still gets its page. Both bodies take the same props.
  const Body = DeviceFunctionCreator.isSupportWebrtcConnection(thing) ? PhoneCameraScreen : IOTCameraPlainDetailScreen
  return <Body {...props} />
})

/** The live picture of a gateway's camera, with sound and full screen as the only controls. */
export const GatewayLiveScreen = observer(function GatewayLiveScreen(props: ScreenProps<'GatewayCameraLiveScreen'>) {
  const { navigation, route } = props
  const thing = useCurrentThing(route.params.thing, navigation)
  // Made here and not inside the stage, because the tools below the picture need the same
  // connection as the picture itself.
  const connection = useLiveConnection(navigation, gatewayViewer, thing, {})
  // The frame and the stage both get isFull, so they change their layout together. The button
  // below turns it on, and the stage turns it off through onLeaveFull.
  const [isFull, turnFull] = useFullScreen(navigation)
  // Only sets the look of the full-screen button. Its onPress asks connection.isEnabled again, so
  // a press on the resting button does nothing.
  const isResting = !connection.isEnabled
  // Built here as an element because LiveFrame decides where it goes. It has a floating ListenTool
  // of its own, apart from the one in the row of tools; both work on the same connection.
  const stage = (
    <LiveStage
      {...{ connection, navigation, isFull }}
      onLeaveFull={() => turnFull(false)}
      tools={<ListenTool isFloating connection={connection} />}
    />
  )
  return (
    <LiveFrame title={thing.name} {...{ navigation, isFull, stage }}>
      <View style={pageStyles.use().tools}>
        <ListenTool connection={connection} />
        <ToolButton
          name={I18n.t('CAMERA_FULL_SCREEN')}
          icon={Maximize}
          isResting={isResting}
          onPress={() => connection.isEnabled && turnFull(true)}
        />
      </View>
      <Questions />
    </LiveFrame>
  )
})

/**
 * The play button is a circle because its radius of 22 is half its side of 44. No view wears the
 * style sign: PlayButton reads the colour out of it, since the icon takes colours as props.
 */
const pageStyles = createStyles((colors) => ({
  list: { gap: HorizontalSize(20) },
  tools: { flexDirection: 'row' },
  play: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
    backgroundColor: colors.veilColor,
  },
  sign: { color: colors.highLightTextColor },
}))
