/*
 * Draws a ring around the on and off keys and, where the tab has a value besides its brightness, a
 * slider below it. The colour tab gets a colour picker, other tabs an open dial. Ring and slider
 * read the light through getShown, from the lamp's tabs and drag.held, and report each movement
 * through set with a flag for the last one. The keys bypass set and send the switch straight to
 * the lamp.
 */
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize } from '../../../../core/look/measures'
import { I18n } from '../../../../core/texts/I18n'
import { hexToRgb, type Rgb, rgbToHex, temperatureColor } from '../../../../ui/colour/colour'
import { TamborelRGBHoloColorPicker } from '../../../../ui/colour/TamborelRGBHoloColorPicker'
import { Dial } from '../../../../ui/sliders/Dial'
import { LightSlider } from '../../../../ui/sliders/LightSlider'
import { getShown, type TabName, toLight } from '../../shared/settings'
import type { LISTENING_LIGHT_PROTOCOL } from '../protocols/LISTENING_LIGHT_PROTOCOL'
import { OnOffKeys } from './OnOffKeys'
import { sendLight } from './sendCommand'
import type { LampDrag } from './useLampDrag'

/**
 * drag and set come from the caller, so the ring and the slider work on one shared drag instead of
 * keeping their own state.
 */
interface Props extends LampDrag {
  lamp: LISTENING_LIGHT_PROTOCOL
  tab: TabName
}

const track = { width: 30, radius: 118, opening: Math.PI / 5, knob: 20 }
/**
 * With these measures 2 * (118 − 15) − 28 = 178. Half the stroke and a margin are taken off, so
 * the keys follow when the track changes.
 */
const keysSize = 2 * (track.radius - track.width / 2) - 28
const whites = [0, 50, 100].map(temperatureColor)
/** Colours of the brightness ring of plant lights. */
const plantLight = ['#3B2A4A', '#9A3FD0', '#FF6FB5']

/** An open ring that sets the white, or the brightness of lamps that have no other value. */
const Arc = observer(function Arc({ lamp, tab, drag, set }: Props) {
  // A missing tab counts like one without a value, and the dial then sets the brightness.
  const isWhite = lamp.getTabs()[tab]?.value !== undefined
  const { value, brightness } = getShown(lamp.getTabs(), tab, drag.held)
  // Just the touched key is passed on, so turning the white doesn't also set a brightness. isLast
  // is false during the movement and true once on release.
  const change = (next: number, isLast: boolean) =>
    set({ tab, ...(isWhite ? { value: next } : { brightness: next }) }, isLast)
  // Brightness starts at 1, so the ring can't dim a lamp to 0; switching off is left to the keys.
  // White may reach 0 and moves in steps of 2.
  const { min, step } = isWhite ? { min: 0, step: 2 } : { min: 1, step: 1 }
  return (
    <Dial
      {...{ min, step }}
      max={100}
      value={isWhite ? value : brightness}
      radius={track.radius}
      strokeWidth={track.width}
      openingRadian={track.opening}
      buttonRadius={track.knob}
      shades={isWhite ? whites : plantLight}
      accessibilityLabel={I18n.t(isWhite ? 'COLOUR_TEMPERATURE_WHEEL' : 'BRIGHTNESS')}
      onChange={(next) => change(next, false)}
      onComplete={(next) => change(next, true)}
    >
      <Keys lamp={lamp} />
    </Dial>
  )
})

/** The keys for on and off inside the ring. */
const Keys = ({ lamp }: { lamp: LISTENING_LIGHT_PROTOCOL }) => (
  <OnOffKeys size={keysSize} onPress={(isOn) => void sendLight(lamp, { switch: isOn ? 'on' : 'off' })} />
)

/** A ring of full colours. */
const ColorRing = observer(function ColorRing({ lamp, drag, set }: Props) {
  const { r, g, b }: Rgb = getShown(lamp.getTabs(), 'color', drag.held).value
  const color = rgbToHex(r, g, b)
  // The picker works with hex text but the tabs hold Rgb, so the colour is converted on the way in
  // and again on the way out.
  const change = (text: string, isLast: boolean) => {
    const value = hexToRgb(text)
    set({ tab: 'color', value, box: value }, isLast)
  }
  // The knob is wider than the track and needs room outside it: 2 * (118 + 20 + 2) = 280.
  const size = 2 * (track.radius + track.knob + 2)
  return (
    <TamborelRGBHoloColorPicker
      currentState="on"
      hideCenterPick
      defaultColor={color}
      color={color}
      style={{ width: size }}
      onColorChanged={(next) => change(next, false)}
      onEndColorChange={(next) => change(next, true)}
      innerComponent={<Keys lamp={lamp} />}
    />
  )
})

/** The slider for the brightness, in the colour of the lamp's light. */
const Brightness = observer(function Brightness({ lamp, tab, drag, set }: Props) {
  // Read once, so that the level and the colour of the slider come from the same tabs.
  const tabs = lamp.getTabs()
  const { brightness } = getShown(tabs, tab, drag.held)
  const change = (next: number, isLast: boolean) => set({ tab, brightness: next }, isLast)
  return (
    <LightSlider
      value={brightness}
      color={toLight(tabs, tab, drag.held).color}
      onChange={(next) => change(next, false)}
      onEnd={(next) => change(next, true)}
    />
  )
})

/** The main control of lamps that never answer: a ring with "on" and "off" inside. */
export const LightRing = observer(function LightRing(props: Props) {
  const { lamp, tab } = props
  const styles = ringStyles.use()
  // This is the same test as in Arc: without a value the dial itself sets the brightness, and a
  // slider would be a second control for it. A colour counts as a value, so the colour ring has
  // the slider too.
  const hasSlider = lamp.getTabs()[tab]?.value !== undefined
  return (
    <>
      <View style={styles.ring}>{tab === 'color' ? <ColorRing {...props} /> : <Arc {...props} />}</View>
      {hasSlider && <Brightness {...props} />}
    </>
  )
})

const ringStyles = createStyles(() => ({ ring: { alignItems: 'center', paddingVertical: HorizontalSize(20) } }))
