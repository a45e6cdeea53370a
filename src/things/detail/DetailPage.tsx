import { colord } from 'colord'
import { observer } from 'mobx-react-lite'
import { type ReactNode, useEffect, useRef, useState } from 'react'
import {
  Animated,
  type LayoutChangeEvent,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  ScrollView,
  StyleSheet,
  View,
} from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { getThemeColor, SchemeContext, useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import { getSlot } from '../../core/registry'
import { I18n } from '../../core/texts/I18n'
import { StatusBarScheme } from '../../ui/headers/statusBar'
import { useFocusWithin } from '../../ui/overlays/useFocusWithin'
import { spoken } from '../../ui/text/spoken'
import { sayAloud } from '../../ui/toasts/announce'
import { defaultPageBg } from '../kits/deviceType'
import { DetailActionBar } from './DetailActionBar'
import type { DetailBarEntry } from './DetailBarEntry'
import { DetailHeader } from './DetailHeader'
import { useDetail } from './detailContext'
import { DeviceMaskComponent, isMasked } from './DeviceMaskComponent'
import { Hero, type HeroProps } from './Hero'
import { ListAndDetailTopAlertComponent } from './ListAndDetailTopAlertComponent'
import { PageBackground } from './PageBackground'

interface Props extends HeroProps {
  /** Colours the page as "on" for devices that don't report their state; otherwise `isOn` decides. */
  isLit?: boolean
  /** The page's colour, in place of the one that follows from `isOn`. */
  color?: string
  /** The colour of the lamp's light: the whole page gets it, in dark mode, too. */
  lightColor?: string
  /** The page itself says how old its state is. */
  saysAge?: boolean
  /** Content above the hero. */
  top?: ReactNode
  /** A picture behind header and `top`. */
  backdrop?: Backdrop
  /** Buttons at the foot of the page, such as for timers. */
  bar?: readonly DetailBarEntry[]
  /** The device's controls and readings, below the hero. */
  children?: ReactNode
}

/** The page's colour. In light mode it shows whether the device is on; in dark mode it is always the same. */
function usePageColor({ isOn, isLit = isOn, color, lightColor }: Props): string {
  const scheme = useQXColorScheme()
  const { params } = useDetail()
  const { deviceDetailBg } = getThemeColor(scheme)
  if (lightColor) return lightColor
  if (scheme === 'dark') return deviceDetailBg
  const { onBgColor, offBgColor } = params.pageBg ?? defaultPageBg
  return color ?? (isLit === undefined ? deviceDetailBg : isLit ? onBgColor : offBgColor)
}

/** A dark picture at the top of the page. Texts on it are white in both colour schemes. */
interface Backdrop {
  picture: ReactNode
  /** The colour of the picture's upper edge, for the header while the page is scrolled. */
  color: string
}
interface BehindTopProps {
  backdrop: Backdrop
  /** The colour of the page below the picture. */
  pageColor: string
  /** The height of the header, which covers part of the picture. */
  headerHeight: number
  children: ReactNode
}
/** Renders the backdrop behind header and `top`. */
const BehindTop = ({ backdrop: { picture, color }, pageColor, headerHeight, children }: BehindTopProps) => (
  <SchemeContext value="dark">
    <View style={{ paddingTop: headerHeight, backgroundColor: color }}>
      <View aria-hidden style={StyleSheet.absoluteFill}>
        {picture}
      </View>
      {children}
      <View style={[stageStyles.use().edge, { backgroundColor: pageColor }]} />
    </View>
  </SchemeContext>
)

const defaultHeight = 64
/**
 * Measures the header, and fades in its background while the page is scrolled. At the top it is transparent, so that the light
 * behind a device shines through.
 */
function useHeader() {
  const { top } = useSafeAreaInsets()
  const [height, setHeight] = useState(top + defaultHeight)
  const veil = useRef(new Animated.Value(0)).current
  return {
    height,
    veil,
    onLayout: ({ nativeEvent }: LayoutChangeEvent) => setHeight(nativeEvent.layout.height),
    onScroll: ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) =>
      veil.setValue(Math.min(1, Math.max(0, nativeEvent.contentOffset.y / 16))),
  }
}

