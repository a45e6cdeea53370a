import { observer } from 'mobx-react-lite'
import { type ReactNode, useEffect, useRef } from 'react'
import { View } from 'react-native'
import { getThemeColor, useQXColorScheme } from '../../../core/look/ColorSchemeUtil'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, Size } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { commandThing } from '../../../things/command/commandThing'
import { isBusy } from '../../../things/command/onItsWay'
import { toggleThing } from '../../../things/command/toggleThing'
import type { DetailBarEntry } from '../../../things/detail/DetailBarEntry'
import { DetailPage } from '../../../things/detail/DetailPage'
import { detailScreen } from '../../../things/detail/detailScreen'
import { getTimerEntries } from '../../../things/detail/timerEntries'
import { type Finger, useFinger } from '../../../things/kits/pacer/Finger'
import { onlyLast } from '../../../things/kits/pacer/Pacer'
import { rgbToHex, temperatureColor } from '../../../ui/colour/colour'
import { ChannelDisk, TemperaturePlane } from '../../../ui/colour/drawings'
import { glowColor } from '../../../ui/colour/lamplight'
import { QXCCTPalletNew } from '../../../ui/colour/QXCCTPalletNew'
import { QXColorWheel, type QXColorWheelHandle } from '../../../ui/colour/wheels'
import { colourScale } from '../../../ui/colour/scale'
import { Aperture, ChevronRight, History, Music, Palette, Power, Sparkles } from '../../../ui/icons'
import { LightSlider } from '../../../ui/sliders/LightSlider'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { getStrength, GlowingStrip, NoGlow } from '../belts/tabbed/BeltGlow'
import { _onPressCameraPicker, changeLightColor } from './changeLightColor'
import { LIGHT_BELT_PROTOCOL, musicMode } from './LIGHT_BELT_PROTOCOL'
import { findMode, getListData, getModes, getRgbListData } from './modes'
import { _onPressDiyColor, _onPressRecentColor, openMusicSource } from './sheets'

type Belt = LIGHT_BELT_PROTOCOL
interface Level {
  bright?: number
  temperature?: number
}
const toHex = ({ color: { r, g, b } }: Belt) => rgbToHex(r, g, b)

const greys = colourScale([
  [0, '#8A9097'],
  [100, '#C6CACF'],
])
const wheelSize = 540

/** What the belt shines in falls down from the top of the page. */
const Glow = observer(function Glow({ belt, finger }: { belt: Belt; finger: Finger<Level> }) {
  if (!belt.isOn()) return <NoGlow />
  const { shining, mode, speed } = belt
  const { bright = belt.bright, temperature = belt.temperature } = finger.held ?? {}
  const running = findMode(mode)
  if (!shining && running) return <GlowingStrip {...running} speed={speed} strength={1} />
  if (mode === musicMode) return <GlowingStrip colors={findMode(1)!.colors} transition="jump" speed={80} strength={1} />
  const color = shining === 'white' ? temperatureColor(temperature) : toHex(belt)
  return <GlowingStrip colors={[glowColor(color)]} strength={getStrength(bright)} />
})

/** The wheel has a thumb only while the belt shows one colour. It follows the belt, and goes back when refused. */
const Wheel = observer(function Wheel({
  belt,
  wheel,
}: {
  belt: Belt
  wheel: React.RefObject<QXColorWheelHandle | null>
}) {
  const color = toHex(belt)
  useEffect(() => wheel.current?.animatedUpdate(color), [color, wheel])
  const change = async (hex: string) => {
    if (!(await changeLightColor(belt, hex))) wheel.current?.animatedUpdate(toHex(belt))
  }
  return (
    <View style={pageStyles.use().wheel}>
      <QXColorWheel
        ref={wheel}
        thumbSize={HorizontalSize(50)}
        initialColor={color}
        hidePan={belt.shining !== 'color'}
        onColorEndChange={(hex) => void change(hex)}
        style={{ width: HorizontalSize(wheelSize) }}
      />
    </View>
  )
})

