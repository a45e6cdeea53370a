/*
 * Builds the live page of a camera with a direct link to the phone, in two variants that differ in
 * the maker's logo. `useLive` creates one session and one set of tools per page, and both are
 * handed down as props to the picture, the main tools and the tiles. Those parts are observers: a
 * press calls a tool or the session, and the changed state draws them again. The session follows
 * whether the page is in front, while the tools live until it closes. The template's params decide
 * which controls appear.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { ScrollView, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { hasRoute } from '../../../core/registry'
import { I18n } from '../../../core/texts/I18n'
import { writeTime } from '../../../core/util/words'
import { onNativeEvent } from '../../../native/events'
import { CameraView } from '../../../native/views'
import { commandThing } from '../../../things/command/commandThing'
import { BrandLogo } from '../../../things/detail/BrandLogo'
import { DetailHeader } from '../../../things/detail/DetailHeader'
import { type DetailProps, detailScreen } from '../../../things/detail/detailScreen'
import { ListAndDetailTopAlertComponent } from '../../../things/detail/ListAndDetailTopAlertComponent'
import { getIconMap } from '../../../things/kits/buttonIcons'
import type { Thing } from '../../../things/model/Thing'
import { toCurrent } from '../../../things/model/useCurrentThing'
import { isSharable } from '../../../things/sharing/isSharable'
import { openSharing } from '../../../things/sharing/openSharing'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import {
  Activity,
  Camera,
  Circle,
  FlipVertical,
  History,
  LayoutGrid,
  Maximize,
  Mic,
  Radar,
  Share2,
  Sparkles,
  Square,
  Volume2,
  VolumeX,
} from '../../../ui/icons'
import { toast } from '../../../ui/toasts/ToastUtil'
import { useOnce } from '../../../ui/touch/useOnce'
import { RecordTimeView } from '../shared/RecordTimeView'
import { describeForFeedback, feedbackPage } from '../shared/feedback'
import { ToolButton, ToolGrid, ToolTile } from '../shared/ToolButtons'
import { useFront } from '../../../core/navigation/useFront'
import { useFullScreen } from '../shared/useFullScreen'
import { useTalkAtOnce } from '../shared/useTalkAtOnce'
import { VideoStage } from '../shared/VideoStage'
import { writeRate } from '../shared/writeRate'
import { hasPanel, IOTCameraAccessoryPanel, PanelEntry } from './accessories'
import { CameraTools } from './CameraTools'
import { P2pSession } from './P2pSession'
import { IOT_CAMERA_PROTOCOL } from './protocol'
import { readCamera } from './readCamera'

/**
 * Adds this page's options to the shared template type. All are optional, and an absent `hide…` or
 * `hidden…` option leaves its control visible.
 */
declare module '../../../things/templates/template' {
  interface ScreenPropsTemplate {
    /** Asks the camera whether it can turn. */
    sendVersionCheck?: boolean
    /** On Android the camera is turned through the cloud. */
    ptzByWs?: boolean
    /** Shows the camera's time on the picture. */
    showVideoTimestampForSDK?: boolean
    hiddenTalk?: boolean
    /**
     * Also counts for the recordings tile, which then needs cloud videos or a memory card to
     * appear.
     */
    hideVideoRecord?: boolean
    hideSnapShot?: boolean
    hiddenVoice?: boolean
    /**
     * Overrules a camera that can turn: tiles, panel and swipes all go through `canTurn`.
     */
    hidePTZ?: boolean
    hideFeedBack?: boolean
  }
}

/**
 * Not every build has to register this page, so the tile that leads to it asks `hasRoute` first.
 */
const motionPage = 'IOTCameraMotionSettingScreen'

type LiveProps = DetailProps & { protocol: IOT_CAMERA_PROTOCOL }
/** The props of each part of the page. */
interface PartProps extends LiveProps {
  session: P2pSession
  tools: CameraTools
}

/**
 * The camera must be able to turn and the template must not hide it. The session learns the first
 * part while it runs, so the answer can change on an open page.
 */
const canTurn = ({ session, params }: PartProps): boolean => session.canTurn && !params.hidePTZ

