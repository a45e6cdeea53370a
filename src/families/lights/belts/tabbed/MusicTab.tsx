/*
 * Offers the music patterns and the sensitivity, and sends each change as one set of parameters
 * that also turns the belt on. While the belt plays music, the slider sends through its own drag
 * sender. Otherwise its value waits in local state and goes out with the next pattern pressed.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize } from '../../../../core/look/measures'
import { radius } from '../../../../core/look/type'
import { I18n } from '../../../../core/texts/I18n'
import { commandThing } from '../../../../things/command/commandThing'
import { ModeTiles } from '../../../../things/kits/appliance/ModeTiles'
import { useDragSender } from '../../../../things/kits/pacer/DragSender'
import { Activity, AudioLines, Moon, Waves } from '../../../../ui/icons'
import { useAsked } from '../../../../things/command/useAsked'
import type { RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL } from '../protocol/BELT_PROTOCOL'
import { beltModes } from '../protocol/state'
import { getPace } from '../../linked/getPace'
import { LevelSlider } from '../../shared/LevelSlider'

/** The patterns in which an LED strip follows music, in the order of its numbers for them. */
const patterns = [
  { text: 'RHYTHM_PULSE', icon: Activity },
  { text: 'RHYTHM_WAVE', icon: Waves },
  { text: 'RHYTHM_SPECTRUM', icon: AudioLines },
  { text: 'RHYTHM_CALM', icon: Moon },
] as const

/** Lets the user choose how an LED strip follows music, and how sensitive its microphone is. */
export const RhythmPicker = observer(function RhythmPicker({ belt }: { belt: RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL }) {
  const { thing } = belt
  const isPlaying = belt.isOn() && belt.mode === beltModes.rhythm
  const { rhythmMode, rhythmSensitive } = belt.getRhythmMode()
  // chosen while the belt isn't playing music; it is sent with the next pattern
  const [nextSensitivity, setNextSensitivity] = useState<number>()
  // Later spreads win: first the belt's own values, then a waiting sensitivity, then the change
  // itself. With 50 on the belt, 80 waiting and a press on the third tile, the result has
  // `rhythmMode` 2 and `rhythmSensitive` 80.
  const toParams = (change: object) => ({
    ...belt.turnOn(),
    ...belt.getRhythmMode(),
    ...(!isPlaying && nextSensitivity !== undefined && { rhythmSensitive: nextSensitivity }),
    ...change,
  })
  const drag = useDragSender<number>({
    thing,
    pace: getPace(thing),
    toParams: (next) => toParams({ rhythmSensitive: next }),
  })
  const [asked, ask] = useAsked<number>()
  const playPattern = async (id: number) => {
    // A second press on the pattern that is still being asked for is dropped. The waiting
    // sensitivity is cleared only after a success, so a refused command leaves it in place for the
    // next press.
    if (id !== asked && (await ask(id, commandThing(thing, toParams({ rhythmMode: id })))))
      setNextSensitivity(undefined)
  }
  // Nothing is sent unless music is playing, because `toParams` includes `turnOn()`: moving the
  // slider would otherwise switch on a belt that is off.
  const setSensitivity = (next: number, isLast: boolean) =>
    isPlaying ? drag[isLast ? 'end' : 'move'](next) : setNextSensitivity(next)
  // The pattern asked for is marked until the answer is there, then the belt's own. Without music
  // no tile is marked, although the belt still has a `rhythmMode`.
  const shown = asked ?? (isPlaying ? rhythmMode : undefined)
  return (
    <>
      <ModeTiles
        label={I18n.t('RHYTHM_PATTERN')}
        tiles={patterns.map(({ text, icon }, id) => ({
          name: I18n.t(text),
          icon,
          isOn: shown === id,
          onPress: () => void playPattern(id),
        }))}
      />
      <View style={tabStyles.use().level}>
        <LevelSlider
          label="SENSITIVE"
          min={0}
          step={5}
          value={drag.held ?? (isPlaying ? undefined : nextSensitivity) ?? rhythmSensitive}
          onChange={setSensitivity}
        />
      </View>
    </>
  )
})

/** Readable on any colour, because the page has the belt's colour. */
const tabStyles = createStyles((colors) => ({
  level: { padding: HorizontalSize(30), borderRadius: radius.card, backgroundColor: colors.veilColor },
}))
