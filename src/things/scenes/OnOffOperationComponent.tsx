/*
 * Shows tiles for on, off and, if asked for, the other state, of which at most one is chosen. The
 * choice lives in the component: a press changes it and reports it through `onSubmitSwitch`, while
 * a parent can change it through the ref. The allowed values, their order and their type all come
 * from the `choices` table.
 */
import { type Ref, useImperativeHandle, useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../core/look/measures'
import { radius } from '../../core/look/type'
import { I18n } from '../../core/texts/I18n'
import { Power, PowerOff, RefreshCw } from '../../ui/icons'
import { QXText } from '../../ui/text/QXText'
import { TickCircle } from '../../ui/touch/marks'
import { QXTouchableOpacity } from '../../ui/touch/QXTouchableOpacity'

/**
 * The tiles appear in this order, and `OnOffChoice` is derived from the values, so a new entry
 * widens that type for the callers too.
 */
const choices = [
  { value: 'on', text: 'ON', Icon: Power },
  { value: 'off', text: 'OFF', Icon: PowerOff },
  { value: 'flip', text: 'REVERSE', Icon: RefreshCw },
] as const
export type OnOffChoice = (typeof choices)[number]['value']

interface Props {
  ref?: Ref<{ setValue(value: OnOffChoice): void }>
  defaultValue?: string
  /** Called without a value when the user takes the choice back. */
  onSubmitSwitch(value: OnOffChoice | undefined): void
  /** A second press takes the choice back. */
  mayClear?: boolean
  /** Also offers to turn the device to its other state. */
  showFlip?: boolean
}

/** The choice of on or off, for scene actions and conditions of switches. */
export function OnOffOperationComponent({ ref, defaultValue, onSubmitSwitch, mayClear, showFlip = false }: Props) {
  const styles = tileStyles.use()
  // `defaultValue` is read only at the first render; later changes have to come through the ref. A
  // value that matches no shown tile leaves all of them unchosen.
  const [value, setValue] = useState(defaultValue)
  // Changes the shown choice without a call of `onSubmitSwitch`, so the parent isn't told of its
  // own change.
  useImperativeHandle(ref, () => ({ setValue }))
  const choose = (pressed: OnOffChoice) => {
    // With `mayClear`, pressing `on` twice submits `on` and then undefined. Without it, the second
    // press submits `on` again.
    const next = mayClear && pressed === value ? undefined : pressed
    setValue(next)
    onSubmitSwitch(next)
  }
  return (
    <View accessibilityRole="radiogroup" style={styles.row}>
      {choices
        .filter((choice) => showFlip || choice.value !== 'flip')
        .map(({ value: own, text, Icon }) => {
          const isChosen = own === value
          // The icon takes its colour from this style as well, so icon and text change together.
          const name = isChosen ? styles.chosenName : styles.name
          return (
            <QXTouchableOpacity
              key={own}
              accessibilityRole="radio"
              accessibilityLabel={I18n.t(text)}
              aria-checked={isChosen}
              timeOutInterval={-1}
              onPress={() => choose(own)}
              style={[styles.tile, isChosen && styles.chosen]}
            >
              <Icon size={HorizontalSize(44)} color={name.color as string} />
              <QXText role="row" numberOfLines={1} style={name}>
                {I18n.t(text)}
              </QXText>
              <View style={styles.mark}>{isChosen && <TickCircle size={HorizontalSize(34)} on />}</View>
            </QXTouchableOpacity>
          )
        })}
    </View>
  )
}

/**
 * Each tile has a transparent border from the start, and choosing it only changes the colour. A
 * border added on choosing would shift the content.
 */
const tileStyles = createStyles((colors) => {
  const name = { marginTop: VerticalSize(16) }
  return {
    row: { flexDirection: 'row', gap: HorizontalSize(20), padding: HorizontalSize(30) },
    tile: {
      flex: 1,
      alignItems: 'center',
      paddingVertical: VerticalSize(36),
      borderWidth: 1.5,
      borderColor: 'transparent',
      borderRadius: radius.card,
      backgroundColor: colors.itemBackgroundColor,
    },
    chosen: { borderColor: colors.highLightTextColor },
    name: { ...name, color: colors.descColor },
    chosenName: { ...name, color: colors.highLightTextColor },
    mark: { position: 'absolute', top: VerticalSize(16), end: HorizontalSize(16) },
  }
})
