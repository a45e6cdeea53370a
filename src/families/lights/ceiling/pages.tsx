import { I18n } from '../../../core/texts/I18n'
import { commandThing } from '../../../things/command/commandThing'
import { getTimerEntries } from '../../../things/detail/timerEntries'
import { Moon } from '../../../ui/icons'
import { lightPage } from '../shared/lightPage'
import { ThreeWhites } from '../shared/ModeLampPage'
import type { CEILING_LIGHT_PROTOCOL, TWO_COLOR_CEILING_LIGHT_PROTOCOL } from './ceilingLights'

/** The three whites stand where other lamps have scenes. */
export const LightSceneDetailScreen = lightPage<CEILING_LIGHT_PROTOCOL>((lamp, { thing }) => ({
  top: (
    <ThreeWhites type={lamp.getColdWarmType()} onPress={(type) => void commandThing(thing, lamp.toWhiteType(type))} />
  ),
}))

export const twoColors = lightPage<TWO_COLOR_CEILING_LIGHT_PROTOCOL>((lamp, { thing, navigation }) => ({
  bar: [
    ...getTimerEntries(navigation, thing),
    ...(lamp.isOn()
      ? [
          {
            source: Moon,
            text: I18n.t('NIGHT_LIGHT'),
            chosen: lamp.isNightLight(),
            onPress: () => void commandThing(thing, lamp.getNightLightParams()),
          },
        ]
      : []),
  ],
}))
