/*
 * Runs one call for as long as the page is mounted. The page creates a `VoiceCallStore`, starts it
 * in an effect and hangs up in that effect's cleanup. What it draws follows the store's
 * observables, and the buttons call back into the store. Once the store sets `failureTips`, the
 * keys disappear, the reason is shown and the page goes back by itself after `closeDelay`.
 */
import { useIsFocused } from '@react-navigation/native'
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { Animated, StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { SchemeContext } from '../../../core/look/ColorSchemeUtil'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { useIsLow } from '../../../core/look/useIsLow'
import type { ScreenProps } from '../../../core/module'
import { useFront } from '../../../core/navigation/useFront'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { StreamView } from '../../../native/webrtc'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { Mic, MicOff, PhoneOff, Tablet, Volume2 } from '../../../ui/icons'
import { StatusBarScheme } from '../../../ui/headers/statusBar'
import { useLoop } from '../../../ui/small/useLoop'
import { QXText } from '../../../ui/text/QXText'
import { useFootLine } from '../../../ui/toasts/useFootLine'
import { callViewer } from '../webrtc/viewers'
import { CallControlButton } from './CallControlButton'
import { formatSecs2HMS } from './formatSecs2HMS'
import { VoiceCallState, VoiceCallStore } from './VoiceCallStore'

/** The page stays open for this long after the call, to show why it ended. */
const closeDelay = 2000

/** The line below the tablet's name. There is none while the user talks. */
function describeState({
  voiceCallState,
  failureTips,
  connectedOnce,
  callAnsweredOnce,
}: VoiceCallStore): TextKey | undefined {
  // This has to come first: after an answered call is hung up, `voiceCallState` is still
  // CALL_ANSWERED, and the reason would never be shown.
  if (failureTips) return failureTips
  if (voiceCallState === VoiceCallState.CALL_ANSWERED) return undefined
  // A connected call without an answer gives CALL_RINGING. An answered call whose connection drops
  // for a moment gives CALL_CONNECTING until it is back.
  return connectedOnce && !callAnsweredOnce ? 'CALL_RINGING' : 'CALL_CONNECTING'
}

/** Draws waves around the tablet while it rings. */
function Pulse({ isRinging }: { isRinging: boolean }) {
  const styles = callStyles.use()
  const wave = useLoop(isRinging, 1800)
  // While the wave runs from 0 to 1, the circle grows and fades together: halfway it has 1.3 times
  // its size and an opacity of 0.175.
  const scale = wave.interpolate({ inputRange: [0, 1], outputRange: [1, 1.6] })
  // Both ends are 0 when nothing rings, which hides the circle wherever the loop has stopped.
  const opacity = wave.interpolate({ inputRange: [0, 1], outputRange: [isRinging ? 0.35 : 0, 0] })
  return (
    <View style={styles.picture}>
      <Animated.View style={[styles.wave, { opacity, transform: [{ scale }] }]} />
      <View style={styles.disc}>
        <Tablet size={56} color="white" strokeWidth={1.4} />
      </View>
    </View>
  )
}

/** A call to a tablet. Leaving the page ends the call. */
export default observer(function VoiceCallScreen({ navigation, route }: ScreenProps<'VoiceCallScreen'>) {
  const styles = callStyles.use()
  const { top, bottom } = useSafeAreaInsets()
  const thing = useCurrentThing(route.params.thing, navigation)
  // The store is kept for the life of the page, together with the `thing` of the first render. A
  // different object later on changes the name that is shown, but not the call.
  const [call] = useState(() => new VoiceCallStore(thing, callViewer))
  const isFront = useIsFocused()
  // Going away leaves `isMicrophoneOn` as the user has set it, so the same choice applies again
  // when the page is back in front.
  useFront(
    navigation,
    () => call.setAway(false),
    () => call.setAway(true),
  )
  useEffect(() => {
    call.start()
    // `hangUp` is an arrow function and can be passed on without its store. Running it after the
    // call has ended does nothing, because `finish` returns as soon as there is a reason.
    return call.hangUp
  }, [call])
  const { failureTips, callAnsweredOnce, isMicrophoneOn, isSpeakerOn } = call
  // In spite of its name, `failureTips` is also set by an ordinary hang-up, as CALL_ENDED, so it
  // marks every call that is over.
  const isOver = Boolean(failureTips)
  useEffect(() => {
    // The delay runs only while the page is in front, so that `goBack` isn't called with another
    // page on top. If the page is covered during the delay, the timer is cleared, and the full two
    // seconds begin again on return.
    if (!isOver || !isFront) return undefined
    const timer = setTimeout(() => navigation.goBack(), closeDelay)
    return () => clearTimeout(timer)
  }, [isOver, isFront, navigation])
  const state = describeState(call)
  const isLow = useIsLow()
  const space = VerticalSize(isLow ? 80 : 180)
  const footLine = useFootLine()
  return (
    <SchemeContext value="dark">
      <StatusBarScheme color={styles.page.backgroundColor as string} />
      <View style={[styles.page, { paddingTop: top + space, paddingBottom: bottom + VerticalSize(isLow ? 32 : 80) }]}>
        <View style={styles.callee}>
          {!isLow && <Pulse isRinging={!isOver && !callAnsweredOnce} />}
          <QXText role="title" accessibilityRole="header" numberOfLines={2} style={styles.name}>
            {thing.name}
          </QXText>
          <QXText role="body" accessibilityRole="alert" style={styles.word}>
            {state && I18n.t(state)}
          </QXText>
          {callAnsweredOnce && (
            <QXText role="heading" digits style={styles.white}>
              {formatSecs2HMS(call.seconds)}
            </QXText>
          )}
        </View>
        <View aria-hidden style={styles.sound}>
          <StreamView stream={call.remoteStream} />
        </View>
        {!isOver && (
          <View {...footLine} style={styles.keys}>
            <CallControlButton
              icon={isMicrophoneOn ? Mic : MicOff}
              text={I18n.t('CALL_MICROPHONE')}
              isOn={isMicrophoneOn}
              onPress={call.toggleMicrophone}
            />
            <CallControlButton isRed icon={PhoneOff} text={I18n.t('CALL_HANG_UP')} onPress={call.hangUp} />
            <CallControlButton
              icon={Volume2}
              text={I18n.t('CALL_SPEAKER')}
              isOn={isSpeakerOn}
              onPress={call.toggleSpeaker}
            />
          </View>
        )}
      </View>
    </SchemeContext>
  )
})

/**
 * `sound` keeps the stream's view mounted but out of sight, at one by one point and fully
 * transparent. The minimum height of `word` holds the line's place when there is no text, so the
 * name and the time don't jump.
 */
const callStyles = createStyles(() => ({
  page: { flex: 1, justifyContent: 'space-between', paddingHorizontal: HorizontalSize(50), backgroundColor: '#101317' },
  callee: { alignItems: 'center', gap: VerticalSize(24) },
  picture: { width: HorizontalSize(240), height: HorizontalSize(240), marginBottom: VerticalSize(40) },
  wave: { ...StyleSheet.absoluteFill, borderRadius: radius.round, backgroundColor: 'white' },
  disc: {
    width: '100%',
    height: '100%',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
    backgroundColor: '#262c34',
  },
  name: { color: 'white', textAlign: 'center' },
  word: { color: 'rgba(255,255,255,0.7)', textAlign: 'center', minHeight: 22 },
  white: { color: 'white' },
  sound: { position: 'absolute', width: 1, height: 1, opacity: 0 },
  keys: { flexDirection: 'row', alignItems: 'flex-start' },
}))
