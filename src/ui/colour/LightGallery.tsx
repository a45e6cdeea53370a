/*
 * Shows the colour controls one below another, fed by state that lives in the page component, so
 * that what one control reports can be seen in its neighbours. The current colour is set by the
 * shortcuts and by `RGBBox`, tints the brightness slider, and is what `QXDefaultList` adds on a
 * press. That list and `DIYColorListComponent` edit the same array of colours. Controls whose
 * result is not shown elsewhere on the page get empty callbacks.
 */
import { useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { VerticalSize } from '../../core/look/measures'
import { Calls, Section, useCalls } from '../gallery/Section'
import { BottomSheetDialog } from '../lists/BottomSheetDialog'
import { QuietButton } from '../page/Buttons'
import { LightModePicker } from '../pickers/LightModePicker'
import { LightSlider } from '../sliders/LightSlider'
import { QXText } from '../text/QXText'
import { type Rgb, rgbToHex } from './colour'
import { DIYColorListComponent } from './DIYColorListComponent'
import { QXDefaultList } from '../spare/QXDefaultList'
import { RGBAdjustPanel, RGBBox } from './RGBBox'
import { type RgbShortcut, ShortcutCctColorPicker, ShortcutRgbColorPicker } from './ShortcutPickers'

const amber: Rgb = { r: 255, g: 170, b: 60 }
/**
 * Values count from 1, not 0: Night is 1, Sunrise 3 and Party 5.
 */
const modes = ['Night', 'Candle', 'Sunrise', 'Forest', 'Party'].map((name, index) => ({ name, value: index + 1 }))

/** A list of shortcuts that the user can add to and remove from. */
function useOwn<S>(first: S[]) {
  // `first` counts at the first render alone. The caller passes a new array literal with each
  // render, which therefore does not reset the list.
  const [own, setOwn] = useState(first)
  return {
    own,
    // Builds a new array, since React skips the render when the state is still the same object.
    onKeep: (shortcut: S) => setOwn([...own, shortcut]),
    // Removes by position, so that an equal shortcut elsewhere in the list stays.
    onRemove: (index: number) => setOwn(own.filter((_, other) => other !== index)),
  }
}

/** The gallery page of what sets the colour of lights. */
export default function LightGallery() {
  const styles = galleryStyles.use()
  const [color, setColor] = useState(amber)
  const [white, setWhite] = useState(30)
  const [bright, setBright] = useState(70)
  const [colors, setColors] = useState<Rgb[]>([amber, { r: 255, g: 80, b: 140 }, { r: 90, g: 120, b: 255 }])
  // Index in `colors` of the selected colour, or undefined if none is selected.
  const [kept, setKept] = useState<number>()
  const [lines, record] = useCalls()
  const shine = rgbToHex(color.r, color.g, color.b)
  return (
    <View style={styles.page}>
      <Section title="ShortcutRgbColorPicker: a press on +, a long press on one of the user’s own">
        <ShortcutRgbColorPicker
          {...useOwn<RgbShortcut>([{ ...amber, br: 70 }])}
          {...{ color, bright }}
          onChangeColor={(r, g, b, _, br = bright) => {
            // The fourth argument is not used here. A call without `br` leaves the brightness as
            // it is, because the default is the present `bright`.
            setColor({ r, g, b })
            setBright(br)
          }}
        />
        <LightSlider value={bright} color={shine} onChange={setBright} onEnd={setBright} />
      </Section>
      <Section title="ShortcutCctColorPicker, for a group">
        <ShortcutCctColorPicker temperature={white} bright={bright} onChangeTemperature={setWhite} />
      </Section>
      <Section title="DIYColorListComponent">
        <DIYColorListComponent
          colors={colors}
          onChange={(next, change) => {
            // Stores the new list, which the section below draws from as well, then logs the
            // change for the lines under the control.
            setColors(next)
            record('onChange')(change)
          }}
        />
        <Calls lines={lines.slice(0, 2)} />
      </Section>
      <Section title="QXDefaultList">
        <QXDefaultList
          data={colors.map((one, index) => ({ ...one, select: index === kept }))}
          MIN_LENGTH={2}
          MAX_LENGTH={8}
          onPressColor={(index) => setKept(index === kept ? undefined : index)}
          onPressAdd={() => setColors([...colors, color])}
          onPressDelete={() => {
            // Without a selection, `kept` is undefined, no index equals it, and the list keeps its
            // contents. The selection must go together with the colour: after removing index 1
            // from three colours, index 1 would mark the former third one.
            setColors(colors.filter((_, index) => index !== kept))
            setKept(undefined)
          }}
        />
      </Section>
      <Section title="RGBBox, and what it opens">
        <RGBBox value={color} onChange={setColor} />
        <RGBAdjustPanel initial={amber} onChange={() => {}} />
      </Section>
      <Section title="LightModePicker">
        <LightModePicker
          title="Scenes"
          modeList={modes}
          initMode={3}
          onDisableChanged={() => {}}
          onModeChanged={() => {}}
        />
      </Section>
      <Section title="BottomSheetDialog">
        <QuietButton
          name="Open"
          onPress={() =>
            new BottomSheetDialog({ title: 'Scenes', children: <QXText>Any content stands here.</QXText> }).open()
          }
        />
      </Section>
    </View>
  )
}

const galleryStyles = createStyles(() => ({ page: { paddingBottom: VerticalSize(40) } }))
