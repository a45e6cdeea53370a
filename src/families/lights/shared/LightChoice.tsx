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

/** As wide as a card leaves room for. */
const pallet = () => ({ width: HorizontalSize(630), height: HorizontalSize(184), inset: HorizontalSize(30) })

/** Which kind of light is set. */
export type Kind = 'white' | 'color' | 'scene'
const words = { white: 'RGB_WHITE_LIGHT', color: 'RGB_COLOURFUL_LIGHT', scene: 'LIGHT_SCENE' } as const

/** How a light shall shine, whatever its type calls it. */
export interface Wish {
  /** Nothing: it is only switched, and shines as it did before. */
  kind?: Kind | undefined
  /** Percent. */
  brightness: number
  /** From warm (0) to cold (100); absent where a light has one white. */
  temperature?: number | undefined
  color?: Rgb | undefined
  scene?: string | undefined
}

interface Props {
  /** What the light can do. */
  kinds: readonly Kind[]
  wish: Wish
  scenes?: readonly LightScene[]
  /** It may also stay as it is. */
  mayStay?: boolean
  /** What is chosen has a page of its own: only the choice between the kinds stands here. */
  hasPage?: boolean
  onChange(wish: Wish): void
}

/** Chooses how a light shall shine, for timers, scenes and the return of the power. Nothing is sent. */
export function LightChoice({ kinds, wish, scenes = [], mayStay, hasPage, onChange }: Props) {
  const styles = choiceStyles.use()
  const { kind: chosen, brightness, temperature, color = { r: 255, g: 96, b: 32 }, scene } = wish
  const kind = hasPage ? undefined : chosen
  const choices = kinds.map((value) => ({ value: value as string, text: I18n.t(words[value]) }))
  const set = (change: Partial<Wish>) => onChange({ ...wish, ...change })
  const shine = kind === 'color' ? rgbToHex(color.r, color.g, color.b) : temperatureColor(temperature ?? 40)
  return (
    <View style={styles.choice}>
      {(mayStay || choices.length > 1) && (
        <ChoiceBar
          label={I18n.t('LIGHT_KIND')}
          choices={mayStay ? [{ value: '', text: I18n.t('LIGHT_AS_BEFORE') }, ...choices] : choices}
          value={chosen ?? ''}
          onPress={(next) => set({ kind: (next || undefined) as Kind | undefined })}
        />
      )}
      {kind === 'white' && temperature !== undefined && (
        <QXCCTPalletNew
          svgComp={<TemperaturePlane {...pallet()} />}
          defaultTemperature={temperature}
          onChangeTemperature={(next) => set({ temperature: Math.round(next) })}
        />
      )}
      {kind === 'color' && (
        <QXColorPalletNew
          selfColorPickerSVG={<HuePlane {...pallet()} />}
          defaultColor={color}
          onChangeColor={(r, g, b) => set({ color: { r, g, b } })}
        />
      )}
      {(kind === 'white' || kind === 'color') && (
        <View style={styles.slider}>
          <LightSlider
            value={brightness}
            color={shine}
            onChange={(next) => set({ brightness: next })}
            onEnd={(next) => set({ brightness: next })}
          />
          <QXText role="value" digits style={styles.percent}>
            {writePercent(brightness)}
          </QXText>
        </View>
      )}
      {kind === 'scene' && (
        <SceneGrid
          scenes={scenes.map((one) => ({ ...one, name: I18n.t(one.title) }))}
          running={scene ?? scenes[0]?.key}
          onPress={(next) => set({ scene: next })}
        />
      )}
    </View>
  )
}

const choiceStyles = createStyles(() => ({
  choice: { gap: HorizontalSize(28) },
  slider: { gap: HorizontalSize(10) },
  percent: { textAlign: 'center' },
}))
