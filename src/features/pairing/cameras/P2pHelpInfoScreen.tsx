/*
 * Shows fixed help texts: the meanings of the lights, each beside a small moving picture of it,
 * then the sections with advice. Both parts are drawn from the tables below, so a new light or
 * section needs only an entry there and its texts.
 */
import { useEffect, useRef } from 'react'
import { Animated } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import type { ScreenProps } from '../../../core/module'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { Page } from '../../../ui/page/Page'
import { Hints, MarkedLines } from '../../../ui/page/Steps'
import { nativeDriver } from '../../../ui/small/nativeDriver'

const [red, blue] = ['#E5484D', '#3B82F6']
/** What a camera's light means. On this page it blinks as on the camera: off and on again within `period` (ms). */
const lights: readonly { text: TextKey; color: string; period?: number }[] = [
  { text: 'P2P_RED_LIGHT_SLOW', color: red, period: 2000 },
  { text: 'P2P_RED_LIGHT_FAST', color: red, period: 500 },
  { text: 'P2P_RED_LIGHT_NORMAL', color: red },
  { text: 'P2P_BLUE_LIGHT_NORMAL', color: blue },
]
/**
 * The first key of each entry is the heading, the rest are its hints. The heading is also the
 * React key, so it must not occur twice.
 */
const sections: readonly (readonly [title: TextKey, ...items: TextKey[]])[] = [
  ['P2P_ADD_FAIL_INFO', 'P2P_WIFI_CORRECTION', 'P2P_ROUTE_BRAND_CORRECTION', 'P2P_DEVICE_PHONE_CLOSELY'],
  ['P2P_UN_BIND_INFO', 'P2P_UN_BIND_TIPS'],
  ['P2P_RESET_DEVICE_INFO', 'P2P_RESET_DEVICE_TIPS'],
]

function Light({ color, period }: (typeof lights)[number]) {
  // Kept in a ref, so that a new render doesn't restart the light at full strength.
  const shine = useRef(new Animated.Value(1)).current
  useEffect(() => {
    // A steady light has no period and stays at opacity 1.
    if (!period) return undefined
    // Each turn takes half a period: a pause, then a fade of 80 ms. For 2000 that is 920 + 80, for
    // 500 it is 170 + 80. A period below 160 would make the pause negative.
    const turn = (toValue: number) =>
      Animated.timing(shine, { toValue, duration: 80, delay: period / 2 - 80, useNativeDriver: nativeDriver })
    const blinking = Animated.loop(Animated.sequence([turn(0.15), turn(1)]))
    blinking.start()
    return () => blinking.stop()
  }, [period, shine])
  return <Animated.View aria-hidden style={[lightStyles.use().light, { backgroundColor: color, opacity: shine }]} />
}

/** Explains what a camera's light means, and what to do when it can't be added. */
export default function P2pHelpInfoScreen({ navigation }: ScreenProps<'P2pHelpInfoScreen'>) {
  return (
    <Page navigation={navigation} title={I18n.t('P2P_VIEW_HELP_INFO')}>
      <MarkedLines
        title={I18n.t('P2P_INDICATOR_MEAN')}
        lines={lights.map(({ text }) => I18n.t(text))}
        mark={(place) => <Light {...lights[place]!} />}
      />
      {sections.map(([title, ...items]) => (
        <Hints key={title} title={I18n.t(title)} hints={items.map((item) => I18n.t(item))} />
      ))}
    </Page>
  )
}

const lightStyles = createStyles(() => ({
  light: {
    width: HorizontalSize(22),
    height: HorizontalSize(22),
    marginTop: VerticalSize(10),
    borderRadius: radius.round,
  },
}))
