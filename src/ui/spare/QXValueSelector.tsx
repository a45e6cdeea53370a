/*
 * Shows a name and a value on a card, choosing the form of the value by `type`: a switch, a
 * picture or, in the remaining case, a text. Turning the switch calls `onSwitchChange` and
 * pressing the card `onPressContain`. Neither result is stored here, so a new value has to come in
 * through the props.
 */
import type { ReactNode } from 'react'
import { type ImageStyle, View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../core/look/measures'
import { radius } from '../../core/look/type'
import { TouchableOrView } from '../small/TouchableOrView'
import { QXText } from '../text/QXText'
import { DEVICE_SETTING_IMAGE } from '../touch/DEVICE_SETTING_IMAGE'
import { type Picture, QXImage } from '../touch/QXImage'
import { QXSwitch } from '../touch/QXSwitch'

/**
 * The tag decides what `value` may be. It can be left out for a text, which is why the text form
 * is the fallback and not a case of its own.
 */
type Value =
  | { type?: 'text'; value?: string | number }
  | { type: 'switch'; value: boolean }
  | { type: 'image'; value: Picture; valueImageSize?: Pick<ImageStyle, 'width' | 'height'> }

type Props = Value & {
  name: string
  /**
   * Used with `type: 'switch'` only, and not when `customValueComponent` takes the value's place.
   */
  onSwitchChange?(state: boolean): unknown
  /** Called when the card is pressed. */
  onPressContain?(): void
  /**
   * The arrow doesn't depend on `onPressContain`: a card without that callback shows it too unless
   * this is true.
   */
  hiddenArrow?: boolean
  /** In place of the value. */
  customValueComponent?: ReactNode
}

/**
 * The props stay in one object so that testing `props.type` also narrows `props.value` to the
 * matching type.
 */
function ValueElement(props: Props) {
  const styles = selectorStyles.use()
  if (props.type === 'switch')
    return (
      <QXSwitch
        type="switch"
        accessibilityLabel={props.name}
        iconStateOn={props.value}
        onStateChanged={props.onSwitchChange}
      />
    )
  // A given size replaces the default whole: with just a `width`, the default height isn't kept.
  if (props.type === 'image') return <QXImage source={props.value} style={props.valueImageSize ?? styles.image} />
  // The value isn't tested for truth, so the number 0 is shown as `0`; a missing value leaves the
  // text empty.
  return (
    <QXText role="value" digits numberOfLines={1} style={styles.value}>
      {props.value}
    </QXText>
  )
}

/** A card with one name and its value: a text, a switch or a picture. */
export function QXValueSelector(props: Props) {
  const styles = selectorStyles.use()
  const { name, onPressContain, hiddenArrow, customValueComponent } = props
  // `??` falls back for null and undefined alone, so `customValueComponent={false}` leaves the
  // place of the value empty.
  return (
    <TouchableOrView onPress={onPressContain} style={styles.card}>
      <QXText role="row" style={styles.name}>
        {name}
      </QXText>
      <View style={styles.right}>
        {customValueComponent ?? <ValueElement {...props} />}
        {!hiddenArrow && <QXImage needRTL source={DEVICE_SETTING_IMAGE.ITEM_ARROW} style={styles.arrow} />}
      </View>
    </TouchableOrView>
  )
}

const selectorStyles = createStyles((colors) => ({
  card: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: HorizontalSize(20),
    marginHorizontal: HorizontalSize(28),
    marginVertical: HorizontalSize(10),
    paddingVertical: VerticalSize(22),
    paddingHorizontal: HorizontalSize(30),
    borderRadius: radius.card,
    backgroundColor: colors.appForegroundColor,
  },
  name: { flexShrink: 1 },
  right: { flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', gap: HorizontalSize(12) },
  value: { maxWidth: HorizontalSize(300) },
  image: { width: HorizontalSize(70), height: HorizontalSize(50) },
  arrow: { width: HorizontalSize(32), height: HorizontalSize(32) },
}))
