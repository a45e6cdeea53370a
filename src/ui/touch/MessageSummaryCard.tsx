/*
 * Wraps an `EventRow` in a card with round corners and hands it the message's fields under the
 * row's own prop names.
 */
import { type StyleProp, View, type ViewStyle } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, Size } from '../../core/look/measures'
import { radius } from '../../core/look/type'
import { EventRow } from '../rows/EventRow'
import { DEVICE_SETTING_IMAGE } from './DEVICE_SETTING_IMAGE'
import { type Picture, QXImage } from './QXImage'

interface Props {
  iconSource: Picture
  hasRedPoint?: boolean
  title: string
  time: string
  desc: string
  showRightArrow?: boolean
  /**
   * Becomes the row's `onPress`. The arrow doesn't depend on it: each can be given without the
   * other.
   */
  onPressDetail?(): void
  wrapStyle?: StyleProp<ViewStyle>
}

/** A card that sums up a message. */
export const MessageSummaryCard = ({ iconSource, hasRedPoint, title, time, desc, ...props }: Props) => (
  <View style={[cardStyles.use().card, props.wrapStyle]}>
    <EventRow
      {...{ title, time, desc }}
      icon={iconSource}
      isNew={hasRedPoint}
      onPress={props.onPressDetail}
      end={props.showRightArrow && <QXImage needRTL source={DEVICE_SETTING_IMAGE.ITEM_ARROW} style={arrow()} />}
    />
  </View>
)

/**
 * A function, so the sizes are worked out when the arrow is rendered, not once when the module
 * loads.
 */
const arrow = () => ({ width: Size(30), height: Size(30) })
const cardStyles = createStyles(() => ({
  card: { marginBottom: HorizontalSize(24), borderRadius: radius.card, overflow: 'hidden' },
}))
