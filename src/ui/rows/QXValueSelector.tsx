/*
 * Draws a card with a name at the start and, at the end, a value followed by an arrow. The props
 * are a union told apart by `type`, and they travel whole from the card to `ValueElement`, which
 * picks a switch, a picture or a line of text. The card keeps no state: a press goes out through
 * `onPressContain`, a switch reports through `onSwitchChange`, and a new value has to come in as
 * props.
 */
import type { ReactNode } from 'react'
import { type ImageStyle, View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, Size } from '../../core/look/measures'
import { TouchableOrView } from '../small/TouchableOrView'
import { QXText } from '../text/QXText'
import { DEVICE_SETTING_IMAGE } from '../touch/DEVICE_SETTING_IMAGE'
import { type Picture, QXImage } from '../touch/QXImage'
import { QXSwitch } from '../touch/QXSwitch'

/**
 * Only text may leave `type` out. The other kinds must name it, so that a check of `type` also
 * settles the type of `value`.
 */
type Value =
  | { type?: 'text'; value?: string | number }
  | { type: 'switch'; value: boolean }
  | { type: 'image'; value: Picture; valueImageSize?: Pick<ImageStyle, 'width' | 'height'> }

type Props = Value & {
  name: string
  onSwitchChange?(state: boolean): unknown
  onPressContain?(): void
  hiddenArrow?: boolean
  /** In place of the value. */
  customValueComponent?: ReactNode
}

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
  // A given `valueImageSize` replaces the default size whole and isn't merged with it: `{ width:
  // 40 }` sets no height.
  if (props.type === 'image') return <QXImage source={props.value} style={props.valueImageSize ?? styles.image} />
  return (
    <QXText numberOfLines={1} style={styles.value}>
      {props.value}
    </QXText>
  )
}

/** A card with one name and its value: a text, a switch or a picture. */
export function QXValueSelector(props: Props) {
  const styles = selectorStyles.use()
  const { name, onPressContain, hiddenArrow, customValueComponent } = props
  // `??` falls back to the value only on null or undefined, so `false` as `customValueComponent`
  // leaves the place empty. The arrow doesn't depend on `onPressContain`: only `hiddenArrow`
  // removes it.
  return (
    <TouchableOrView onPress={onPressContain} style={styles.card}>
      <QXText style={styles.name}>{name}</QXText>
      <View style={styles.right}>
        {customValueComponent ?? <ValueElement {...props} />}
        {!hiddenArrow && <QXImage needRTL source={DEVICE_SETTING_IMAGE.ITEM_ARROW} style={styles.arrow} />}
      </View>
    </TouchableOrView>
  )
}

const selectorStyles = createStyles((colors) => ({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: HorizontalSize(24),
    marginHorizontal: HorizontalSize(30),
    marginVertical: HorizontalSize(20),
    padding: HorizontalSize(30),
    borderRadius: 8,
    backgroundColor: colors.appForegroundColor,
  },
  name: { flexShrink: 1, fontSize: Size(32) },
  right: { flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', gap: HorizontalSize(8) },
  value: { maxWidth: HorizontalSize(300), color: colors.descColor, fontSize: Size(30) },
  image: { width: HorizontalSize(70), height: HorizontalSize(50) },
  arrow: { width: HorizontalSize(30), height: HorizontalSize(30) },
}))