/** Creates the page's session and tools. The session runs while the page is in front. */
function useLive({ thing, navigation, params }: LiveProps): Pick<PartProps, 'session' | 'tools'> {
  // The function form of `useState` runs once per mounted page. Creating these during each render
  // would open new sessions and subscriptions, and lose a running clip.
  const [live] = useState(() => {
    // Passed as a function, so the session can read the camera's link anew whenever it needs it.
    const session = new P2pSession(() => readCamera(thing), {
      asksForMotor: params.sendVersionCheck,
      // With too many viewers there is no picture to wait for, so confirming the message leaves
      // the page.
      onCrowded: () =>
        void DialogUtil.createNormalDialog({
          desc: I18n.t('IOT_CAMERA_LOGIN_PERSON_TOO_MUCH'),
          confirmCallBack: () => navigation.goBack(),
        }),
    })
    // `toCurrent` is applied at each use, so the tools don't hold on to the thing the page was
    // opened with.
    return { session, tools: new CameraTools(session, () => toCurrent(thing)) }
  })
  const { session, tools } = live
  // Leaving the front only blurs the session; the same session is focused again on return.
  useFront(
    navigation,
    () => session.focus(),
    () => session.blur(),
  )
  // Runs when the page closes, not when it merely loses the front. A clip that is still being
  // written keeps the tools subscribed until it is stored.
  useEffect(() => () => tools.dispose(), [tools])
  // The check of `isTalking` matters because `toggleTalk` would switch off a conversation that is
  // already running.
  useTalkAtOnce(
    params.isNeedTalk,
    () => session.isPlaying,
    () => session.isTalking || tools.toggleTalk(),
  )
  return live
}

/** The camera's time, if it sends one with the picture. */
function useTimestamp(did: string, isWanted = false): string | undefined {
  const [time, setTime] = useState<number>()
  // The returned function ends the subscription, so a new `did` or a changed option doesn't leave
  // the old listener behind.
  useEffect(() => {
    if (!isWanted) return undefined
    // The event reaches listeners for every camera, so those with another `did` are passed over.
    return onNativeEvent('onVideoUpdateTimestamp', (event) => event.did === did && setTime(event.timestamp))
  }, [did, isWanted])
  // Stays undefined until the first event, so the picture shows no time before the camera has sent
  // one.
  return time === undefined ? undefined : writeTime(time)
}

/** The main tools: talk, listen, photo, clip and full screen. */
const MainTools = observer(function MainTools(props: PartProps & { isFloating?: boolean; onFull?(): void }) {
  // Drawn both below the picture and, floating, on top of it in full screen. Only the first use
  // passes `onFull`, so the full screen button is missing where it would have no effect.
  const { session, tools, params, isFloating, onFull } = props
  // Talk and listen refine this below: while they are on they don't rest, so they can be switched
  // off without a picture. They also accept presses while busy, which is how a waiting start is
  // cancelled.
  const isResting = !tools.isEnabled
  const common = { isResting, isFloating }
  return (
    <>
      {!params.hideVideoRecord && (
        <ToolButton
          {...common}
          name={I18n.t('CAMERA_RECORD')}
          icon={tools.isRecording ? Square : Circle}
          isOn={tools.isRecording}
          busy={tools.busy.has('record') || tools.isSaving}
          onPress={tools.toggleRecord}
        />
      )}
      {!params.hideSnapShot && (
        <ToolButton
          {...common}
          name={I18n.t('CAMERA_PHOTO')}
          icon={Camera}
          busy={tools.busy.has('photo')}
          onPress={tools.takePhoto}
        />
      )}
      {!params.hiddenTalk && (
        <ToolButton
          {...common}
          isLarge
          name={I18n.t('CAMERA_TALK')}
          icon={Mic}
          isOn={session.isTalking}
          isResting={isResting && !session.isTalking}
          busy={tools.busy.has('talk')}
          pressesWhileBusy
          onPress={tools.toggleTalk}
        />
      )}
      {!params.hiddenVoice && (
        <ToolButton
          {...common}
          name={I18n.t('CAMERA_LISTEN')}
          icon={session.isListening ? Volume2 : VolumeX}
          isOn={session.isListening}
          isResting={isResting && !session.isListening}
          busy={tools.busy.has('listen')}
          pressesWhileBusy
          onPress={tools.toggleListen}
        />
      )}
      {onFull && <ToolButton name={I18n.t('CAMERA_FULL_SCREEN')} icon={Maximize} onPress={onFull} />}
    </>
  )
})

