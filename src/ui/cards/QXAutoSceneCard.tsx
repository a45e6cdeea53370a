import { type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../core/look/measures'
import { pale } from '../../core/look/surfaces'
import { radius, typeStyle } from '../../core/look/type'
import { ArrowRight } from '../icons'
import { QXText } from '../text/QXText'
import { spoken } from '../text/spoken'
import { type Picture, QXImage } from '../touch/QXImage'
import { QXSwitch } from '../touch/QXSwitch'
import { QXTouchableOpacity } from '../touch/QXTouchableOpacity'

interface Props {
  /** The scene's name. */
  text: string
  textStyle?: StyleProp<TextStyle>
  bottomText?: string
  /** A second text, after `bottomText` or below it where the line is full. */
  place?: string
  /** A word in the upper corner, such as “Local”. */
  rightTopText?: string
  /** Pictures of what starts the scene. */
  getSources(): readonly Picture[]
  /** One entry for each action of the scene. */
  getDetails(): readonly { icon: Picture }[]
  /** Style of the line with the pictures. */
  desWrapStyle?: StyleProp<ViewStyle>
  defaultSwitch: boolean
  /** The switch can't be used: a press on it calls `onClickSwitch`. */
  disableSwitch?: boolean
  onClickSwitch?(): void
  /** Called before the switch turns. True keeps it as it is. */
  disableSwitchCallBack?(): boolean | Promise<boolean>
  /** Called with the new state. The switch keeps it if this returns true. */
  onStateChanged?(state: boolean): unknown
  /** Called with the new state, before `onStateChanged`. */
  onPressSwitch?(state: boolean): void
  onPress?(): void
  style?: StyleProp<ViewStyle>
}

const maxActions = 4
const dotWidth = 12

/** A scene that runs by itself: what starts it, what it does, and whether it is on. */
export function QXAutoSceneCard(props: Props) {
  const { text, bottomText, place, rightTopText, disableSwitch, onStateChanged } = props
  const styles = cardStyles.use()
  const details = props.getDetails()
  const changeState = async (state: boolean): Promise<boolean> => {
    if (disableSwitch) props.onClickSwitch?.()
    if (disableSwitch || (await props.disableSwitchCallBack?.())) return false
    props.onPressSwitch?.(state)
    return onStateChanged ? (await onStateChanged(state)) === true : true
  }
  const renderPictures = (sources: readonly Picture[]) =>
    sources.map((source, index) => <QXImage key={index} source={source} style={styles.picture} />)
  return (
    <View style={[styles.card, props.style]}>
      <QXTouchableOpacity
        accessibilityLabel={spoken(text, bottomText, place, rightTopText)}
        disabled={!props.onPress}
        disabledStyle={{}}
        onPress={props.onPress}
        style={styles.main}
      >
        <View style={[styles.pictures, props.desWrapStyle]}>
          {renderPictures(props.getSources())}
          <QXImage source={ArrowRight} needRTL style={styles.arrow} />
          {renderPictures(details.slice(0, maxActions).map(({ icon }) => icon))}
          {details.length > maxActions && (
            <QXText role="note" style={styles.more}>
              +{details.length - maxActions}
            </QXText>
          )}
        </View>
        <QXText numberOfLines={1} style={[styles.name, props.textStyle]}>
          {text}
        </QXText>
        <View style={styles.lines}>
          <View style={styles.words}>
            {[bottomText, place].filter(Boolean).map((words) => (
              <View key={words} style={styles.part}>
                <QXText style={[styles.desc, styles.dot]}>·</QXText>
                <QXText numberOfLines={2} style={[styles.desc, styles.part]}>
                  {words}
                </QXText>
              </View>
            ))}
          </View>
        </View>
      </QXTouchableOpacity>
      <View style={styles.side}>
        <QXText numberOfLines={1} style={styles.desc}>
          {rightTopText}
        </QXText>
        <View style={disableSwitch && styles.unusable}>
          <QXSwitch accessibilityLabel={text} iconStateOn={props.defaultSwitch} onStateChanged={changeState} />
        </View>
      </View>
    </View>
  )
}

const cardStyles = createStyles((colors) => ({
  card: {
    flexDirection: 'row',
    borderRadius: radius.card,
    backgroundColor: colors.cardOnlineBackgroundColor,
    overflow: 'hidden',
  },
  main: { flex: 1, padding: HorizontalSize(28), paddingEnd: 0 },
  pictures: { flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(14), marginBottom: VerticalSize(20) },
  picture: { width: HorizontalSize(44), height: HorizontalSize(44), tintColor: colors.textColor },
  arrow: { width: HorizontalSize(28), height: HorizontalSize(28), tintColor: colors.placeholderColor },
  more: { writingDirection: 'ltr' },
  name: typeStyle('heading'),
  desc: { marginTop: VerticalSize(4), ...typeStyle('note'), color: colors.descColor },
  /** Cuts off the dot with which each line begins. */
  lines: { overflow: 'hidden' },
  words: { flexDirection: 'row', flexWrap: 'wrap', marginStart: -dotWidth },
  part: { flexDirection: 'row', flexShrink: 1 },
  dot: { width: dotWidth, textAlign: 'center' },
  side: { alignItems: 'flex-end', justifyContent: 'space-between', padding: HorizontalSize(28) },
  unusable: pale,
}))
