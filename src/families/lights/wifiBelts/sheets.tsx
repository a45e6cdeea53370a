/*
 * Fills the LED strip's sheets for recent colours, favourite colours and microphone sensitivity.
 * The two colour sheets wait for their list before they open and hand a picked colour to the
 * caller's `choose`, so they send no command themselves. Storing a favourite reads the belt's
 * state at that moment, not the list. The sensitivity sheet sends its param itself, through a drag
 * sender.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { I18n } from '../../../core/texts/I18n'
import { useDragSender } from '../../../things/kits/pacer/DragSender'
import { defaultPace } from '../../../things/kits/pacer/Pacer'
import { rgbToHex } from '../../../ui/colour/colour'
import { Swatch } from '../../../ui/colour/ShortcutPickers'
import { openSheet } from '../../../ui/lists/openSheet'
import { QXText } from '../../../ui/text/QXText'
import { toast } from '../../../ui/toasts/ToastUtil'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { LevelSlider } from '../shared/LevelSlider'
import { ColumnGridComponent } from '../shared/ColumnGridComponent'
import { getRecentColors, getSlots, setSlot, type Slots } from './colors'
import type { LIGHT_BELT_PROTOCOL } from './LIGHT_BELT_PROTOCOL'

/**
 * A full list of 21 recent colours fills three rows of seven.
 */
const recentInRow = 7

/** Opens a sheet with the colours that were chosen last on this phone. */
export async function _onPressRecentColor({ thing }: LIGHT_BELT_PROTOCOL, choose: (hex: string) => void) {
  // The list is read once, so its order and numbers stay put while the user tries several colours
  // in the open sheet.
  const colors = await getRecentColors(thing.deviceid)
  if (!colors.length) return toast('NO_RECENT_COLOR_SHOW')
  openSheet({ title: I18n.t('RECENT_COLOR') }, () => (
    <ColumnGridComponent
      column={recentInRow}
      data={colors}
      renderItem={({ item, index }) => (
        <Swatch
          size={60}
          color={item}
          name={I18n.t('COLOUR_NUMBER', { number: index + 1 })}
          on={false}
          onPress={() => choose(item)}
        />
      )}
    />
  ))
}

interface SlotsProps {
  belt: LIGHT_BELT_PROTOCOL
  /**
   * The slots as they were loaded before the sheet opened. They only seed the state: a later value
   * of this prop would be ignored.
   */
  first: Slots
  choose(hex: string): void
}
/** The favourite colours: a press uses one, a long press stores the LED strip's present colour. */
function ColorSlots({ belt, first, choose }: SlotsProps) {
  const styles = sheetStyles.use()
  const [slots, setSlots] = useState(first)
  const storeColor = async (index: number) => {
    // in white and in moving modes the belt still reports its last colour
    if (belt.shownKind !== 'color') return toast('RHYTHM_NOT_SELECT_COLOR')
    // Slots hold hex strings, or 0 when empty, so the belt's r, g and b are converted before they
    // are stored.
    const { r, g, b } = belt.color
    // `setSlot` gives back the whole list, which replaces the state. Storing green in the fifth
    // slot when only the first has red gives red, 0, 0, 0, green, 0.
    setSlots(await setSlot(belt.thing.deviceid, index, rgbToHex(r, g, b)))
  }
  // An empty slot is 0, which is falsy, so it leads to the hint and never reaches `choose`.
  const press = (color: string | 0) => (color ? choose(color) : toast('light_belt_undiy'))
  return (
    <>
      <QXText role="note">{I18n.t('DIY_COLOR_DESC')}</QXText>
      <View style={styles.slots}>
        {slots.map((color, index) => (
          <QXTouchableOpacity
            key={index}
            accessibilityLabel={I18n.t('DIY_COLOR_SLOT', { number: index + 1 })}
            timeOutInterval={-1}
            style={[styles.slot, color !== 0 && { backgroundColor: color }]}
            onPress={() => press(color)}
            onLongPress={() => void storeColor(index)}
          >
            {!color && <QXText role="small">DIY</QXText>}
          </QXTouchableOpacity>
        ))}
      </View>
    </>
  )
}
/** Loads the user's favourite colours and opens a sheet with them. */
export async function _onPressDiyColor(belt: LIGHT_BELT_PROTOCOL, choose: (hex: string) => void): Promise<void> {
  const first = await getSlots(belt.thing.deviceid)
  openSheet({ title: I18n.t('CUSTOM_COLORS') }, () => <ColorSlots {...{ belt, first, choose }} />)
}

const SensitivitySlider = observer(function SensitivitySlider({ belt }: { belt: LIGHT_BELT_PROTOCOL }) {
  const { thing } = belt
  // Slider moves go to `move` and the last one to `end`. A held value is shown in place of the
  // belt's, and a held 0 counts too, because `??` passes over null and undefined alone.
  const drag = useDragSender<number>({ thing, pace: defaultPace, toParams: (sensitive) => ({ sensitive }) })
  return (
    <>
      <QXText role="note">{I18n.t('MUSIC_SOURCE_NOTE')}</QXText>
      <LevelSlider
        label="SENSITIVE"
        value={drag.held ?? belt.sensitive}
        onChange={(next, isLast) => drag[isLast ? 'end' : 'move'](next)}
      />
    </>
  )
})
/** Opens a sheet with the sensitivity of the belt's microphone. */
export const openMusicSource = (belt: LIGHT_BELT_PROTOCOL): void =>
  openSheet({ title: I18n.t('LIGHT_BELT_MUSIC_SOURCE') }, () => <SensitivitySlider belt={belt} />)

/**
 * Standing below the components is fine, as they call `use()` when they render, after the module
 * has run. `flex: 1` gives the slots equal widths.
 */
const sheetStyles = createStyles((colors) => ({
  slots: { flexDirection: 'row', gap: HorizontalSize(14) },
  slot: {
    flex: 1,
    height: HorizontalSize(88),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.field,
    backgroundColor: colors.buttonUnselectColor,
  },
}))
