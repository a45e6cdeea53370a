/*
 * Builds the entries of the bar from the state that the LED strip has at the time of the call.
 * Power comes first, then the palette and the scenes; music follows if its route is registered,
 * and the timers if the thing qualifies. `mode` and `pressPalette` together decide which entry is
 * marked. While the strip is off, nothing but the power entry is wrapped without a check: palette,
 * scenes and music answer a press with a toast.
 */
import type { ScreenNavigation } from '../../../../core/module'
import { hasRoute } from '../../../../core/registry'
import { I18n } from '../../../../core/texts/I18n'
import type { DetailBarEntry } from '../../../../things/detail/DetailBarEntry'
import { powerEntry } from '../../../../things/detail/powerEntry'
import { getTimerEntries } from '../../../../things/detail/timerEntries'
import type { Thing } from '../../../../things/model/Thing'
import { Music, Palette, Sparkles } from '../../../../ui/icons'
import { toast } from '../../../../ui/toasts/ToastUtil'
import type { RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL } from '../protocol/BELT_PROTOCOL'
import { beltModes } from '../protocol/state'

const musicPage = 'RhythmModeScreen'
/** The highest `mode` that is a scene on these older LED strips. */
const lastScene = 30

interface Options {
  thing: Thing
  protocol: RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL
  navigation: ScreenNavigation
}

/** Switch, colours, scenes and music; and the timers of an LED strip that the cloud reaches. */
export function getLightBeltActionBarItems({ thing, protocol, navigation }: Options): DetailBarEntry[] {
  // `pressPalette` outranks `mode`: with mode 25 and the flag set, the palette is marked and the
  // scenes aren't.
  const { mode, pressPalette } = protocol
  const isOn = protocol.isOn()
  // `isOn` is fixed when the list is built, not read at the press, so the list has to be built
  // again after the strip is switched.
  const whileOn = (act: () => void) => () => (isOn ? act() : toast('BELT_IS_OFF'))
  const hasTimers = !thing.groupThing && thing.params['ssid'] && thing.online
  return [
    powerEntry(thing),
    {
      source: Palette,
      text: I18n.t('PALETTE'),
      chosen: isOn && (mode < beltModes.rhythm || pressPalette),
      onPress: whileOn(() => protocol.showPalette()),
    },
    {
      source: Sparkles,
      text: I18n.t('RGB_SCENARIO'),
      chosen: isOn && !pressPalette && mode >= beltModes.own && mode <= lastScene,
      onPress: whileOn(() => navigation.navigate('BottomSceneOrnalRGBDialogComponent', { thing })),
    },
    ...(hasRoute(musicPage)
      ? [
          {
            source: Music,
            text: I18n.t('MUSIC_VISUALIZER'),
            chosen: isOn && !pressPalette && mode === beltModes.rhythm,
            onPress: whileOn(() => navigation.navigate(musicPage, { thing })),
          },
        ]
      : []),
    ...(hasTimers ? getTimerEntries(navigation, thing) : []),
  ]
}
