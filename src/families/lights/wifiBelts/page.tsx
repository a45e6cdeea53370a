/*
 * Builds the pages of the Wi-Fi LED strips, with and without music, as two thin wrappers round
 * `BeltPage`. That page makes one `Setting` and hands it to the glow, the wheel, the sliders and
 * the music buttons. They read the light from it, where the user's unanswered change lies over the
 * belt's reported state, so they agree during a change. Colours and modes are sent through
 * `playScene`, while brightness and white share one drag sender.
 */
import { computed, observable, runInAction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { type ReactNode, useEffect, useLayoutEffect, useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { getThemeColor, useQXColorScheme } from '../../../core/look/ColorSchemeUtil'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import type { DetailBarEntry } from '../../../things/detail/DetailBarEntry'
import { DetailPage } from '../../../things/detail/DetailPage'
import { detailScreen } from '../../../things/detail/detailScreen'
import { powerEntry, powerPicture } from '../../../things/detail/powerEntry'
import { getTimerEntries } from '../../../things/detail/timerEntries'
import { WhileOn } from '../../../things/detail/WhileOn'
import { writePower } from '../../../things/kits/appliance/writePower'
import { type DragSender, useDragSender } from '../../../things/kits/pacer/DragSender'
import { onlyLast } from '../../../things/kits/pacer/Pacer'
import type { Thing } from '../../../things/model/Thing'
import { rgbToHex, temperatureColor } from '../../../ui/colour/colour'
import { TemperaturePlane } from '../../../ui/colour/drawings'
import { glowColor } from '../../../ui/colour/lamplight'
import { QXCCTPalletNew, type QXCCTPalletNewHandle } from '../../../ui/colour/QXCCTPalletNew'
import { QXColorWheel, type QXColorWheelHandle } from '../../../ui/colour/wheels'
import { Aperture, ChevronRight, History, Music, Palette, Sparkles } from '../../../ui/icons'
import { LightSlider } from '../../../ui/sliders/LightSlider'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { getStrength, GlowingStrip, NoGlow } from '../belts/tabbed/BeltGlow'
import { _onPressCameraPicker, changeLightColor } from './changeLightColor'
import { playScene } from '../shared/playScene'
import { LIGHT_BELT_PROTOCOL, musicMode } from './LIGHT_BELT_PROTOCOL'
import { findMode, getListData, getRgbListData } from './modes'
import { _onPressDiyColor, _onPressRecentColor, openMusicSource } from './sheets'

type Belt = LIGHT_BELT_PROTOCOL
/**
 * What the two sliders can change; a step usually carries just one of the fields. `temperature`
 * counts as pages do, from warm (0) to cold, so 30 here is sent as 70 by `getWhiteParams`.
 */
interface Level {
  bright?: number
  temperature?: number
}
const toHex = ({ color: { r, g, b } }: Belt) => rgbToHex(r, g, b)

const wheelSize = 540

const setMode = (belt: Belt, mode: number): Promise<boolean> => playScene(belt.thing, belt.getSetModeParams(mode))

/** The user's present change, which the page shows until the LED strip has answered. */
class Setting {
  /**
   * Set while the user moves on the wheel and until the answer to the last choice. Undefined means
   * that no colour is held, which `shown` and `isHeld` rely on.
   */
  @observable accessor color: string | undefined = undefined
  /**
   * Bridges the time in which the belt still reports its old mode although music has been asked
   * for.
   */
  @observable accessor isStartingMusic = false
  constructor(
    readonly belt: Belt,
    readonly drag: DragSender<Level>,
  ) {}

  /** Shows a colour that isn't sent yet; undefined: the belt's own colour. */
  readonly showColor = (hex: string | undefined): void => runInAction(() => void (this.color = hex))
  /** Sends a colour. After the answer the belt's own colour is shown again, unless the user has chosen another one. */
  readonly choose = async (hex: string): Promise<void> => {
    this.showColor(hex)
    await changeLightColor(this.belt, hex)
    // If the user picks red and then green before the first answer, the call for red finds green
    // here and leaves it; the call for green clears it. The result of sending isn't looked at, so
    // after a refusal the wheel also goes back to the belt's own colour.
    if (this.color === hex) this.showColor(undefined)
  }

  readonly startMusic = async (): Promise<void> => {
    // A held colour comes first in `shown`, and `isPlaying` would stay false if it were left.
    this.showColor(undefined)
    runInAction(() => (this.isStartingMusic = true))
    await setMode(this.belt, musicMode)
    // From here `isPlaying` rests on the reported mode alone, so the button loses its mark if the
    // belt has refused.
    runInAction(() => (this.isStartingMusic = false))
  }
  /** Whether the belt follows music, or is about to. */
  get isPlaying(): boolean {
    // A held colour or white gives a `shownKind`, so the music button loses its mark as soon as
    // the user touches those controls, even while the belt still reports the music mode.
    return !this.shown.shownKind && (this.isStartingMusic || this.belt.mode === musicMode)
  }

  /** Sends a white while the user moves it. */
  readonly setWhite = (temperature: number, isLast: boolean): void => {
    // `shown` prefers a held colour to a held white, so the colour has to go first.
    this.showColor(undefined)
    this.drag[isLast ? 'end' : 'move']({ temperature })
  }
  /** The belt's light, with the user's present change on top. */
  get shown() {
    const { belt, color } = this
    // Without a drag, both come from the belt. Moving only the brightness leaves `temperature`
    // undefined, so the kind of light stays as it is.
    const { bright = belt.bright, temperature } = this.drag.held ?? {}
    // While music is starting, the belt may still report a colour or white, which must not count
    // any more.
    const now = this.isStartingMusic ? undefined : belt.shownKind
    // A held colour wins, then a dragged white, then the belt's own kind. If the belt reports
    // temperature 20 in white and the user drags the brightness to 50, the page shows white 80 at
    // brightness 50.
    const shownKind = color ? 'color' : temperature === undefined ? now : 'white'
    const white = temperature ?? belt.white
    const light = shownKind === 'white' ? temperatureColor(white) : shownKind ? this.hex : belt.sceneLight.color
    return { shownKind, bright, temperature: white, light }
  }
  /** The chosen colour until the belt has answered, then the belt's own. */
  get hex(): string {
    // This is also defined while the belt shows white or a mode: it is then the colour that the
    // belt last reported, and the wheel hides its thumb.
    return this.color ?? toHex(this.belt)
  }
  /** Whether the user is changing the light. The controls stay meanwhile, even if another phone turns the belt off. */
  @computed get isHeld(): boolean {
    // As a computed value this redraws `BeltPage` only when the answer flips, and not for each new
    // colour under the user's finger.
    return this.color !== undefined || this.drag.held !== undefined
  }
}

/** The belt's light at the top of the page. */
const Glow = observer(function Glow({ setting }: { setting: Setting }) {
  const { mode, speed } = setting.belt
  if (!setting.belt.isOn()) return <NoGlow />
  const { shownKind, bright, light } = setting.shown
  // This must come before the lookup of the mode: the music mode isn't in the list, and while
  // music is starting the belt still reports the old mode. The glow borrows the rainbow of mode 1,
  // which the list contains, hence the `!`.
  if (setting.isPlaying) return <GlowingStrip colors={findMode(1)!.colors} transition="jump" speed={80} strength={1} />
  // The list also has mode 1, as a rainbow. Without the test of `shownKind` below, a plain colour
  // or white would be drawn as that rainbow. A mode that isn't in the list falls through to the
  // last line, in the fallback colour of `sceneLight`.
  const running = findMode(mode)
  if (!shownKind && running) return <GlowingStrip {...running} speed={speed} strength={1} />
  return <GlowingStrip colors={[glowColor(light)]} strength={getStrength(bright)} />
})

/** Chooses the belt's colour. The wheel has a thumb only while the belt shows one colour. */
const Wheel = observer(function Wheel({ setting }: { setting: Setting }) {
  const wheel = useRef<QXColorWheelHandle>(null)
  const { hex } = setting
  // Moves the wheel to colours that didn't come from it, such as a recent one, one from the
  // camera, or the belt's own after a refusal.
  useEffect(() => wheel.current?.animatedUpdate(hex), [hex])
  return (
    <View style={pageStyles.use().wheel}>
      <QXColorWheel
        ref={wheel}
        thumbSize={HorizontalSize(50)}
        initialColor={hex}
        hidePan={setting.shown.shownKind !== 'color'}
        onColorChange={setting.showColor}
        onColorEndChange={(next) => void setting.choose(next)}
        style={{ width: HorizontalSize(wheelSize) }}
      />
    </View>
  )
})

/** Covers the wheel of a belt that is off; a press turns the belt on. */
const TurnOn = observer(function TurnOn({ thing }: { thing: Thing }) {
  const styles = pageStyles.use()
  // `BeltPage` mounts this only while the belt is off, so `aria-checked` can be a fixed false.
  const { label, busy, onPress } = powerPicture(thing)
  return (
    <QXTouchableOpacity
      accessibilityRole="switch"
      timeOutInterval={-1}
      accessibilityLabel={label}
      aria-checked={false}
      aria-busy={busy}
      style={styles.off}
      onPress={onPress}
    >
      <QXText role="display" style={styles.word}>
        {writePower(thing.protocol)}
      </QXText>
    </QXTouchableOpacity>
  )
})

/** The controls for the brightness and the white. */
const Sliders = observer(function Sliders({ setting }: { setting: Setting }) {
  const { drag, shown } = setting
  const { bright, temperature, light, shownKind } = shown
  const pallet = useRef<QXCCTPalletNewHandle>(null)
  // There is no dependency list, so this runs after each render. If the belt is at 80 and a drag
  // to 30 is refused, `temperature` is 80 again, and an effect that waits for a new value could
  // miss that.
  useLayoutEffect(() => pallet.current?.setTemperature(temperature)) // also after a refusal, which changes nothing
  return (
    <>
      <LightSlider
        value={bright}
        color={light}
        onChange={(next) => drag.move({ bright: next })}
        onEnd={(next) => drag.end({ bright: next })}
      />
      <QXCCTPalletNew
        ref={pallet}
        svgComp={
          <TemperaturePlane width={HorizontalSize(690)} height={HorizontalSize(104)} inset={HorizontalSize(30)} />
        }
        hiddenPalletCircle={shownKind !== 'white'}
        defaultTemperature={temperature}
        onChangeTemperature={(next, isLast) => setting.setWhite(Math.round(next), isLast)}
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
  // The icon takes its colour as a prop, so it is read from the text style to keep both alike.
  const color = (chosen ? styles.chosenText : styles.text).color as string
  return (
    <QXTouchableOpacity
      accessibilityLabel={text}
      aria-pressed={chosen}
      timeOutInterval={-1}
      style={[styles.button, styles.half, chosen && styles.chosen]}
      onPress={onPress}
    >
      <Icon size={HorizontalSize(40)} color={color} />
      <QXText role="value" numberOfLines={2} style={chosen ? styles.chosenText : styles.text}>
        {text}
      </QXText>
    </QXTouchableOpacity>
  )
}

/** Buttons for the recent colours, for music, and for the microphone's sensitivity. */
const MusicRow = observer(function MusicRow({ setting }: { setting: Setting }) {
  const styles = pageStyles.use()
  // `isPlaying` is read here, in an observer, and passed on as a plain prop; `BeltButton` is no
  // observer and wouldn't notice a change itself.
  const { belt, isPlaying } = setting
  // Recent colours take the same way as the wheel's: shown at once, then sent.
  const choose = (hex: string) => void setting.choose(hex)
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
          onPress={() => void setting.startMusic()}
        />
      </View>
      <QXTouchableOpacity accessibilityRole="button" style={styles.button} onPress={() => openMusicSource(belt)}>
        <QXText role="value" style={styles.link}>
          {I18n.t('LIGHT_BELT_MUSIC_SOURCE')}
        </QXText>
        <ChevronRight size={HorizontalSize(32)} color={styles.arrow.color} style={I18n.isRTL() && styles.turned} />
      </QXTouchableOpacity>
    </>
  )
})

interface BarOptions {
  belt: Belt
  navigation: ScreenNavigation
  /** The entry that only this type of belt has. */
  own: DetailBarEntry
  /** Returns the belt's modes. */
  lists: typeof getListData
}
/** The action bar. Modes and colours are offered only while the belt is on. */
function getBar({ belt, navigation, own, lists }: BarOptions): DetailBarEntry[] {
  const { thing } = belt
  const isOn = belt.isOn()
  const openModes = () =>
    navigation.push('LightBeltModeScreen', {
      thing,
      initMode: belt.mode,
      getListData: lists,
      // The mode page passes this promise to `ask` to mark the pressed mode.
      onChangeMode: (mode: number) => setMode(belt, mode),
    })
  // This goes by the belt's reports, not by the user's held change. Music doesn't count, as it has
  // its own button and isn't on the mode page.
  const isModeRunning = !belt.shownKind && belt.mode !== musicMode
  const whileOn = [own, { source: Sparkles, text: I18n.t('MODEL'), chosen: isModeRunning, onPress: openModes }]
  return [powerEntry(thing), ...getTimerEntries(navigation, thing), ...(isOn ? whileOn : [])]
}

interface PageProps {
  belt: Belt
  navigation: ScreenNavigation
  lists: typeof getListData
  /**
   * The `Setting` exists only inside `BeltPage`, so the wrappers get `choose` as an argument.
   * `children` is a function for the same reason.
   */
  getOwn(choose: (hex: string) => void): DetailBarEntry
  children?(setting: Setting): ReactNode
}
/** The page that both types of belts share. */
const BeltPage = observer(function BeltPage({ belt, navigation, lists, getOwn, children }: PageProps) {
  const { thing } = belt
  const { deviceDetailBg } = getThemeColor(useQXColorScheme())
  const drag = useDragSender<Level>({
    thing,
    pace: onlyLast,
    // Keeps the field that the new step doesn't carry: a brightness of 50 followed by a white of
    // 30 becomes one change with both.
    join: (before, next) => ({ ...before, ...next }),
    // The comparisons with undefined let 0 through, which is the warmest white. A brightness goes
    // without a mode, so a running mode isn't replaced; a white carries `plainMode` and ends it.
    toParams: ({ bright, temperature }) => ({
      ...(bright !== undefined && { bright }),
      ...(temperature !== undefined && belt.getWhiteParams(temperature)),
    }),
  })
  // The initializer runs once, so the held colour and the music flag outlive a render. The
  // `Setting` keeps the `belt` and `drag` of the first render.
  const [setting] = useState(() => new Setting(belt, drag))
  const isOn = belt.isOn()
  const choose = (hex: string) => void setting.choose(hex)
  // Only the controls stay for a held change. The glow and the bar go by `isOn` and change as soon
  // as the belt is reported off.
  const isUsable = isOn || setting.isHeld
  return (
    <DetailPage
      isOn={isOn}
      color={isOn ? deviceDetailBg : undefined}
      top={<Glow setting={setting} />}
      bar={getBar({ belt, navigation, lists, own: getOwn(choose) })}
    >
      <View>
        <WhileOn isOn={isUsable}>
          <Wheel setting={setting} />
        </WhileOn>
        {!isUsable && <TurnOn thing={thing} />}
      </View>
      <WhileOn isOn={isUsable} isEmpty>
        <Sliders setting={setting} />
        {children?.(setting)}
      </WhileOn>
    </DetailPage>
  )
})

/** The page of the belt with a microphone for music. */
export const MusicBeltPage = detailScreen(LIGHT_BELT_PROTOCOL, ({ navigation, protocol: belt }) => (
  <BeltPage
    {...{ belt, navigation }}
    lists={getListData}
    getOwn={(choose) => ({
      source: Aperture,
      text: I18n.t('CAPTURE_GET_COLOR'),
      // `choose` isn't called if the permission is refused, the camera is closed or the colour is
      // too dark, so the belt then keeps its light.
      onPress: () => void _onPressCameraPicker(choose),
    })}
  >
    {(setting) => <MusicRow setting={setting} />}
  </BeltPage>
))

/** The page of the belt without music; it has favourite colours. */
export const RgbBeltPage = detailScreen(LIGHT_BELT_PROTOCOL, ({ navigation, protocol: belt }) => (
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

/**
 * `off` fills the view that holds the wheel, so `TurnOn` must stay beside the wheel in that view
 * to cover it. `turned` mirrors the arrow for languages that run from right to left.
 */
const pageStyles = createStyles((colors) => ({
  off: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  /** The middle of the wheel is white. */
  word: {
    paddingVertical: HorizontalSize(8),
    paddingHorizontal: HorizontalSize(44),
    borderRadius: radius.round,
    overflow: 'hidden',
    backgroundColor: colors.maskBackgroundColor,
  },
  wheel: { alignItems: 'center', paddingBottom: HorizontalSize(12) },
  buttons: { flexDirection: 'row', gap: HorizontalSize(20) },
  half: { flex: 1 },
  button: {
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
  link: { flex: 1, color: colors.textColor },
  arrow: { color: colors.descColor },
  turned: { transform: [{ scaleX: -1 }] },
}))
