/*
 * Builds the detail page of a diffuser whose light and mist are switched separately. The wheel
 * sets the light's colour, the diffuser in its centre switches the light, and the controls below
 * set brightness and special modes. The components draw from the shared protocol object and send
 * their changes as commands for the device. Where a control needs the light to be on, a press asks
 * for that instead of sending anything.
 */
import { observer } from 'mobx-react-lite'
import { useRef } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { Size } from '../../../core/look/measures'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { DetailPage } from '../../../things/detail/DetailPage'
import { detailScreen } from '../../../things/detail/detailScreen'
import { getTimerEntries } from '../../../things/detail/timerEntries'
import { useDragSender } from '../../../things/kits/pacer/DragSender'
import { onlyLast } from '../../../things/kits/pacer/Pacer'
import type { Thing } from '../../../things/model/Thing'
import { hexToRgb, toHsv } from '../../../ui/colour/colour'
import type { RingPickerHandle } from '../../../ui/colour/RingPicker'
import { TamborelRGBHoloColorPicker } from '../../../ui/colour/TamborelRGBHoloColorPicker'
import { MoonStar, Palette } from '../../../ui/icons'
import { LightSlider } from '../../../ui/sliders/LightSlider'
import { QXText } from '../../../ui/text/QXText'
import { toast } from '../../../ui/toasts/ToastUtil'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { Mist } from '../appliance/Mist'
import { WaterLine } from '../appliance/WaterLine'
import { ModeTiles } from '../../../things/kits/appliance/ModeTiles'
import { DiffuserPicture } from '../appliance/pictures'
import { WhileOn } from '../../../things/detail/WhileOn'
import { powerEntry } from '../../../things/detail/powerEntry'
import { useMotion } from '../../../things/kits/appliance/useMotion'
import { useTileCommand } from '../../../things/kits/appliance/useTileCommand'
import { FaultLine } from '../../../things/kits/appliance/FaultLine'
import { writePower } from '../../../things/kits/appliance/writePower'
import { AROMATHERAPY_PROTOCOL, LIGHT_COLOUR, LIGHT_CYCLE, LIGHT_NIGHT } from './protocol'

interface Props {
  thing: Thing
  protocol: AROMATHERAPY_PROTOCOL
}
/**
 * Shared by the colour ring and the mode tiles, the controls that refuse to act while the light is
 * off.
 */
const askToTurnLightOn = () => toast('OPEN_LIGHT_FIRST')
const nightLight = '#FFC65C'
const wheelSize = 500

/** The colour in which the light shines now. */
const getLightColor = (protocol: AROMATHERAPY_PROTOCOL): string =>
  protocol.LIGHT_MODE === LIGHT_NIGHT ? nightLight : protocol.getColor()

/** The diffuser in the middle of its colours: a touch on it switches its light. */
const Wheel = observer(function Wheel({ thing, protocol }: Props) {
  const { send, toggle } = useTileCommand(thing)
  const ring = useRef<RingPickerHandle>(null)
  const isMoving = useMotion()
  const isLit = protocol.isLightOn()
  // This is the set colour even in night mode, so the ring keeps its place while the picture and
  // the glow take the night light's colour.
  const color = protocol.getColor()
  // Reads the colour again at the moment of the call, because the one from the render may be old
  // once a command has been awaited.
  const resetRing = () => ring.current?._movedColorChange(toHsv(protocol.getColor()))
  const chooseColor = async (next: string) => {
    // Tests for 0, not for a missing value, so a light whose state is unknown still gets the
    // command. The ring has already moved under the finger and must be put back.
    if (protocol.LIGHT_SWITCH === 0) {
      askToTurnLightOn()
      return resetRing()
    }
    const { r, g, b } = hexToRgb(next)
    // The mode goes along with the three channels, so picking a colour also ends the night light
    // or the colour cycle.
    const params = { lightmode: LIGHT_COLOUR, lightRcolor: r, lightGcolor: g, lightBcolor: b }
    // A command that fails puts the ring back to the colour that the protocol still holds.
    if (!(await send('colour', params))) resetRing()
  }
  // The touch area in the centre switches the light and leaves the diffuser's power alone. Mist
  // rises while the diffuser is on, and an unknown water level counts as water: just a definite
  // false stops it.
  return (
    <TamborelRGBHoloColorPicker
      ref={ring}
      currentState={thing.online ? (isLit ? 'on' : 'off') : 'offline'}
      hideCenterPick
      defaultColor={color}
      color={color}
      style={{ width: Size(wheelSize) }}
      onEndColorChange={(next) => void chooseColor(next)}
      innerComponent={
        <QXTouchableOpacity
          accessibilityRole="switch"
          timeOutInterval={-1}
          accessibilityLabel={I18n.t('DIFFUSER_LIGHT')}
          aria-checked={isLit}
          onPress={() => void toggle('lightswitch', isLit, [1, 0])}
          style={{ alignItems: 'center' }}
        >
          <View style={{ marginBottom: -Size(14) }}>
            <Mist
              strength={protocol.isOn() && protocol.hasWater() !== false ? 1 : 0}
              isMoving={isMoving}
              width={Size(200)}
            />
          </View>
          <DiffuserPicture
            size={Size(180)}
            on={isLit}
            light={isLit ? { color: getLightColor(protocol), brightness: protocol.getBrightness() } : undefined}
          />
        </QXTouchableOpacity>
      }
    />
  )
})

