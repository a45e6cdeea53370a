import { I18n } from '../../../core/texts/I18n'
import { getTimerEntries } from '../../../things/detail/timerEntries'
import { Moon } from '../../../ui/icons'
import { lightPage } from '../shared/lightPage'
import { playScene } from '../shared/playScene'
import type { TWO_COLOR_CEILING_LIGHT_PROTOCOL } from './ceilingLights'

/** The page of ceiling lights with three whites. */
export const LightSceneDetailScreen = lightPage()

/** The page of ceiling lights from warm to cold, with a button for the night light. */
export const TwoColorsPage = lightPage<TWO_COLOR_CEILING_LIGHT_PROTOCOL>((lamp, { thing, navigation }) => ({
  bar: [
    ...getTimerEntries(navigation, thing),
    {
      source: Moon,
      text: I18n.t('NIGHT_LIGHT'),
      chosen: lamp.isOn() && lamp.isNightLight(),
      resting: !lamp.isOn(),
      onPress: () => void (lamp.isOn() && playScene(thing, lamp.getNightLightParams(), true)),
    },
  ],
}))
