/*
 * Draws a card that can be pressed as a whole: an optional background picture, the title and
 * subheading at the top, and an icon with a count at the bottom. What the card draws is taken out
 * of the props, and the remainder goes to the touchable around it. The caller's styles follow the
 * card's own and so win over them.
 */
import { type ImageStyle, type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../core/look/measures'
import { radius, typeStyle } from '../../core/look/type'
import { Users } from '../icons'
import { QXText } from '../text/QXText'
import { spoken } from '../text/spoken'
import { type Picture, QXImage } from '../touch/QXImage'
import { QXTouchableOpacity, type QXTouchableOpacityProps } from '../touch/QXTouchableOpacity'

/**
 * `style` is left out of the inherited props because it has another target here: the inner card,
 * not the touchable.
 */
interface Props extends Omit<QXTouchableOpacityProps, 'style'> {
  title?: string
  titleStyle?: StyleProp<TextStyle>
  subheading?: string
  subheadingStyle?: StyleProp<TextStyle>
  /** Shown before the number of visitors. */
  iconSource?: Picture
  /**
   * Shown as it stands, so the caller formats the number. When left out, the text is `999999W+`;
   * an empty string stays empty.
   */
  visitors?: string
  visitorStyle?: StyleProp<TextStyle>
  /** Background picture. */
  source?: Picture
  /**
   * Comes after the rule that pins the picture to the four edges, and has no effect without
   * `source`.
   */
  backgroundStyle?: StyleProp<ImageStyle>
  style?: StyleProp<ViewStyle>
}

/** A recommendation, with the number of people who have opened it. */
export function QXRecommandCard(props: Props) {
  // The props are split in two steps; `others` carries what the next statement still has to take
  // out before `touchable` is left.
  const { title = '', titleStyle, subheading = '', subheadingStyle, iconSource = Users, ...others } = props
  const { visitors = '999999W+', visitorStyle, source, backgroundStyle, style, ...touchable } = others
  const styles = cardStyles.use()
  // The label joins the three texts into one for the whole card. It stands before the spread, so
  // an `accessibilityLabel` in the props replaces it. The background is the first child, which
  // puts the texts over it.
  return (
    <QXTouchableOpacity accessibilityLabel={spoken(title, subheading, visitors)} {...touchable}>
      <View style={[styles.card, style]}>
        {source && <QXImage source={source} style={[styles.background, backgroundStyle]} />}
        <View>
          <QXText style={[styles.title, titleStyle]}>{title}</QXText>
          <QXText style={[styles.subheading, subheadingStyle]}>{subheading}</QXText>
        </View>
        <View style={styles.foot}>
          <QXImage source={iconSource} style={styles.icon} />
          <QXText style={[styles.visitors, visitorStyle]}>{visitors}</QXText>
        </View>
      </View>
    </QXTouchableOpacity>
  )
}

/**
 * `minHeight` with `space-between` holds the foot at the bottom of a short card and still lets
 * long texts make the card taller. `overflow: 'hidden'` cuts the background picture to the rounded
 * corners.
 */
const cardStyles = createStyles((colors) => ({
  card: {
    minHeight: VerticalSize(240),
    marginTop: VerticalSize(5),
    justifyContent: 'space-between',
    borderRadius: radius.card,
    overflow: 'hidden',
    backgroundColor: colors.buttonBackgroundColor,
  },
  background: { position: 'absolute', top: 0, bottom: 0, left: 0, right: 0 },
  title: {
    marginTop: VerticalSize(34),
    marginBottom: VerticalSize(5),
    marginHorizontal: HorizontalSize(30),
    ...typeStyle('heading'),
    color: colors.buttonTitleColor,
  },
  subheading: {
    marginHorizontal: HorizontalSize(30),
    ...typeStyle('note'),
    color: colors.buttonTitleColor,
    opacity: 0.8,
  },
  foot: {
    flexDirection: 'row',
    alignItems: 'center',
    marginStart: HorizontalSize(30),
    marginBottom: VerticalSize(24),
  },
  icon: { width: HorizontalSize(32), height: HorizontalSize(32), tintColor: colors.buttonTitleColor },
  visitors: { marginStart: HorizontalSize(10), ...typeStyle('small'), color: colors.buttonTitleColor },
}))