const Sliders = observer(function Sliders({ belt, finger }: { belt: Belt; finger: Finger<Level> }) {
  const { bright = belt.bright, temperature = belt.temperature } = finger.held ?? {}
  const isWhite = belt.shining === 'white'
  return (
    <>
      <LightSlider
        value={bright}
        color={isWhite ? temperatureColor(temperature) : toHex(belt)}
        onChange={(next) => finger.move({ bright: next })}
        onEnd={(next) => finger.end({ bright: next })}
      />
      <QXCCTPalletNew
        key={String(isWhite)}
        svgComp={
          <TemperaturePlane width={HorizontalSize(690)} height={HorizontalSize(104)} inset={HorizontalSize(30)} />
        }
        hiddenPalletCircle={!isWhite && finger.held?.temperature === undefined}
        defaultTemperature={temperature}
        onChangeTemperature={(next, isLast) => finger[isLast ? 'end' : 'move']({ temperature: Math.round(next) })}
      />
    </>
  )
})

interface ButtonProps {
  icon: typeof Music
  text: string
  chosen?: boolean
  onPress(): void
}
function BeltButton({ icon: Icon, text, chosen = false, onPress }: ButtonProps) {
  const styles = pageStyles.use()
  const color = (chosen ? styles.chosenText : styles.text).color as string
  return (
    <QXTouchableOpacity
      accessibilityLabel={text}
      aria-pressed={chosen}
      timeOutInterval={500}
      style={[styles.button, chosen && styles.chosen]}
      onPress={onPress}
    >
      <Icon size={HorizontalSize(40)} color={color} />
      <QXText role="value" numberOfLines={2} style={chosen ? styles.chosenText : styles.text}>
        {text}
      </QXText>
    </QXTouchableOpacity>
  )
}

const setMode = (belt: Belt, mode: number): Promise<boolean> => commandThing(belt.thing, belt.getSetModeParams(mode))

/** Colours that were chosen before, and music. */
const MusicRow = observer(function MusicRow({ belt, choose }: { belt: Belt; choose(hex: string): void }) {
  const styles = pageStyles.use()
  const isPlaying = belt.mode === musicMode
  return (
    <>
      <View style={styles.buttons}>
        <BeltButton
          icon={History}
          text={I18n.t('RECENT_COLOR')}
          onPress={() => void _onPressRecentColor(belt, choose)}
        />
        <BeltButton
          icon={Music}
          text={I18n.t('MUSIC_VISUALIZER')}
          chosen={isPlaying}
          onPress={() => void setMode(belt, musicMode)}
        />
      </View>
      <QXTouchableOpacity accessibilityRole="button" style={styles.link} onPress={() => openMusicSource(belt)}>
        <QXText role="value">{I18n.t('LIGHT_BELT_MUSIC_SOURCE')}</QXText>
        <ChevronRight size={HorizontalSize(32)} color={styles.arrow.color} style={I18n.isRTL() && styles.turned} />
      </QXTouchableOpacity>
    </>
  )
})

interface BarOptions {
  belt: Belt
  navigation: ScreenNavigation
  own: DetailBarEntry
  lists: typeof getListData
}
function getBar({ belt, navigation, own, lists }: BarOptions): DetailBarEntry[] {
  const { thing } = belt
  const isOn = belt.isOn()
  const openModes = () =>
    navigation.push('LightBeltModeScreen', {
      thing,
      initMode: belt.mode,
      getListData: lists,
      onChangeMode: (mode: number) => setMode(belt, mode),
    })
  const whileOn = [own, { source: Sparkles, text: I18n.t('MODEL'), chosen: !belt.shining, onPress: openModes }]
  return [
    { source: Power, text: I18n.t('humidity_on_off'), chosen: isOn, onPress: () => void toggleThing(thing) },
    ...getTimerEntries(navigation, thing),
    ...(isOn ? whileOn : []),
  ]
}