type CustomButtonRecord = Thing['tags']['buttonIconConfig'][number]
/** A button that the camera's owner has added. */
const CustomButton = observer(function CustomButton({
  thing,
  tools,
  button,
}: PartProps & { button: CustomButtonRecord }) {
  // An icon number that isn't in the map falls back to the first icon, so the button stays usable.
  const { icon, offline_icon } = getIconMap()[button.iconIndex] ?? getIconMap()[0]!
  const [busy, press] = useOnce(async () => {
    const { id } = button
    // The button's id is sent as the key, and success is only announced if the command returns
    // something truthy.
    if (await commandThing(thing, { key: id }, { byQueue: true, about: `key ${id}` })) toast('SUCCED')
  })
  // Without a picture the tile changes its icon, and the press handler ignores presses as well.
  const isResting = !tools.isEnabled
  return (
    <ToolTile
      name={button.name}
      icon={isResting ? offline_icon : icon}
      {...{ busy, isResting }}
      onPress={() => !isResting && press()}
    />
  )
})

/** The tiles below the main tools: picture quality, recordings, turning, sharing, detection and the owner's buttons. */
const MoreTools = observer(function MoreTools(props: PartProps & { onTurn(): void }) {
  const { thing, navigation, params, protocol, session, tools, onTurn } = props
  // Any value other than HIGH counts as standard, so the next press then asks for high.
  const isHigh = protocol.sharpness === IOT_CAMERA_PROTOCOL.SHARPNESS.HIGH
  const hasVideos = DeviceFunctionCreator.isSupportCloudVideo(thing)
  // One source of recordings is enough. A camera with `hideVideoRecord` and no cloud videos still
  // gets the tile if it supports a memory card.
  const hasRecordings = hasVideos || !params.hideVideoRecord || DeviceFunctionCreator.isSupportCameraSDCardStatus(thing)
  const changeSharpness = () => {
    // High goes to 0 and anything else to 1. The protocol is set before the session is told, as
    // the session gets its camera's data through a callback and should find the new value there.
    protocol.setSharpness(isHigh ? 0 : 1)
    session.changeDefinition()
  }
  // Returns a press handler for pages that need nothing but the thing.
  const opens = (route: string) => () => navigation.navigate(route, { thing })
  return (
    <ToolGrid>
      <ToolTile
        name={I18n.t(isHigh ? 'CUSTOM_CAMERA_HIGH_DEFINITION' : 'CUSTOM_CAMERA_STANDARD_DEFINITION')}
        icon={Sparkles}
        isOn={isHigh}
        onPress={changeSharpness}
      />
      {hasRecordings && hasRoute('CameraVideoPlayBackScreen') && (
        <ToolTile name={I18n.t('VIDEO_HISTORY')} icon={History} onPress={opens('CameraVideoPlayBackScreen')} />
      )}
      <PanelEntry device={thing} canTurn={canTurn(props)} hasPicture={tools.isEnabled} onPress={onTurn} />
      <ToolTile
        name={I18n.t('IOT_CAMERA_OVER_TURN')}
        icon={FlipVertical}
        isOn={tools.isFlipped}
        busy={tools.busy.has('flip')}
        onPress={tools.flip}
      />
      {isSharable(thing) && hasRoute('AddDeviceShareAccessScreen') && (
        <ToolTile name={I18n.t('SHARE_DEVICE')} icon={Share2} onPress={() => openSharing(navigation, thing)} />
      )}
      {hasVideos && (
        <ToolTile name={I18n.t('EVENT_DETECTION')} icon={Radar} onPress={opens('CameraEventDetectionScreen')} />
      )}
      {hasVideos && hasRoute(motionPage) && (
        <ToolTile
          name={I18n.t('MEARI_MOTION_CHECK')}
          icon={Activity}
          onPress={() => navigation.navigate(motionPage, { thing, did: protocol.did })}
        />
      )}
      {DeviceFunctionCreator.isSupportEditButton(thing) &&
        thing.tags.buttonIconConfig.map((button) => <CustomButton key={button.id} {...props} button={button} />)}
    </ToolGrid>
  )
})

