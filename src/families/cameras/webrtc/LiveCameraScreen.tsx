/*
 * Builds the full page of a camera watched over WebRTC: the picture on top, the main tools below
 * it, then either tiles or the controls that turn the camera. `createLiveScreen` makes one page
 * for each kind of camera from a viewer and a few options. The page opens a single
 * `LiveConnection` and hands it to its parts, which observe it and send their presses to it.
 * Commands that change a setting go through `useAsked`, which lets a button show that it is
 * waiting. Full screen hides everything but the stage, which then carries its own copy of the main
 * tools.
 */
import { observer } from 'mobx-react-lite'
import { type ReactNode, useEffect, useRef, useState } from 'react'
import { ScrollView, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { hasRoute } from '../../../core/registry'
import { I18n } from '../../../core/texts/I18n'
import { StreamView } from '../../../native/webrtc'
import { useAsked } from '../../../things/command/useAsked'
import { DetailHeader } from '../../../things/detail/DetailHeader'
import { type DetailProps, detailScreen } from '../../../things/detail/detailScreen'
import { DetailPage } from '../../../things/detail/DetailPage'
import { isMasked } from '../../../things/detail/DeviceMaskComponent'
import { ListAndDetailTopAlertComponent } from '../../../things/detail/ListAndDetailTopAlertComponent'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { LayoutGrid, Maximize, Sparkles } from '../../../ui/icons'
import { hasPanel, IOTCameraAccessoryPanel, PanelEntry } from '../p2p/accessories'
import type { Direction } from '../shared/directions'
import { describeForFeedback, feedbackPage } from '../shared/feedback'
import { ToolButton, ToolGrid, ToolTile } from '../shared/ToolButtons'
import { useFullScreen } from '../shared/useFullScreen'
import { useTalkAtOnce } from '../shared/useTalkAtOnce'
import { VideoStage } from '../shared/VideoStage'
import { BatteryMark } from './BatteryMark'
import { _onPressPTZDirect } from './commands'
import { ListenTool, PhotoTool, TalkTool } from './ConnectionTools'
import type { LiveConnection } from './LiveConnection'
import { writeRate } from '../shared/writeRate'
import { isReportedOn, liveTools, type OwnLamp, toggleParam, type ToolContext } from './tools'
import { useLiveConnection } from './useLiveConnection'
import type { Viewer } from './Viewer'
import { hubCameraViewer, phoneCameraViewer } from './viewers'

/** The props of each part of the page. */
interface PartProps extends DetailProps {
  connection: LiveConnection
}
interface StageProps extends Pick<DetailProps, 'navigation'> {
  connection: LiveConnection
  isFull: boolean
  onLeaveFull(): void
  /** The tools in full screen. */
  tools?: ReactNode
  /** Buttons that appear on the picture after a touch. */
  veil?: ReactNode
}

/** The picture of a live connection, with its state. */
export const LiveStage = observer(function LiveStage({ connection, navigation, ...props }: StageProps) {
  const { phase, promptTxt, bps, fps, batteryValue, remoteStream } = connection
  // The button for feedback exists only if its page is registered, so its `navigate` can't name a
  // route that isn't there.
  const buttons = [
    { name: I18n.t('CUSTOM_CAMERA_RETRY'), onPress: () => connection.retry() },
    ...(hasRoute(feedbackPage)
      ? [
          {
            name: I18n.t('CUSTOM_CAMERA_FEEDBACK'),
            onPress: () => navigation.navigate(feedbackPage, { device: describeForFeedback(connection.thing) }),
          },
        ]
      : []),
  ]
  // The battery is compared with `undefined`, so a level of 0 still gets its mark. The frame rate
  // is rounded first: 14.6 is shown as 15.
  return (
    <VideoStage
      {...{ phase, buttons, ...props }}
      waitText={I18n.t('connected_device_wait')}
      prompt={I18n.t(promptTxt)}
      texts={[I18n.t('CAMERA_FRAMES', { count: Math.round(fps) }), writeRate(bps)]}
      mark={phase === 'playing' && batteryValue !== undefined && <BatteryMark percent={batteryValue} />}
    >
      <StreamView stream={remoteStream} />
    </VideoStage>
  )
})

/** The main tools: picture quality, photo, talk, listen and full screen. */
const MainTools = observer(function MainTools(props: PartProps & { isFloating?: boolean; onFull?(): void }) {
  // `onFull` comes only from the upright page; the copy that floats in full screen gets none and
  // so has no button to enter it again.
  const { thing, connection, isFloating, onFull } = props
  const [changing, ask] = useAsked()
  // Resting describes how a button looks; the presses below test `isEnabled` again before they
  // send or open anything.
  const common = { isFloating, isResting: !connection.isEnabled }
  return (
    <>
      <ToolButton
        {...common}
        name={I18n.t('CAMERA_QUALITY_SHORT')}
        icon={Sparkles}
        isOn={isReportedOn(thing, 'sharpness')}
        busy={changing !== undefined}
        pressesWhileBusy
        onPress={() => connection.isEnabled && void ask('sharpness', toggleParam(thing, 'sharpness'))}
      />
      {DeviceFunctionCreator.isSupportPhoneCameraSnapshot(thing) && <PhotoTool {...{ connection, isFloating }} />}
      <TalkTool {...{ connection, isFloating }} />
      <ListenTool {...{ connection, isFloating }} />
      {onFull && (
        <ToolButton
          {...common}
          name={I18n.t('CAMERA_FULL_SCREEN')}
          icon={Maximize}
          onPress={() => connection.isEnabled && onFull()}
        />
      )}
    </>
  )
})

/**
 * Taken from `liveTools` itself, so the type follows that list.
 */
type Tool = (typeof liveTools)[number]
/** One of the tiles, as `liveTools` describes it. */
const OneTool = observer(function OneTool({
  tool,
  connection,
  ...context
}: ToolContext & { tool: Tool; connection: LiveConnection }) {
  const [asked, ask] = useAsked()
  // A tool may answer with a promise or with nothing. Only a promise is handed to `ask`, so a tool
  // that is done at once never shows as busy.
  const pressTool = () => {
    const answer = tool.press(context)
    if (answer instanceof Promise) void ask(tool.name, answer)
  }
  // A tool without `worksWithoutPicture` gives `undefined` here and rests while there is no
  // picture. One that returns true stays usable, and a resting tile is never drawn as on.
  const isResting = !connection.isEnabled && !tool.worksWithoutPicture?.(context.thing)
  const icon = tool.getIcon?.(context) ?? tool.icon
  return (
    <ToolTile
      name={I18n.t(tool.name)}
      isOn={tool.isOn?.(context) && !isResting}
      {...{ icon, isResting }}
      busy={asked !== undefined}
      pressesWhileBusy={Boolean(tool.isOn)}
      onPress={() => !isResting && pressTool()}
    />
  )
})

/** The tiles below the main tools. */
const MoreTools = observer(function MoreTools(props: PartProps & { lamp?: OwnLamp; onTurn(): void }) {
  // `lamp` travels through the tile into the context of each tool; it is undefined on pages
  // without their own lamp.
  const { thing, navigation, connection, lamp, onTurn } = props
  return (
    <ToolGrid>
      {liveTools
        .filter(({ isShown }) => isShown(thing))
        .map((tool) => (
          <OneTool key={tool.name} {...{ tool, connection, thing, navigation, lamp }} />
        ))}
      <PanelEntry device={thing} canTurn={connection.canTurn} hasPicture={connection.isEnabled} onPress={onTurn} />
    </ToolGrid>
  )
})

/** Replaces the tools while the user turns the camera. */
const TurningTools = observer(function TurningTools({ thing, connection, onEnd }: PartProps & { onEnd(): void }) {
  // Remembers the direction that was started, so that the stop names the same one. A ref is
  // enough, as nothing drawn depends on it.
  const pressed = useRef<Direction>(undefined)
  const startTurning = (direction: Direction) => {
    // Leaves `pressed` empty, so the release after an ignored press sends nothing.
    if (!connection.isEnabled) return
    pressed.current = direction
    void _onPressPTZDirect(thing, direction, true)
  }
  // Doesn't ask for `isEnabled`: if the picture is lost during a press, the camera must still be
  // told to stop. Clearing the direction afterwards keeps a release followed by closing the page
  // from sending a second stop.
  const stopTurning = () => {
    if (pressed.current) void _onPressPTZDirect(thing, pressed.current, false)
    pressed.current = undefined
  }
  const latest = useRef(stopTurning)
  // Runs after each render, so the ref holds the function that knows the current `thing`. Without
  // `void` the effect would return that function, and React would call it as a cleanup before the
  // next run, which would stop the camera in the middle of a press.
  useEffect(() => void (latest.current = stopTurning))
  useEffect(() => () => latest.current(), []) // stops the camera if the page closes while it is pressed
  return (
    <>
      <ToolGrid>
        <ToolTile name={I18n.t('CAMERA_ALL_TOOLS')} icon={LayoutGrid} onPress={onEnd} />
      </ToolGrid>
      <IOTCameraAccessoryPanel
        device={thing}
        canTurn={connection.canTurn}
        isResting={!connection.isEnabled}
        onPressPTZDirect={startTurning}
        onRelease={stopTurning}
      />
    </>
  )
})

/** How the pages of different cameras differ. */
interface PageOptions {
  /**
   * Fixed when the page is created, so pages of one kind that are open together share this viewer.
   */
  viewer: Viewer
  /** The lamp's button shows what was last pressed here, not what the camera reports meanwhile. */
  hasOwnLamp?: boolean
  /** A touch on the picture shows the button for full screen. */
  hasVeil?: boolean
  /** Shows hints in place of the picture while the camera is offline. */
  hasMask?: boolean
}

/** Creates the page of a camera that is watched over WebRTC. */
const createLiveScreen = ({ viewer, hasOwnLamp, hasVeil, hasMask }: PageOptions) =>
  detailScreen(function LiveCameraScreen(props) {
    const { thing, navigation, params } = props
    const styles = liveStyles.use()
    const { bottom } = useSafeAreaInsets()
    const connection = useLiveConnection(navigation, viewer, thing, { sendsMessages: true })
    // The check of `isTalking` is needed because `toggleTalk` switches: a second call would end
    // the talk that has just begun.
    useTalkAtOnce(
      params.isNeedTalk,
      () => connection.isEnabled,
      () => connection.isTalking || connection.toggleTalk(),
    )
    const [isFull, turnFull] = useFullScreen(navigation)
    // Stays true if the panel is no longer offered, for example when `canTurn` becomes false. The
    // tiles then replace the panel, which sends the stop for a pressed direction, and the panel
    // returns once it is offered again.
    const [isTurning, setTurning] = useState(false)
    // Reads the reported state once, for the first render; later reports don't change it. The hook
    // runs on pages without their own lamp too, because hooks can't be called conditionally.
    const [isLit, setLit] = useState(() => isReportedOn(thing, 'torch'))
    const lamp = hasOwnLamp ? { isOn: isLit, set: setLit } : undefined
    const parts = { ...props, connection }
    const onFull = () => turnFull(true)
    const isCovered = hasMask && isMasked(thing)
    useEffect(() => {
      if (isCovered) turnFull(false) // the page that replaces the picture is upright
    }, [isCovered, turnFull])
    // Has to stay below the hooks, as React needs the same hooks in each render, covered or not.
    if (isCovered) return <DetailPage /> // shows the hints by itself
    // The stage stays the second child whether or not the header is there, so going to full screen
    // and back doesn't mount the picture anew.
    return (
      <View style={styles.page}>
        {!isFull && (
          <>
            <DetailHeader />
            <ListAndDetailTopAlertComponent thing={thing} saysAge />
          </>
        )}
        <LiveStage
          {...{ connection, navigation, isFull }}
          onLeaveFull={() => turnFull(false)}
          tools={<MainTools {...parts} isFloating />}
          veil={
            hasVeil && <ToolButton isFloating name={I18n.t('CAMERA_FULL_SCREEN')} icon={Maximize} onPress={onFull} />
          }
        />
        {!isFull && (
          <ScrollView contentContainerStyle={[styles.content, { paddingBottom: bottom + VerticalSize(40) }]}>
            <View style={styles.tools}>
              <MainTools {...parts} onFull={onFull} />
            </View>
            {isTurning && hasPanel(thing, connection.canTurn) ? (
              <TurningTools {...parts} onEnd={() => setTurning(false)} />
            ) : (
              <MoreTools {...parts} lamp={lamp} onTurn={() => setTurning(true)} />
            )}
          </ScrollView>
        )}
      </View>
    )
  })

/** The page of an old phone that serves as a camera, or of a camera behind a gateway. */
export const PhoneCameraScreen = createLiveScreen({ viewer: phoneCameraViewer })
/** The page of a camera behind a home hub. */
export const HubCameraScreen = createLiveScreen({
  viewer: hubCameraViewer,
  hasOwnLamp: true,
  hasVeil: true,
  hasMask: true,
})

const liveStyles = createStyles((colors) => ({
  page: { flex: 1, backgroundColor: colors.deviceDetailBg },
  content: { gap: HorizontalSize(44), padding: HorizontalSize(30), paddingTop: HorizontalSize(44) },
  tools: { flexDirection: 'row', alignItems: 'flex-end' },
}))
