/*
 * Shows the player for recordings of a storage card and connects it to the controls. All playing
 * state lives in one observable `CardPlayer`: the screen reads phase, progress and busy marks from
 * it, and presses go back to its methods. The screen itself only holds the full-screen state and
 * derives the title from the current record, so both the title and the buttons follow when the
 * player moves on.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { useFront } from '../../../core/navigation/useFront'
import { I18n } from '../../../core/texts/I18n'
import { joinMoment, writeDay } from '../../../core/util/words'
import { RecordView } from '../../../native/views'
import { Camera, Maximize, SkipBack, SkipForward } from '../../../ui/icons'
import { Page, useHeader } from '../../../ui/page/Page'
import { useFullScreen } from '../shared/useFullScreen'
import { CardPlayer } from './CardPlayer'
import { readCardRecord } from './cardContent'
import { PlayerFrame } from './PlayerFrame'

/** Plays recordings of a camera's storage card, one after the other. */
export default observer(function IOTCameraRecordScreen(props: ScreenProps<'IOTCameraRecordScreen'>) {
  const { navigation, route } = props
  // Created once from the first route parameters. Later changes of them don't reach the player.
  const [player] = useState(() => new CardPlayer(route.params))
  // What `open` returns serves as the cleanup of the effect, so it runs when the screen goes away.
  useEffect(() => player.open(), [player])
  // These methods are passed without their object, like `toggle`, `seek` and `retry` below, so
  // they must stay bound to the player.
  useFront(navigation, player.onSeen, player.onCovered)
  const [isFull, turnFull] = useFullScreen(navigation)
  const { at, time } = readCardRecord(player.record)
  const title = time ? joinMoment(writeDay(at), time) : I18n.t('CAMERA_TIME_UNKNOWN')
  useHeader(navigation, title)
  // The header would take room from the picture in full screen.
  useEffect(() => navigation.setOptions({ headerShown: !isFull }), [navigation, isFull])
  return (
    <Page scrolls={false}>
      <PlayerFrame
        phase={player.phase}
        prompt={I18n.t('CAMERA_CLIP_FAILED')}
        buttons={[{ name: I18n.t('CUSTOM_CAMERA_RETRY'), onPress: player.retry }]}
        hasCover={player.hasBegun}
        onToggle={player.toggle}
        isToggling={player.busy.has('toggle')}
        place={player.progress}
        length={player.allTime}
        onSeek={player.seek}
        sides={[
          {
            name: I18n.t('CAMERA_BEFORE'),
            icon: SkipBack,
            busy: player.busy.has('before'),
            disabled: !player.canStep(-1),
            // The direction has to match the one given to `canStep`, which disables the button
            // when there is nowhere to go.
            onPress: () => player.step(-1),
          },
          {
            name: I18n.t('CAMERA_NEXT'),
            icon: SkipForward,
            busy: player.busy.has('next'),
            disabled: !player.canStep(1),
            onPress: () => player.step(1),
          },
        ]}
        tools={[
          {
            name: I18n.t('CAMERA_PHOTO'),
            icon: Camera,
            busy: player.busy.has('photo'),
            disabled: player.isError || !player.hasBegun,
            onPress: player.takePhoto,
          },
          { name: I18n.t('CAMERA_FULL_SCREEN'), icon: Maximize, onPress: () => turnFull(true) },
        ]}
        isFull={isFull}
        onLeaveFull={() => turnFull(false)}
      >
        {player.isShown && <RecordView />}
      </PlayerFrame>
    </Page>
  )
})