/**
 * The combination of as const and satisfies keeps the mode numbers as literals and still checks
 * that the names are known text keys.
 */
const specialModes = [
  { mode: LIGHT_CYCLE, name: 'aromatherapy_colorful_light', icon: Palette },
  { mode: LIGHT_NIGHT, name: 'night_light', icon: MoonStar },
] as const satisfies { mode: number; name: TextKey; icon: typeof Palette }[]

/** The brightness and the two special modes of the diffuser's light. */
const LightControls = observer(function LightControls({ thing, protocol }: Props) {
  // Commands are keyed by their mode number, so waiting can be compared with a tile's mode to mark
  // that tile as busy.
  const { waiting, send } = useTileCommand<number>(thing)
  // The slider shows drag.held while there is one and the protocol's brightness otherwise.
  // Fractions are cut off, not rounded: 57.9 is sent as 57.
  const drag = useDragSender<number>({
    thing,
    pace: onlyLast,
    toParams: (brightness) => ({ lightbright: Math.trunc(brightness) }),
  })
  const isLit = protocol.isLightOn()
  const styles = lightStyles.use()
  // An unknown light state reads "--", not "Off". The slider is offered while the light is on, in
  // night mode too, but not during the colour cycle. Tiles are marked as on just while the light
  // is lit, even if the protocol still holds their mode.
  return (
    <>
      <View style={styles.line}>
        <QXText role="row">{I18n.t('DIFFUSER_LIGHT')}</QXText>
        <QXText role="value">{protocol.LIGHT_SWITCH === undefined ? '--' : I18n.t(isLit ? 'ON' : 'OFF')}</QXText>
      </View>
      <WhileOn isOn={isLit && protocol.LIGHT_MODE !== LIGHT_CYCLE} isEmpty>
        <LightSlider
          value={drag.held ?? protocol.getBrightness()}
          color={getLightColor(protocol)}
          onChange={drag.move}
          onEnd={drag.end}
        />
      </WhileOn>
      <ModeTiles
        label={I18n.t('DIFFUSER_LIGHT')}
        tiles={specialModes.map(({ mode, name, icon }) => ({
          name: I18n.t(name),
          icon,
          isOn: isLit && protocol.LIGHT_MODE === mode,
          busy: waiting === mode,
          isResting: !isLit,
          onPress: () => (isLit ? void send(mode, { lightmode: mode }) : askToTurnLightOn()),
        }))}
      />
    </>
  )
})

/** The page of an aroma diffuser. The picture switches its light, a button below switches the diffuser. */
export default detailScreen(AROMATHERAPY_PROTOCOL, function Diffuser({ thing, navigation, protocol }) {
  const isOn = protocol.isOn()
  // The light can shine while the diffuser is off, so the controls stay available as long as
  // either is on.
  const isAnythingOn = isOn || protocol.isLightOn()
  // For a group the level counts as unknown. Neither the water line nor the empty warning appears
  // then, as the first needs true and the second exactly false.
  const hasWater = thing.groupThing ? undefined : protocol.hasWater()
  // The glow follows the light and isOn follows the diffuser, so the page can glow while it counts
  // as off. The empty warning sits inside WhileOn and depends on isAnythingOn as the controls do.
  return (
    <DetailPage
      isOn={isOn}
      glow={protocol.isLightOn() ? getLightColor(protocol) : null}
      hero={<Wheel {...{ thing, protocol }} />}
      word={writePower(protocol)}
      note={isAnythingOn && hasWater ? <WaterLine /> : ' '}
      bar={[powerEntry(thing), ...getTimerEntries(navigation, thing)]}
    >
      <WhileOn isOn={isAnythingOn} isEmpty>
        {hasWater === false && <FaultLine text={I18n.t('DIFFUSER_EMPTY')} />}
        <LightControls {...{ thing, protocol }} />
      </WhileOn>
    </DetailPage>
  )
})

const lightStyles = createStyles(() => ({
  line: { flexDirection: 'row', justifyContent: 'space-between' },
}))
