/*
 * Shows the page that runs the light show: the stage with the lamps, the start button and the
 * settings. These parts read and drive the shared `rhythmShow`, so a change in it redraws them
 * without being passed down. Opening the page loads the show, with a retry on failure, while a
 * separate effect looks after Wi-Fi, the microphone and the end of the show.
 */
import { reaction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { ActivityIndicator, View } from 'react-native'
import { PairCheckUtil } from '../../../connectivity/pairing/PairCheckUtil'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import type { ScreenNavigation, ScreenProps } from '../../../core/module'
import { LogUtil } from '../../../core/log/LogUtil'
import { AppStateStore } from '../../../core/session/AppStateStore'
import { I18n } from '../../../core/texts/I18n'
import { watchNetwork } from '../../../native/network'
import { keepAwake } from '../../../native/services'
import { ChoiceBar } from '../../../ui/page/ChoiceBar'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { Lightbulb, Pause, Play } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import { EmptyState, ErrorState } from '../../../ui/small/EmptyState'
import { QXText } from '../../../ui/text/QXText'
import { Ring } from '../../../ui/touch/marks'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { LevelSlider } from '../shared/LevelSlider'
import { mayListen } from '../shared/mayListen'
import { SENSIBILITY_HIGH, SENSIBILITY_LOW, SENSIBILITY_NORMAL } from './analyser'
import { DarkPage } from './DarkPage'
import { rhythmShow } from './RhythmShow'
import { Stage } from './Stage'

/** The time before the question for the microphone, so that the page is visible first. */
const microphoneDelay = 500

/**
 * Asks the user for Wi-Fi and the microphone, which the show needs. Ends the show when the page closes or the app goes into
 * the background.
 */
function useWifiAndMicrophone(navigation: ScreenNavigation): void {
  useEffect(() => {
    let dialog: { close(): void } | undefined
    let question: ReturnType<typeof setTimeout> | undefined
    // `mayListen` can answer after the page has closed; without this flag, `pop` would then close
    // whatever page is on top.
    let isHere = true
    const askForMicrophone = async () => {
      if (!(await mayListen()) && isHere) navigation.pop()
    }
    // This can be called many times, so both branches must bear repetition: `??=` keeps a second
    // dialog from opening over the first.
    const stopNetwork = watchNetwork(({ isConnected, type }) => {
      if (isConnected && type === 'wifi') {
        dialog?.close()
        // Cleared so that the next loss of Wi-Fi can open a new dialog.
        dialog = undefined
        // `question` is never reset, so the microphone is asked for once per run of this effect,
        // even if Wi-Fi goes and comes back.
        question ??= setTimeout(askForMicrophone, microphoneDelay)
      } else
        dialog ??= DialogUtil.createNormalDialog({
          desc: I18n.t('PLEASE_CONNECT_WIFI'),
          cancelText: I18n.t('RHYTHM_BACK'),
          confirmText: I18n.t('CONNET_PRIPLE'),
          cancelCallBack: () => navigation.pop(),
          confirmCallBack() {
            PairCheckUtil.goSetting()
            // The dialog stays while the user is in the settings; the watcher closes it once Wi-Fi
            // is there.
            return 'stayOpen'
          },
          customColorScheme: 'dark',
        })
    })
    // Reacts to a change into the background. Coming back starts nothing here; the user presses
    // the button again.
    const stopState = reaction(
      () => AppStateStore.appState,
      (state) => state === 'background' && rhythmShow.stop(),
    )
    const allowSleep = keepAwake()
    return () => {
      // A question already on its way can't be recalled, so the flag covers it; `clearTimeout`
      // covers one still waiting, and does nothing if there is none.
      isHere = false
      clearTimeout(question)
      stopNetwork()
      stopState()
      dialog?.close()
      rhythmShow.stop()
      allowSleep()
    }
  }, [navigation])
}

/**
 * Starts or stops the show, by its state. While it is starting, a ring replaces the icon, but the
 * label and the press are already those of stopping, so a start can be broken off.
 */
const StartButton = observer(function StartButton() {
  const styles = showStyles.use()
  const isStopped = rhythmShow.state === 'stopped'
  const Icon = isStopped ? Play : Pause
  return (
    <View style={styles.middle}>
      <QXTouchableOpacity
        accessibilityLabel={I18n.t(isStopped ? 'RHYTHM_START' : 'RHYTHM_PAUSE')}
        timeOutInterval={-1}
        style={styles.start}
        onPress={() => (isStopped ? void rhythmShow.start() : rhythmShow.stop())}
      >
        {rhythmShow.state === 'starting' ? (
          <Ring size={HorizontalSize(64)} color={styles.sign.color} />
        ) : (
          <Icon size={HorizontalSize(64)} color={styles.sign.color} />
        )}
      </QXTouchableOpacity>
      <QXText role="note" aria-hidden={!isStopped} style={[styles.tip, !isStopped && styles.unseen]}>
        {I18n.t('RHYTHM_LIVE_TIP')}
      </QXText>
    </View>
  )
})

/**
 * `as const` keeps the texts as literal types, so that `I18n.t` accepts them as keys.
 */
const sensitivities = [
  { value: SENSIBILITY_LOW, text: 'RHYTHM_SENSITIVITY_LOW' },
  { value: SENSIBILITY_NORMAL, text: 'RHYTHM_SENSITIVITY_MEDIUM' },
  { value: SENSIBILITY_HIGH, text: 'RHYTHM_SENSITIVITY_HIGH' },
] as const

/** The settings of the show: brightness, sensitivity and colours. */
const Settings = observer(function Settings({ navigation }: { navigation: ScreenNavigation }) {
  const styles = showStyles.use()
  // Read from the show and not copied into local state, so a value the show takes back after a
  // refusal by the cloud is seen here too.
  const { maxBrightness, sensitivity } = rhythmShow.setting
  const sensitivityName = I18n.t('RHYTHM_LIVE_SENSITIVITY')
  return (
    <Group>
      <View style={styles.setting}>
        <LevelSlider
          label="RHYTHM_MAXIMUM_BRIGHTNESS"
          value={maxBrightness}
          onChange={(next, isLast) => rhythmShow.change({ maxBrightness: next }, isLast)}
        />
      </View>
      <View style={styles.setting}>
        <QXText role="row">{sensitivityName}</QXText>
        <ChoiceBar
          label={sensitivityName}
          value={sensitivity}
          choices={sensitivities.map(({ value, text }) => ({ value, text: I18n.t(text) }))}
          onPress={(next) => rhythmShow.change({ sensitivity: next })}
        />
      </View>
      <Row name={I18n.t('RHYTHM_LIVE_SCENE')} onPress={() => navigation.push('RhythmLiveSceneScreen')} />
    </Group>
  )
})

/** The content of the page, once the show is loaded. */
const ShowControls = observer(function ShowControls({ navigation }: { navigation: ScreenNavigation }) {
  const styles = showStyles.use()
  const { lights, group, state } = rhythmShow
  // Used by the empty state and by the row below the settings. The row is locked unless the show
  // is stopped.
  const editLights = () => navigation.push('RhythmLiveEditScreen')
  return (
    <>
      {group && (
        <QXText role="heading" style={styles.group}>
          {group.name}
        </QXText>
      )}
      {lights.length ? (
        <Stage lights={lights} />
      ) : (
        <EmptyState
          icon={Lightbulb}
          title={I18n.t('RHYTHM_LIVE_NO_DEVICE_TIP')}
          buttonText={I18n.t('RHYTHM_LIVE_EDIT')}
          onPress={editLights}
        />
      )}
      <StartButton />
      <Settings navigation={navigation} />
      {lights.length > 0 && (
        <Group>
          <Row
            name={I18n.t('RHYTHM_LIVE_EDIT')}
            value={lights.length}
            disabled={state !== 'stopped'}
            onPress={editLights}
          />
        </Group>
      )}
    </>
  )
})

/** The light show: the phone listens to music, and the lamps follow it. */
export default observer(function RhythmLiveScreen({ navigation, route }: ScreenProps<'RhythmLiveScreen'>) {
  const opener = route.params?.deviceid
  // Counts the retries. `failed` holds the number of the try that failed, so no reset is needed:
  // after try 0 fails, 0 === 0 shows the error; pressing retry makes `tries` 1, and the spinner is
  // back at once.
  const [tries, setTries] = useState(0)
  const [failed, fail] = useState<number>()
  useWifiAndMicrophone(navigation)
  useEffect(() => {
    // Serves both ways of failing: `load` giving false, without an error to log, and `load`
    // rejecting with one. It hides the state of the same name.
    const failed = (error?: Error) => {
      if (error) LogUtil.error('RhythmLiveScreen ', error.message)
      fail(tries)
    }
    void rhythmShow.load(opener).then((isThere) => isThere || failed(), failed)
  }, [opener, tries])
  return (
    <DarkPage navigation={navigation} title={I18n.t('RHYTHM_LIVE')}>
      {rhythmShow.isLoaded ? (
        <ShowControls navigation={navigation} />
      ) : failed === tries ? (
        <ErrorState onRetry={() => setTries(tries + 1)} />
      ) : (
        <ActivityIndicator color="white" accessibilityLabel={I18n.t('LOADING')} />
      )}
    </DarkPage>
  )
})

/**
 * `sign` styles no view; the icon and the ring on the button read its colour.
 */
const showStyles = createStyles((colors) => ({
  group: { textAlign: 'center' },
  middle: { alignItems: 'center', gap: VerticalSize(24) },
  start: {
    width: HorizontalSize(168),
    height: HorizontalSize(168),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
    backgroundColor: colors.buttonBackgroundColor,
  },
  sign: { color: colors.buttonTitleColor },
  tip: { textAlign: 'center' },
  unseen: { opacity: 0 }, // hidden, but it keeps its room
  setting: { gap: VerticalSize(16), padding: HorizontalSize(28) },
}))
