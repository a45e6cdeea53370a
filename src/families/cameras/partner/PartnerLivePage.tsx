/*
 * Draws a camera's live picture with its tool buttons, and leaves the work to the one player that
 * `usePartnerPlayer` returns. Presses call the player, which sends commands through the view
 * handle that the `ref` of `MeariView` gives it. The view answers with messages to
 * `player.onMessage`, and these change the phase, the running tools and the prompt that the page
 * shows. The quality goes another way: the page passes it to the view as a prop. Only the open
 * direction pad is state of the page itself.
 */
import { useRef, useState } from 'react'
import { ScrollView, View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { columnWidth, HorizontalSize } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { MeariView } from '../../../native/views'
import { DetailHeader } from '../../../things/detail/DetailHeader'
import { detailScreen } from '../../../things/detail/detailScreen'
import { ListAndDetailTopAlertComponent } from '../../../things/detail/ListAndDetailTopAlertComponent'
import { Camera, Circle, History, Mic, Move, Pause, Play, Sparkles, Square, Volume2, VolumeX } from '../../../ui/icons'
import { Menu } from '../../../ui/overlays/Menu'
import { PtzPad } from '../shared/PtzPad'
import { RecordTimeView } from '../shared/RecordTimeView'
import { ToolButton } from '../shared/ToolButtons'
import { useTalkAtOnce } from '../shared/useTalkAtOnce'
import { VideoStage } from '../shared/VideoStage'
import { writeRate } from '../shared/writeRate'
import { MEARI_CAMERA } from './types'
import { usePartnerPlayer } from './usePartnerPlayer'

/** The live picture of a partner's camera with its tools. */
export default detailScreen(MEARI_CAMERA, function PartnerLivePage({ thing, protocol, navigation, params }) {
  const styles = pageStyles.use()
  // `play`, `toggleRecord`, `takePhoto`, `turn` and the other arrow fields of the player can be
  // handed to a button as they are. `pause` and `setSharpness` are ordinary methods and would lose
  // `this`, so they are called on `player` inside a function.
  const player = usePartnerPlayer(navigation, thing.deviceid)
  // The callbacks read `player` when they are called, not the values of this render. `toggleTalk`
  // would end a talk that is already on, so it is skipped while `isTalking` is true.
  useTalkAtOnce(
    params.isNeedTalk,
    () => player.phase === 'playing',
    () => player.isTalking || player.toggleTalk(),
  )
  // Refers to the plain view around the quality button, which can be measured to place the menu.
  const quality = useRef<View>(null)
  // Stays true when the picture stops. The pad is drawn only while the picture plays, so it comes
  // back by itself after a pause.
  const [isTurning, setTurning] = useState(false)
  const { phase, prompt, isRecording, isTalking, hasSound, sharpness } = player
  // Covers 'waiting' and 'prompt' as well as 'resting'. After a failed start the middle button
  // therefore offers "play" again, and while the picture loads it shows "play" too, but busy.
  const isResting = phase !== 'playing'
  // The position arrives in a callback, in coordinates of the window, so the menu can only be
  // shown from there. Without a mounted view nothing opens.
  const openQualityMenu = () =>
    quality.current?.measureInWindow((x, y, width, height) => {
      // The mark compares with the `sharpness` of the render in which the button was pressed. With
      // `sharpness` 0, the entry of level 1 is unmarked and that of level 0 is marked.
      const createMenuEntry = (title: 'high' | 'quality_balanced', level: number) => ({
        title: I18n.t(title),
        isSelected: sharpness === level,
        // Sends no command: the new value reaches the view through its `sharpness` prop. If the
        // camera refuses it, the player goes back to the last accepted value. With 0 accepted and
        // 1 chosen, a refusal makes both the prop and the button show 0 again.
        onPress: () => player.setSharpness(level),
      })
      Menu.show({ x, y, width, height }, [createMenuEntry('high', 1), createMenuEntry('quality_balanced', 0)], {
        direction: 'up',
      })
    })
  // The rate is in KB, so it is multiplied by 1024 for `writeRate`, and a rate of 0 shows no text.
  // The picture is 16:9: a column 320 wide gives a height of 180. Talking takes presses while
  // busy, because a second press cancels a talk that the camera hasn't confirmed yet.
  return (
    <View style={styles.page}>
      <DetailHeader />
      <ListAndDetailTopAlertComponent thing={thing} saysAge />
      <VideoStage
        phase={phase}
        onPlay={player.play}
        waitText={I18n.t('CAMERA_LOADING')}
        prompt={prompt && I18n.t(prompt)}
        buttons={[{ name: I18n.t('CUSTOM_CAMERA_RETRY'), onPress: player.play }]}
        texts={[player.rate > 0 && writeRate(player.rate * 1024)]}
        mark={isRecording && <RecordTimeView since={player.recordingSince} />}
      >
        <MeariView
          ref={(view) => void (player.view = view)}
          height={(columnWidth() * 9) / 16}
          cameraData={{ ...protocol.identity, name: thing.name }}
          sharpness={sharpness}
          onCameraMessage={player.onMessage}
        />
      </VideoStage>
      <ScrollView contentContainerStyle={styles.content}>
        <View style={styles.row}>
          <ToolButton
            name={I18n.t('CAMERA_RECORD')}
            icon={isRecording ? Square : Circle}
            isOn={isRecording}
            busy={player.busy.has('record')}
            isResting={isResting}
            onPress={player.toggleRecord}
          />
          <ToolButton
            isLarge
            name={I18n.t('CAMERA_TALK')}
            icon={Mic}
            isOn={isTalking}
            busy={player.busy.has('talk')}
            pressesWhileBusy
            isResting={isResting}
            onPress={player.toggleTalk}
          />
          <ToolButton
            name={I18n.t(isResting ? 'CAMERA_PLAY' : 'CAMERA_PAUSE')}
            icon={isResting ? Play : Pause}
            busy={phase === 'waiting'}
            onPress={() => (isResting ? player.play() : player.pause())}
          />
        </View>
        <View style={styles.row}>
          <ToolButton
            name={I18n.t('CAMERA_LISTEN')}
            icon={hasSound ? Volume2 : VolumeX}
            isOn={hasSound}
            isResting={isResting}
            onPress={player.toggleSound}
          />
          <ToolButton
            name={I18n.t('CAMERA_PHOTO')}
            icon={Camera}
            busy={player.busy.has('photo')}
            isResting={isResting}
            onPress={player.takePhoto}
          />
          <ToolButton
            name={I18n.t('CAMERA_TURN')}
            icon={Move}
            isOn={isTurning}
            isResting={isResting}
            onPress={() => setTurning(!isTurning)}
          />
          <View ref={quality} style={styles.quality}>
            <ToolButton
              name={I18n.t('CAMERA_QUALITY_SHORT')}
              icon={Sparkles}
              isOn={sharpness === 1}
              isResting={isResting}
              onPress={openQualityMenu}
            />
          </View>
          <ToolButton
            name={I18n.t('VIDEO_HISTORY')}
            icon={History}
            onPress={() => navigation.navigate('CameraVideoPlayBackScreen', { thing })}
          />
        </View>
        {isTurning && !isResting && <PtzPad onPressDirect={player.turn} />}
      </ScrollView>
    </View>
  )
})

/**
 * `flex-end` puts buttons of different heights on one lower edge. `quality` lets the measured view
 * grow with the free width of its row.
 */
const pageStyles = createStyles((colors) => ({
  page: { flex: 1, backgroundColor: colors.deviceDetailBg },
  content: { gap: HorizontalSize(44), padding: HorizontalSize(30), paddingTop: HorizontalSize(44) },
  row: { flexDirection: 'row', alignItems: 'flex-end' },
  quality: { flex: 1, flexDirection: 'row' },
}))
