/*
 * Shows the controls for plain light and turns what the user does on them into changes for the
 * belt. The tab settles on one of three kinds, and the picker draws that kind's controls from the
 * belt's light with the held change on top. Changes from the pickers and the slider go through the
 * shared drag sender; a typed colour is sent directly as a command. Either way the kind travels
 * along as the mode, so a press on the bar only selects the controls, and the mode goes out with
 * the first change made on them.
 */
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize } from '../../../../core/look/measures'
import { commandThing } from '../../../../things/command/commandThing'
import { WhileOn } from '../../../../things/detail/WhileOn'
import { I18n } from '../../../../core/texts/I18n'
import { type DragSender, useTouched } from '../../../../things/kits/pacer/DragSender'
import { useChosen } from '../../../../things/kits/useChosen'
import { ChoiceBar } from '../../../../ui/page/ChoiceBar'
import { rgbToHex, temperatureColor } from '../../../../ui/colour/colour'
import { RGBBox } from '../../../../ui/colour/RGBBox'
import { ShortcutCctColorPicker, ShortcutRgbColorPicker } from '../../../../ui/colour/ShortcutPickers'
import { LightSlider } from '../../../../ui/sliders/LightSlider'
import { getShortcuts } from '../../shared/shortcuts'
import type { RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL } from '../protocol/BELT_PROTOCOL'
import { beltModes } from '../protocol/state'
import { type BeltLight, getShownLight, toLightParams } from '../protocol/useBeltDrag'
import { percent2WhiteColor, WhitePicker } from './WhitePicker'

const kinds = [
  { value: beltModes.disk, text: 'RGB_COLOURFUL_LIGHT' },
  { value: beltModes.warmth, text: 'CCT_COLORFUL_LIGHT' },
  { value: beltModes.white, text: 'RGB_WHITE_LIGHT' },
] as const
/**
 * Derived from the list above. A kind added there also needs an entry in `shine` and a picker of
 * its own, because both are selected by this value.
 */
type Kind = (typeof kinds)[number]['value']

interface Props {
  belt: RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL
  drag: DragSender<BeltLight>
}
interface PickerProps extends Props {
  kind: Kind
}

/** The controls for one kind of light. */
const Picker = observer(function Picker({ belt, drag, kind }: PickerProps) {
  const styles = tabStyles.use()
  const { thing } = belt
  const { color, temperature, bright } = getShownLight(belt, drag.held)
  // A change has only the values that were touched, plus the mode. Dragging the slider to 40 calls
  // `move` with the kind and `bright: 40`; letting go there calls `end` with the same values.
  const sendChange = (change: Omit<BeltLight, 'mode'>, isLast: boolean) =>
    drag[isLast ? 'end' : 'move']({ mode: kind, ...change })
  // Without a brightness the result is an empty object, so the change has no `bright` key at all,
  // rather than one set to undefined that could replace a real value when objects are merged.
  const withBright = (br?: number) => (br === undefined ? {} : { bright: br })
  // The slider's colour for each kind. White is taken at 100 percent and not at the present
  // brightness, so the slider doesn't darken while it is dragged down.
  const shine = {
    [beltModes.disk]: rgbToHex(color.r, color.g, color.b),
    [beltModes.warmth]: temperatureColor(temperature),
    [beltModes.white]: percent2WhiteColor(100),
  }
  return (
    <>
      {kind === beltModes.disk && (
        <ShortcutRgbColorPicker
          {...getShortcuts(thing, belt.getRGBColorTagUserKey(), 'rgb')}
          {...{ color, bright }}
          onChangeColor={(r, g, b, isLast, br) => sendChange({ color: { r, g, b }, ...withBright(br) }, isLast)}
        />
      )}
      {kind === beltModes.warmth && (
        <ShortcutCctColorPicker
          {...getShortcuts(thing, belt.getCCTColorTagUserKey(), 'cct')}
          {...{ temperature, bright }}
          onChangeTemperature={(next, isLast, br) => sendChange({ temperature: next, ...withBright(br) }, isLast)}
        />
      )}
      {kind === beltModes.white && (
        <WhitePicker
          {...getShortcuts(thing, belt.getWColorTagUserKey(), 'w')}
          bright={bright}
          onChange={(next, isLast) => sendChange({ bright: next }, isLast)}
        />
      )}
      <View style={styles.line}>
        <View style={styles.slider}>
          <LightSlider
            value={bright}
            color={shine[kind]}
            onChange={(next) => sendChange({ bright: next }, false)}
            onEnd={(next) => sendChange({ bright: next }, true)}
          />
        </View>
        {kind === beltModes.disk && (
          <RGBBox
            value={color}
            onChange={(next, isLast) => sendChange({ color: next }, isLast)}
            onType={(next) => void commandThing(thing, toLightParams(belt, { mode: kind, color: next }))} // vibrates
          />
        )}
      </View>
    </>
  )
})

/** Plain light: a colour, a white from warm to cool, or white alone. */
export const ColorTab = observer(function ColorTab({ belt, drag }: Props) {
  const [chosen, choose] = useChosen<Kind>(belt.mode)
  const touched = useTouched(drag, 'mode')
  // The user's choice wins over the touched mode, and that over the belt's own. If the result is a
  // scene or music, no kind matches: the bar marks nothing and the picker falls back to the disk,
  // whose first change then carries the disk mode.
  const mode = chosen ?? touched ?? belt.mode
  const kind = kinds.find(({ value }) => value === mode)?.value // none while it runs a scene or follows music
  // A touched mode counts as on, even while the belt itself still reads as off.
  return (
    <WhileOn isOn={belt.isOn() || touched !== undefined}>
      <ChoiceBar
        label={I18n.t('LIGHT_KIND')}
        value={kind}
        choices={kinds.map(({ value, text }) => ({ value, text: I18n.t(text) }))}
        onPress={(next) => choose(next)}
      />
      <Picker {...{ belt, drag }} kind={kind ?? beltModes.disk} />
    </WhileOn>
  )
})

const tabStyles = createStyles(() => ({
  line: { flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(20) },
  slider: { flex: 1 },
}))