/** Has screen readers say when the device goes offline. */
function useOfflineAnnouncement(name: string, isOffline: boolean): void {
  const was = useRef(isOffline)
  useEffect(() => {
    if (isOffline && !was.current) sayAloud(spoken(name, I18n.t('DEVICE_OFFLINE_TEXT')))
    was.current = isOffline
  }, [name, isOffline])
}

/**
 * The page of every device. From top to bottom: header and alerts, `hero` (drawing, dial or picture) with
 * its `word` and `note`, which are one button if `onPress` is given; `children`; the `bar`. A device that can't be reached
 * is covered. The colour scheme of the content follows the page's colour.
 */
export const DetailPage = observer(function DetailPage(props: Props) {
  const { top, backdrop, bar = [], saysAge, children, ...hero } = props
  const styles = stageStyles.use()
  const { thing, navigation } = useDetail()
  const hasMask = isMasked(thing)
  useOfflineAnnouncement(thing.name, hasMask)
  const color = usePageColor(hasMask ? { isOn: false } : props)
  const hasHero = Boolean(hero.hero || hero.word)
  const headColor = (!hasMask && backdrop?.color) || color
  const { height, onLayout, onScroll, veil } = useHeader()
  return (
    <SchemeContext value={colord(color).isDark() ? 'dark' : 'light'}>
      <PageBackground color={color}>
        <View style={styles.header} onLayout={onLayout}>
          <Animated.View style={[styles.veil, { backgroundColor: headColor, opacity: hasMask ? 0 : veil }]} />
          <SchemeContext value={colord(headColor).isDark() ? 'dark' : 'light'}>
            <StatusBarScheme color={color} />
            <DetailHeader />
          </SchemeContext>
          <ListAndDetailTopAlertComponent {...{ thing, saysAge }} />
        </View>
        <View ref={useFocusWithin(!hasMask)} style={[styles.stage, hasMask && styles.masked]} aria-hidden={hasMask}>
          <ScrollView
            contentContainerStyle={[styles.content, !backdrop && { paddingTop: height }]}
            scrollEventThrottle={16}
            onScroll={onScroll}
          >
            {!hasMask && getSlot('detailTop').map((Top, place) => <Top key={place} {...{ thing, navigation }} />)}
            {backdrop ? (
              <BehindTop {...{ backdrop }} pageColor={color} headerHeight={height}>
                {top}
              </BehindTop>
            ) : (
              top
            )}
            {hasHero && <Hero {...hero} />}
            {children && <View style={[styles.parts, !hasHero && styles.alone]}>{children}</View>}
          </ScrollView>
          <DetailActionBar actionArray={bar} isSolid={props.lightColor !== undefined} />
        </View>
        {hasMask && (
          <View style={[styles.mask, { top: height }]}>
            <DeviceMaskComponent {...{ thing, navigation, bar }} />
          </View>
        )}
      </PageBackground>
    </SchemeContext>
  )
})

const stageStyles = createStyles(() => ({
  header: { position: 'absolute', top: 0, start: 0, end: 0, zIndex: 1, pointerEvents: 'box-none' },
  veil: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  stage: { flex: 1 },
  mask: { position: 'absolute', start: 0, end: 0, bottom: 0 },
  /** Stays in place, so that nothing is lost that was being set when the device went away. */
  masked: { opacity: 0, pointerEvents: 'none' },
  content: { flexGrow: 1 },
  parts: { gap: HorizontalSize(28), paddingHorizontal: HorizontalSize(30), paddingBottom: HorizontalSize(40) },
  alone: { flexGrow: 1 },
  edge: {
    height: HorizontalSize(24),
    marginBottom: -1, // hides a thin line of the picture between the two
    borderTopStartRadius: HorizontalSize(24),
    borderTopEndRadius: HorizontalSize(24),
  },
}))