/** The live picture with its texts, and in full screen the main tools. */
const Stage = observer(function Stage(props: PartProps & { isFull: boolean; onLeaveFull(): void }) {
  const { protocol, params, session, tools, isFull, onLeaveFull } = props
  const { link, phase, prompt, isShown, bps } = session
  // Events are only listened for if the template asks for the camera's time.
  const time = useTimestamp(protocol.did, params.showVideoTimestampForSDK)
  // Retry is offered in any case; feedback needs both a template that doesn't hide it and a
  // registered page.
  const buttons = [
    { name: I18n.t('CUSTOM_CAMERA_RETRY'), onPress: () => session.retry() },
    ...(!params.hideFeedBack && hasRoute(feedbackPage)
      ? [
          {
            name: I18n.t('CUSTOM_CAMERA_FEEDBACK'),
            onPress: () => props.navigation.navigate(feedbackPage, { device: describeForFeedback(props.thing) }),
          },
        ]
      : []),
  ]
  const battery = protocol.battery
  // Entries may be undefined or false when there is nothing to show. A battery at 0 percent is
  // still written, as only undefined counts as unknown, while a rate of 0 is left out.
  const texts = [
    time,
    bps > 0 && writeRate(bps),
    battery !== undefined && I18n.t('CAMERA_BATTERY', { percent: battery }),
  ]
  // The native view exists only while the session wants it shown and has a link. The recording
  // mark reads `startRecordTime`, which isn't observable; it works because the tools set it before
  // `isRecording`, whose change draws the mark. Swipes on a camera that can't turn do nothing.
  return (
    <VideoStage
      {...{ phase, buttons, texts, isFull, onLeaveFull }}
      prompt={prompt && I18n.t(prompt)}
      waitText={I18n.t('connected_device_wait')}
      mark={tools.isRecording && <RecordTimeView since={tools.startRecordTime} />}
      tools={<MainTools {...props} isFloating />}
      onSwipe={(direction) => canTurn(props) && void tools.turn(direction, params.ptzByWs)}
    >
      {isShown && link && <CameraView p2pInfo={link} />}
    </VideoStage>
  )
})

/** The page of a camera with a direct link to the phone, with or without the maker's logo. */
const createLivePage = (hasLogo: boolean) =>
  detailScreen(IOT_CAMERA_PROTOCOL, function LivePage(props) {
    const { thing, navigation, params } = props
    const styles = pageStyles.use()
    const { bottom } = useSafeAreaInsets()
    // Must be called once, here: the picture and the tools below it have to share one session.
    const live = useLive(props)
    const [isFull, turnFull] = useFullScreen(navigation)
    // Only the wish to see the turning panel. If the panel has nothing to offer any more, the
    // usual tiles return although this is still true.
    const [isTurning, setTurning] = useState(false)
    const parts = { ...props, ...live }
    // The parts around the picture are switched with `!isFull &&`, which keeps `Stage` at the same
    // place among its siblings. React therefore keeps it mounted, and entering full screen doesn't
    // restart the native view.
    return (
      <View style={styles.page}>
        {!isFull && (
          <>
            <DetailHeader />
            <ListAndDetailTopAlertComponent thing={thing} saysAge />
            {hasLogo && <BrandLogo thing={thing} />}
          </>
        )}
        <Stage {...parts} isFull={isFull} onLeaveFull={() => turnFull(false)} />
        {!isFull && (
          <ScrollView contentContainerStyle={[styles.content, { paddingBottom: bottom + VerticalSize(40) }]}>
            <View style={styles.tools}>
              <MainTools {...parts} onFull={() => turnFull(true)} />
            </View>
            {isTurning && hasPanel(thing, canTurn(parts)) ? (
              <>
                <ToolGrid>
                  <ToolTile name={I18n.t('CAMERA_ALL_TOOLS')} icon={LayoutGrid} onPress={() => setTurning(false)} />
                </ToolGrid>
                <IOTCameraAccessoryPanel
                  device={thing}
                  canTurn={canTurn(parts)}
                  isResting={!live.tools.isEnabled}
                  onPressPTZDirect={(direction) => live.tools.turn(direction, params.ptzByWs)}
                />
              </>
            ) : (
              <MoreTools {...parts} onTurn={() => setTurning(true)} />
            )}
          </ScrollView>
        )}
      </View>
    )
  })

/**
 * Both variants are created once, when the module loads. A component created during a render would
 * be a new type each time, and React would mount the page again.
 */
export const IOTCameraDetailScreen = createLivePage(true)
export const IOTCameraPlainDetailScreen = createLivePage(false)

const pageStyles = createStyles((colors) => ({
  page: { flex: 1, backgroundColor: colors.deviceDetailBg },
  content: { gap: HorizontalSize(44), padding: HorizontalSize(30), paddingTop: HorizontalSize(44) },
  tools: { flexDirection: 'row', alignItems: 'flex-end' },
}))
