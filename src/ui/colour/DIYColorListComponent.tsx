/*
 * Lets the user edit a list of colours that the parent owns. The state here is just the place of
 * the chosen card; a change goes out through `onChange` as a whole new list with its reason, and
 * shows once the parent passes that list back. Cards choose, add and remove, while the pallet and
 * the `below` slot both alter the chosen colour through `change`.
 */
import { type ReactNode, useRef, useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import { radius } from '../../core/look/type'
import { I18n } from '../../core/texts/I18n'
import { Check, Plus, X } from '../icons'
import { toast } from '../toasts/ToastUtil'
import { QXTouchableOpacity } from '../touch/QXTouchableOpacity'
import { type Rgb, rgbToHex } from './colour'
import { textColorOn } from './lamplight'
import { nameColour } from './nameColour'
import { QXColorPalletNew, type QXColorPalletNewHandle } from './QXColorPalletNew'

const minColors = 2
const maxColors = 8
const perLine = 5
const newColor: Rgb = { r: 255, g: 106, b: 169 }

/** What the user has changed in the list. The last value of a drag is `final`. */
export type ColorListChange =
  | { reason: 'addColorCard' }
  | { reason: 'deleteColorCard'; color: Rgb; index: number }
  | { reason: 'changeColor'; index: number; final: boolean }

interface Props {
  colors: readonly Rgb[]
  /** Shortest time between two reports of a drag, in ms. */
  timeInterval?: number
  onChange(colors: Rgb[], change: ColorListChange): void
  /** Shown below the pallet. `set` changes the colour of the chosen card. */
  below?(chosen: Rgb, set: (color: Rgb) => void): ReactNode
}

interface CardProps {
  color: Rgb
  number: number
  chosen: boolean
  onPress(): void
  onRemove(): void
}
/**
 * The remove button lies beside the card in the cell and not inside it, so pressing it doesn't
 * also choose the card. `number` counts from 1, for the spoken labels.
 */
function ColorCard({ color: { r, g, b }, number, chosen, onPress, onRemove }: CardProps) {
  const styles = listStyles.use()
  const color = rgbToHex(r, g, b)
  return (
    <View style={styles.cell}>
      <QXTouchableOpacity
        accessibilityRole="radio"
        accessibilityLabel={`${I18n.t('COLOUR_NUMBER', { number })}, ${nameColour(color)}`}
        aria-checked={chosen}
        timeOutInterval={-1}
        style={[styles.card, { backgroundColor: color }, chosen && styles.chosen]}
        onPress={onPress}
      >
        {chosen && <Check size={HorizontalSize(44)} color={textColorOn(color)} />}
      </QXTouchableOpacity>
      <QXTouchableOpacity
        accessibilityLabel={I18n.t('COLOUR_REMOVE', { number })}
        timeOutInterval={-1}
        hitSlop={8}
        style={styles.remove}
        onPress={onRemove}
      >
        <X size={HorizontalSize(24)} color={styles.mark.color} />
      </QXTouchableOpacity>
    </View>
  )
}

/** The colours that a scene runs through, two to eight, as cards. The pallet below changes the chosen one. */
export function DIYColorListComponent({ colors, timeInterval, onChange, below }: Props) {
  const styles = listStyles.use()
  const pallet = useRef<QXColorPalletNewHandle>(null)
  const [chosen, choose] = useState(0)
  // The parent may pass a shorter list than the choice was made for: 4 with three colours becomes
  // 2. An empty list would give -1, so at least one colour is required.
  const index = Math.min(chosen, colors.length - 1)

  const add = () => {
    // The new colour will stand at the old length: with three colours, at index 3. Until the
    // longer list arrives, the limit above holds the choice at the last card.
    choose(colors.length)
    onChange([...colors, newColor], { reason: 'addColorCard' })
  }
  const remove = (place: number) => {
    if (colors.length <= minColors) return toast('AT_LEAST_TWO_COLORS')
    // Removing the chosen card chooses the first. With index 3, removing 1 chooses 2, and removing
    // 4 leaves the choice alone.
    if (place === index) choose(0)
    else if (place < index) choose(index - 1) // the same colour stays chosen
    // Compares places and not colours, since the list may hold the same colour twice, as after
    // adding two cards.
    const rest = colors.filter((_, other) => other !== place)
    onChange(rest, { reason: 'deleteColorCard', color: colors[place]!, index: place })
  }
  const change = (color: Rgb, final: boolean) =>
    onChange(
      colors.map((one, place) => (place === index ? color : one)),
      { reason: 'changeColor', index, final },
    )
  // Handed to `below`. The pallet keeps its key when a colour changes, so it is told through its
  // handle of a colour that didn't come from it. The change is reported as final, since it is no
  // part of a drag.
  const setChosenColor = (color: Rgb) => {
    pallet.current?.setRGB(color)
    change(color, true)
  }
  // The pallet's key holds both place and count. Removing the first of three colours while it is
  // chosen leaves the index at 0, but the count goes from 3 to 2, so a new pallet starts with the
  // colour that moved up. During a drag the key stays the same and the pallet isn't replaced.
  return (
    <View style={styles.list}>
      <View accessibilityRole="radiogroup" style={styles.cards}>
        {colors.map((color, place) => (
          <ColorCard
            key={place}
            color={color}
            number={place + 1}
            chosen={place === index}
            onPress={() => choose(place)}
            onRemove={() => remove(place)}
          />
        ))}
        {colors.length < maxColors && (
          <View style={styles.cell}>
            <QXTouchableOpacity
              accessibilityLabel={I18n.t('COLOUR_ADD')}
              timeOutInterval={-1}
              style={[styles.card, styles.add]}
              onPress={add}
            >
              <Plus size={HorizontalSize(44)} color={styles.mark.color} />
            </QXTouchableOpacity>
          </View>
        )}
      </View>
      <QXColorPalletNew
        ref={pallet}
        key={`${index} of ${colors.length}`}
        pickerSize="middle1"
        defaultColor={colors[index]}
        timeInterval={timeInterval}
        onChangeColor={(r, g, b, final) => change({ r, g, b }, final)}
      />
      {below?.(colors[index]!, setChosenColor)}
    </View>
  )
}

/**
 * The border is 2 wide on chosen and other cards alike, so choosing one changes its colour without
 * moving anything. `mark` isn't given to a view; its colour is read for the icons.
 */
const listStyles = createStyles((colors) => ({
  list: { gap: HorizontalSize(28) },
  cards: { flexDirection: 'row', flexWrap: 'wrap', rowGap: HorizontalSize(20) },
  cell: { width: `${100 / perLine}%`, alignItems: 'center' },
  card: {
    width: HorizontalSize(108),
    height: HorizontalSize(108),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.field,
    borderWidth: 2,
    borderColor: colors.borderColor,
  },
  chosen: { borderColor: colors.highLightTextColor },
  add: { backgroundColor: colors.inputColor },
  remove: {
    position: 'absolute',
    top: -HorizontalSize(10),
    end: HorizontalSize(2),
    width: HorizontalSize(40),
    height: HorizontalSize(40),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
    backgroundColor: colors.DialogBackColor,
    boxShadow: '0 1px 4px rgba(13, 19, 17, 0.3)',
  },
  mark: { color: colors.textColor },
}))
