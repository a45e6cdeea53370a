/*
 * Draws a scene's card with an icon, a name, a second text and, if wanted, a background picture.
 * The card is a plain view with two separate touch targets: the large area, which gets the
 * caller's touch props, and a small button in the upper corner. The button lies beside the area in
 * the tree, not within it, so that pressing it doesn't also run the scene.
 */
import { type LayoutRectangle, type StyleProp, View, type ViewStyle } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../core/look/measures'
import { radius, typeStyle } from '../../core/look/type'
import { I18n } from '../../core/texts/I18n'
import { Pencil, WandSparkles } from '../icons'
import { QXText } from '../text/QXText'
import { spoken } from '../text/spoken'
import { type Picture, QXImage } from '../touch/QXImage'
import { QXTouchableImage } from '../touch/QXTouchableImage'
import { QXTouchableOpacity, type QXTouchableOpacityProps } from '../touch/QXTouchableOpacity'

/**
 * `style` is taken out of the touch props and declared anew, because it goes to the outer view and
 * not to the touchable.
 */
interface Props extends Omit<QXTouchableOpacityProps, 'style'> {
  text: string
  bottomText?: string
  leftIcon?: Picture
  /**
   * Has no effect without `onIconPress`, as the button is then left out.
   */
  rightIcon?: Picture
  /** Press on the right icon. */
  onIconPress?(): void
  backgroundImage?: Picture
  /** Style of the area that the background picture fills. */
  imageStyle?: StyleProp<ViewStyle>
  /**
   * Gets the place and size of the inner area, at first and after each change of its layout.
   */
  getLayout?(layout: LayoutRectangle): void
  style?: StyleProp<ViewStyle>
}

/** A scene that runs when its card is pressed; the small button edits it. */
export function QXManualSceneCard(props: Props) {
  const { text, bottomText, leftIcon = WandSparkles, rightIcon = Pencil, onIconPress, ...others } = props
  // What remains in `touchable`, such as `onPress`, is spread over the large area. It comes after
  // the default `accessibilityLabel`, so a caller's label wins. A new prop meant for the card
  // itself must be taken out here, or it ends up on the touchable.
  const { backgroundImage, imageStyle, getLayout, style, ...touchable } = others
  const styles = cardStyles.use()
  return (
    <View style={[styles.card, style]}>
      <QXTouchableOpacity accessibilityLabel={spoken(text, bottomText)} {...touchable} style={styles.touchable}>
        <View onLayout={({ nativeEvent }) => getLayout?.(nativeEvent.layout)} style={[styles.area, imageStyle]}>
          {backgroundImage && <QXImage source={backgroundImage} resizeMode="cover" style={styles.background} />}
          <QXImage source={leftIcon} style={styles.icon} />
          <View>
            <QXText numberOfLines={2} style={styles.name}>
              {text}
            </QXText>
            <QXText numberOfLines={1} style={styles.desc}>
              {bottomText}
            </QXText>
          </View>
        </View>
      </QXTouchableOpacity>
      {onIconPress && (
        <QXTouchableImage
          source={rightIcon}
          accessibilityLabel={`${I18n.t('EDIT')} ${text}`}
          onPress={onIconPress}
          style={styles.edit}
          wrapStyle={styles.editWrap}
        />
      )}
    </View>
  )
}

/**
 * `flex: 1` lets cards in a row share its width. The background is positioned absolutely and drawn
 * first, so icon and texts lie over it, and the card's hidden overflow rounds its corners. The
 * button uses `end`, which puts it on the left in right-to-left languages.
 */
const cardStyles = createStyles((colors) => ({
  card: {
    flex: 1,
    marginTop: VerticalSize(20),
    borderRadius: radius.card,
    overflow: 'hidden',
    backgroundColor: colors.cardOnlineBackgroundColor,
  },
  touchable: { flex: 1 },
  area: {
    flex: 1,
    minHeight: 120,
    justifyContent: 'space-between',
    paddingHorizontal: HorizontalSize(24),
    paddingVertical: VerticalSize(24),
  },
  background: { position: 'absolute', top: 0, bottom: 0, left: 0, right: 0 },
  icon: { width: HorizontalSize(56), height: HorizontalSize(56), tintColor: colors.highLightTextColor },
  name: typeStyle('heading'),
  desc: { marginTop: VerticalSize(4), ...typeStyle('note'), color: colors.descColor },
  editWrap: {
    position: 'absolute',
    top: 0,
    end: 0,
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
  },
  edit: { width: HorizontalSize(36), height: HorizontalSize(36), tintColor: colors.descColor },
}))
