/*
 * Shows a tablet's live camera picture with its controls, in the page or in full screen. The thing
 * from the route gives both the reported state, which holds the lens and the battery, and the live
 * connection, whose phase decides what `VideoStage` shows. The finished stage is handed to
 * `LiveFrame`, with a second set of tools as its content. As an observer, the page renders again
 * when observable values that it reads change, such as the network state.
 */
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import type { ScreenProps } from '../../../core/module'
import { createStyles } from '../../../core/look/createStyles'
import { I18n } from '../../../core/texts/I18n'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { StreamView } from '../../../native/webrtc'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import { quietOptions, sendSetting } from '../../../things/settings/sendSetting'
import { Maximize, SwitchCamera } from '../../../ui/icons'
import { useOnce } from '../../../ui/touch/useOnce'
import { LensFacing, PIMRA_APP_PROTOCOL } from '../../panels/pimra/protocol'
import { ToolButton } from '../shared/ToolButtons'
import { useFullScreen } from '../shared/useFullScreen'
import { VideoStage } from '../shared/VideoStage'
import { BatteryMark } from '../webrtc/BatteryMark'
import { LiveFrame } from '../webrtc/LiveFrame'
import { ListenTool, PhotoTool, TalkTool } from '../webrtc/ConnectionTools'
import { writeRate } from '../shared/writeRate'
import type { LiveConnection } from '../webrtc/LiveConnection'
import { useLiveConnection } from '../webrtc/useLiveConnection'
import { tabletViewer } from '../webrtc/viewers'

/** The text in place of the picture if the tablet sends none: what may be the reason. */
const possibleReasons = [
  'PIMRA_APP_CAMERA_PROMPT_TITLE',
  'PIMRA_APP_CAMERA_PROMPT_PER',
  'PIMRA_APP_CAMERA_PROMPT_NET',
] as const

/**
 * Used twice: in the page and, with `isFloating`, on the picture in full screen. Both sets get the
 * same connection, so they act on the same sound and microphone.
 */
const Tools = (props: { connection: LiveConnection; isFloating?: boolean }) => (
  <>
    <PhotoTool {...props} />
    <TalkTool {...props} />
    <ListenTool {...props} name="CAMERA_SPEAKER" />
  </>
)

/** The live picture of a tablet's camera. */
export default observer(function PimraLiveVideoScreen(props: ScreenProps<'PimraLiveVideoScreen'>) {
  const { navigation, route } = props
  const thing = useCurrentThing(route.params.thing, navigation)
  const protocol = stateOf(thing, PIMRA_APP_PROTOCOL)
  const connection = useLiveConnection(navigation, tabletViewer, thing, { startsWithSound: true, isCallLike: true })
  const [isFull, turnFull] = useFullScreen(navigation)
  const { phase, isEnabled, remoteStream } = connection
  const lens = protocol?.lens_facing
  // Front turns to back, and any other value to front. Nothing is set locally: `lens` comes from
  // the thing's state, so the next press goes the other way only after that state has changed.
  const [isFlipping, flip] = useOnce(async () => {
    const lens_facing = lens === LensFacing.front ? LensFacing.back : LensFacing.front
    await sendSetting(thing, { lens_facing }, { ...quietOptions, byQueue: true })
  })
  // `VideoStage` shows these buttons only while playing and outside full screen, so nothing here
  // checks for that. The lens button is left out while no lens is reported, and a press on it does
  // nothing until the connection is enabled.
  const veil = (
    <>
      {lens && (
        <ToolButton
          isFloating
          name={I18n.t('CAMERA_SWITCH_LENS')}
          icon={SwitchCamera}
          busy={isFlipping}
          onPress={() => isEnabled && flip()}
        />
      )}
      <ToolButton isFloating name={I18n.t('CAMERA_FULL_SCREEN')} icon={Maximize} onPress={() => turnFull(true)} />
    </>
  )
  // With a network the prompt lists the three possible reasons, one to a line; without one it is
  // the connection's own text. The rate is never an empty text: 39,936 bytes per second become
  // "39.0kb/s". Passing `texts` also makes the stage keep the screen on while playing. A battery
  // of 0 counts as not reported and gets no mark.
  const stage = (
    <VideoStage
      {...{ phase, isFull, veil }}
      tools={<Tools isFloating connection={connection} />}
      onLeaveFull={() => turnFull(false)}
      waitText={I18n.t('connected_device_wait')}
      prompt={
        netWorkStore.network.isNetConnected
          ? possibleReasons.map((key) => I18n.t(key)).join('\n')
          : I18n.t(connection.promptTxt)
      }
      buttons={[{ name: I18n.t('CUSTOM_CAMERA_RETRY'), onPress: () => connection.retry() }]}
      texts={[writeRate(connection.bps)]}
      mark={phase === 'playing' && !!protocol?.battery && <BatteryMark percent={protocol.battery} />}
    >
      <StreamView stream={remoteStream} />
    </VideoStage>
  )
  return (
    <LiveFrame title={I18n.t('PIMRA_APP_LIVE_VIDEO')} {...{ navigation, isFull, stage }}>
      <View style={liveStyles.use().tools}>
        <Tools connection={connection} />
      </View>
    </LiveFrame>
  )
})

const liveStyles = createStyles(() => ({ tools: { flexDirection: 'row', alignItems: 'flex-end' } }))
