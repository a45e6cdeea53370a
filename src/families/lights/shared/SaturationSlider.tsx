import { useRef } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { I18n, writePercent } from '../../../core/texts/I18n'
import { fromHsv, hexToRgb, type Rgb, rgb2Hsv } from '../../../ui/colour/colour'
import { Droplet, Droplets } from '../../../ui/icons'
import { TrackSlider } from '../../../ui/sliders/TrackSlider'

/** Changes how strong a colour is: `s` goes from 0 (white) to 1. */
export const withSaturation = (color: Rgb, s: number): Rgb => hexToRgb(fromHsv({ ...rgb2Hsv(color), s, v: 1 }))

interface Props {
  color: Rgb
  onChange(color: Rgb, isLast: boolean): void
}

/** Sets how strong a colour is, from white to the full colour. */
export function SaturationSlider({ color, onChange }: Props) {
  const styles = sliderStyles.use()
  const { h, s } = rgb2Hsv(color)
  const hue = useRef(h)
  if (s > 0) hue.current = h // white has no hue; the last one is kept for the way back
  const changeSaturation = (percent: number, isLast: boolean) =>
    onChange(hexToRgb(fromHsv({ h: hue.current, s: percent / 100, v: 1 })), isLast)
  return (
    <View style={styles.row}>
      <Droplet size={HorizontalSize(40)} color={styles.icon.color} />
      <TrackSlider
        accessibilityLabel={I18n.t('SATURATION')}
        describe={writePercent}
        isRTL={I18n.isRTL()}
        value={Math.round(s * 100)}
        trackSize={8}
        lowerTrackColor={fromHsv({ h: hue.current, s: 1, v: 1 })}
        style={styles.slider}
        onChange={(percent) => changeSaturation(percent, false)}
        onConfirm={(percent) => changeSaturation(percent, true)}
      />
      <Droplets size={HorizontalSize(40)} color={styles.icon.color} />
    </View>
  )
}

const sliderStyles = createStyles((colors) => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(20) },
  slider: { flex: 1 },
  icon: { color: colors.descColor },
}))