interface PageProps {
  belt: Belt
  navigation: ScreenNavigation
  lists: typeof getListData
  getOwn(choose: (hex: string) => void): DetailBarEntry
  children?(choose: (hex: string) => void): ReactNode
}
const BeltPage = observer(function BeltPage({ belt, navigation, lists, getOwn, children }: PageProps) {
  const { thing } = belt
  const { deviceDetailBg } = getThemeColor(useQXColorScheme())
  const wheel = useRef<QXColorWheelHandle>(null)
  const finger = useFinger<Level>({
    thing,
    pace: onlyLast,
    toParams: ({ bright, temperature }) => ({
      ...(bright !== undefined && { bright }),
      ...(temperature !== undefined && belt.getWhiteParams(temperature)),
    }),
  })
  const isOn = belt.isOn()
  const choose = (hex: string) => {
    wheel.current?.animatedUpdate(hex)
    void changeLightColor(belt, hex).then((isTaken) => !isTaken && wheel.current?.animatedUpdate(toHex(belt)))
  }
  const hasWheel = !getModes(thing.uiid).find(({ mode }) => mode === belt.mode)?.hiddenWheel
  const off = {
    hero: <ChannelDisk size={Size(wheelSize)} inset={0} colorOf={greys} />,
    word: I18n.t('OFF'),
    busy: isBusy(thing),
    label: thing.name,
    onPress: () => void toggleThing(thing),
  }
  return (
    <DetailPage
      isOn={isOn}
      color={deviceDetailBg}
      top={<Glow {...{ belt, finger }} />}
      {...(!isOn && off)}
      bar={getBar({ belt, navigation, lists, own: getOwn(choose) })}
    >
      {isOn && (
        <>
          {hasWheel && <Wheel {...{ belt, wheel }} />}
          <Sliders {...{ belt, finger }} />
          {children?.(choose)}
        </>
      )}
    </DetailPage>
  )
})

/** The belt that also hears music. */
export const musicBelt = detailScreen(LIGHT_BELT_PROTOCOL, ({ navigation, protocol: belt }) => (
  <BeltPage
    {...{ belt, navigation }}
    lists={getListData}
    getOwn={() => ({
      source: Aperture,
      text: I18n.t('CAPTURE_GET_COLOR'),
      onPress: () => void _onPressCameraPicker(belt),
    })}
  >
    {(choose) => <MusicRow {...{ belt, choose }} />}
  </BeltPage>
))

/** The one whose people keep colours of their own. */
export const rgbBelt = detailScreen(LIGHT_BELT_PROTOCOL, ({ navigation, protocol: belt }) => (
  <BeltPage
    {...{ belt, navigation }}
    lists={getRgbListData}
    getOwn={(choose) => ({
      source: Palette,
      text: I18n.t('CUSTOM_COLORS'),
      onPress: () => void _onPressDiyColor(belt, choose),
    })}
  />
))

const pageStyles = createStyles((colors) => ({
  wheel: { alignItems: 'center', paddingBottom: HorizontalSize(12) },
  buttons: { flexDirection: 'row', gap: HorizontalSize(20) },
  button: {
    flex: 1,
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: HorizontalSize(16),
    paddingVertical: HorizontalSize(16),
    paddingHorizontal: HorizontalSize(24),
    borderRadius: radius.card,
    backgroundColor: colors.veilColor,
  },
  chosen: { backgroundColor: colors.buttonBackgroundColor },
  text: { flexShrink: 1, color: colors.textColor },
  chosenText: { flexShrink: 1, color: colors.buttonTitleColor },
  link: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-end', minHeight: 44, gap: HorizontalSize(6) },
  arrow: { color: colors.descColor },
  turned: { transform: [{ scaleX: -1 }] },
}))
