import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { I18n, writePercent } from '../../../core/texts/I18n'
import { ChoiceBar } from '../../../ui/page/ChoiceBar'
import { type Rgb, rgbToHex, temperatureColor } from '../../../ui/colour/colour'
import { HuePlane, TemperaturePlane } from '../../../ui/colour/drawings'
import { QXCCTPalletNew } from '../../../ui/colour/QXCCTPalletNew'
import { QXColorPalletNew } from '../../../ui/colour/QXColorPalletNew'
import { LightSlider } from '../../../ui/sliders/LightSlider'
import { QXText } from '../../../ui/text/QXText'
import type { LightScene } from './lightScenes'
import { SceneGrid } from './SceneGrid'

/** The size of a colour pallet in a card. */
const pallet = () => ({ width: HorizontalSize(630), height: HorizontalSize(184), inset: HorizontalSize(30) })

/** Which kind of light is set. */
export type Kind = 'white' | 'color' | 'scene'
const words = { white: 'RGB_WHITE_LIGHT', color: 'RGB_COLOURFUL_LIGHT', scene: 'LIGHT_SCENE' } as const

/** The light that an action sets, in the same form for all types. Missing values stay as the light has them. */
export interface ChosenLight {
  /** Undefined: the light is only switched on, with its last values. */
  kind?: Kind | undefined
  /** Percent. */
  brightness?: number | undefined
  /** From warm (0) to cold (100). */
  temperature?: number | undefined
  color?: Rgb | undefined
  scene?: string | undefined
}
/** The colour that is proposed first. */
export const firstColor: Rgb = { r: 255, g: 96, b: 32 }

interface Props {
  /** The kinds of light that the lamp has. */
  kinds: readonly Kind[]
  chosenLight: ChosenLight
  scenes?: readonly LightScene[]
  /** Also offers "No change". */
  mayStay?: boolean
  /** The values are set on another page; here only the kind is chosen. */
  hasPage?: boolean
  /** The white has no warmth to choose. */
  hasOneWhite?: boolean
  /** Gets only the changed value; a new kind of light comes with all of its values. */
  onChange(change: ChosenLight): void
}

/** Chooses a light for timers, scenes and the power-on state. Nothing is sent to the lamp. */
export function LightChoice({ kinds, chosenLight, scenes = [], mayStay, hasPage, hasOneWhite, onChange }: Props) {
  const styles = choiceStyles.use()
  const { kind: chosen, scene = scenes[0]?.key } = chosenLight
  const kind = hasPage ? undefined : chosen
  const choices = kinds.map((value) => ({ value: value as string, text: I18n.t(words[value]) }))
  const { brightness = 100, temperature = 50, color = firstColor } = chosenLight
  const pieces = {
    white: { brightness, ...(!hasOneWhite && { temperature }) },
    color: { brightness, color },
    scene: { scene },
  }
  const shine =
    kind === 'color' ? rgbToHex(color.r, color.g, color.b) : temperatureColor(hasOneWhite ? 40 : temperature)
  const asBefore = (
    <QXText role="note" style={styles.percent}>
      {I18n.t('LIGHT_AS_BEFORE')}
    </QXText>
  )
  return (
    <View style={styles.choice}>
      {(mayStay || choices.length > 1) && (
        <ChoiceBar
          label={I18n.t('LIGHT_KIND')}
          choices={mayStay ? [{ value: '', text: I18n.t('LIGHT_AS_BEFORE') }, ...choices] : choices}
          value={chosen ?? ''}
          onPress={(next) => onChange({ kind: (next || undefined) as Kind | undefined, ...pieces[next as Kind] })}
        />
      )}
      {kind === 'white' && !hasOneWhite && (
        <View style={styles.piece}>
          <QXCCTPalletNew
            svgComp={<TemperaturePlane {...pallet()} />}
            defaultTemperature={temperature}
            hiddenPalletCircle={chosenLight.temperature === undefined}
            onChangeTemperature={(next) => onChange({ temperature: Math.round(next) })}
          />
          {chosenLight.temperature === undefined && asBefore}
        </View>
      )}
      {kind === 'color' && (
        <View style={styles.piece}>
          <QXColorPalletNew
            selfColorPickerSVG={<HuePlane {...pallet()} />}
            defaultColor={color}
            onChangeColor={(r, g, b) => onChange({ color: { r, g, b } })}
          />
          {!chosenLight.color && asBefore}
        </View>
      )}
      {(kind === 'white' || kind === 'color') && (
        <View style={styles.piece}>
          <LightSlider
            value={brightness}
            color={shine}
            onChange={(next) => onChange({ brightness: next })}
            onEnd={(next) => onChange({ brightness: next })}
          />
          {chosenLight.brightness === undefined ? (
            asBefore
          ) : (
            <QXText role="value" digits style={styles.percent}>
              {writePercent(brightness)}
            </QXText>
          )}
        </View>
      )}
      {kind === 'scene' && (
        <SceneGrid
          scenes={scenes.map((one) => ({ ...one, name: I18n.t(one.title) }))}
          running={scene}
          onPress={(next) => onChange({ scene: next })}
        />
      )}
    </View>
  )
}

const choiceStyles = createStyles(() => ({
  choice: { gap: HorizontalSize(28) },
  piece: { gap: HorizontalSize(10) },
  percent: { textAlign: 'center' },
}))
