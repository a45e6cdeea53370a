/*
 * Draws the page around one picker state that its controls share. `usePickerState` makes it from
 * the protocol, and `LightBeltContext` hands it to the switch button, the colour box, the open
 * picker, the slider and the presets. Its `showWho` chooses the entry of `pickers` that is drawn,
 * and the switch button moves it on. While the strip is off, a grey disk and a power text take the
 * place of these controls.
 */
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize, Size } from '../../../../core/look/measures'
import { getThemeColor, useQXColorScheme } from '../../../../core/look/ColorSchemeUtil'
import { I18n } from '../../../../core/texts/I18n'
import { DetailPage } from '../../../../things/detail/DetailPage'
import { detailScreen } from '../../../../things/detail/detailScreen'
import { powerPicture } from '../../../../things/detail/powerEntry'
import { writePower } from '../../../../things/kits/appliance/writePower'
import { colourScale } from '../../../../ui/colour/scale'
import { ChannelDisk, HueWheel } from '../../../../ui/colour/drawings'
import { temperatureColor } from '../../../../ui/colour/colour'
import { QXTouchableOpacity } from '../../../../ui/touch/QXTouchableOpacity'
import { useBleLink } from '../../linked/useBleLink'
import { RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL } from '../protocol/BELT_PROTOCOL'
import { beltModes } from '../protocol/state'
import { BeltGlow } from '../tabbed/BeltGlow'
import { percent2WhiteColor } from '../tabbed/WhitePicker'
import { getLightBeltActionBarItems } from './actionBar'
import { LightBeltContext, useColor, usePickerState } from './LightBeltContext'
import {
  BrightSlider,
  CCT_DiskComp,
  ClassicColorComp,
  ColorBox,
  ColorDiskComp,
  ColorWheelComp,
  CustomColorComp,
  W_DiskComp,
} from './pickers'

/** By mode: ring, disk, warm to cold, white. */
const pickers = [ColorWheelComp, ColorDiskComp, CCT_DiskComp, W_DiskComp]
/** The colours of the disk while the LED strip is off. */
const greys = colourScale([
  [0, '#8A9097'],
  [100, '#C6CACF'],
])

const thumbnail = 72
/** Opens the next picker, and shows a small picture of it. */
const SwitchMode = observer(function SwitchMode() {
  const styles = pageStyles.use()
  const { showWho, setShowWho } = useColor()
  // Wraps round, so 3 leads back to 0. The number is an index into `pickers` and is also compared
  // with `beltModes`, so a change to the order of one needs the same change in the other.
  const next = (showWho + 1) % pickers.length
  const size = HorizontalSize(thumbnail)
  const disk = { size, inset: 0 }
  return (
    <QXTouchableOpacity
      accessibilityLabel={I18n.t('BELT_NEXT_PICKER')}
      timeOutInterval={-1}
      hitSlop={12}
      style={styles.switch}
      onPress={() => setShowWho(next)}
    >
      {next === beltModes.ring && <HueWheel size={size} hole={0.6} />}
      {next === beltModes.disk && <HueWheel size={size} />}
      {next === beltModes.warmth && <ChannelDisk {...disk} colorOf={temperatureColor} />}
      {next === beltModes.white && <ChannelDisk {...disk} colorOf={percent2WhiteColor} />}
    </QXTouchableOpacity>
  )
})

/** The page of the oldest LED strips: one colour wheel at a time, and preset colours below it. */
export default detailScreen(RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL, function DiskPage(props) {
  const { thing, navigation, protocol } = props
  const styles = pageStyles.use()
  // Made here and not read with `useColor`, because this component stands above the provider and
  // needs `showWho`, `drag` and `isTouched` itself.
  const pickerState = usePickerState(protocol)
  const { deviceDetailBg } = getThemeColor(useQXColorScheme())
  useBleLink(thing)
  // While `isTouched` is set, the page counts as on even if the protocol says off, so the picker
  // stays mounted. The action bar doesn't share this: it asks the protocol alone.
  const isOn = protocol.isOn() || pickerState.isTouched
  const Picker = pickers[pickerState.showWho]!
  // `powerPicture` is spread last, so a `hero` or `word` of its own would win over the two above
  // it.
  const off = {
    hero: <ChannelDisk size={Size(470)} inset={0} colorOf={greys} />,
    word: writePower(protocol),
    ...powerPicture(thing),
  }
  // The white picker gets no slider below it, as `W_DiskComp` sets the brightness itself.
  return (
    <LightBeltContext value={pickerState}>
      <DetailPage
        isOn={isOn}
        color={isOn ? deviceDetailBg : undefined}
        top={<BeltGlow belt={protocol} drag={pickerState.drag} />}
        {...(!isOn && off)}
        bar={getLightBeltActionBarItems({ thing, protocol, navigation })}
      >
        {isOn && (
          <>
            <View style={styles.top}>
              <SwitchMode />
              <ColorBox />
            </View>
            <View style={styles.picker}>
              <Picker />
            </View>
            {pickerState.showWho !== beltModes.white && <BrightSlider />}
            <CustomColorComp />
            <ClassicColorComp />
          </>
        )}
      </DetailPage>
    </LightBeltContext>
  )
})

/**
 * The negative margin pulls the picker up beneath the row: of a height of 120, only about 30
 * pushes the picker down. `zIndex` keeps the row in front where the two overlap, so that its
 * button can still be pressed.
 */
const pageStyles = createStyles(() => ({
  top: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    alignItems: 'flex-start',
    minHeight: HorizontalSize(120),
    marginBottom: -HorizontalSize(90),
    zIndex: 1,
  },
  switch: { width: HorizontalSize(thumbnail), height: HorizontalSize(thumbnail) },
  picker: { alignItems: 'center' },
}))
