/*
 * Draws a small question mark that opens an explanation of power in a popover. A press measures
 * the button's place in the window, and the popover is then placed by that rectangle.
 */
import { useRef } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { CircleQuestionMark, Info } from '../../../ui/icons'
import { Popover } from '../../../ui/overlays/Popover'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'

function Explanation() {
  const styles = helpStyles.use()
  return (
    <View style={styles.explanation}>
      <Info size={HorizontalSize(36)} color={styles.icon.color} />
      <QXText role="note" style={styles.text}>
        {I18n.t('REALTIME_ACTIVE_POWER')}
      </QXText>
    </View>
  )
}

/** Explains the kinds of power. */
export function HelpButton() {
  const styles = helpStyles.use()
  // The ref is on the outer `View`, as `measureInWindow` is a method of native views.
  const button = useRef<View>(null)
  // Measured at each press and not once, because scrolling moves the button. If the view isn't
  // mounted, nothing opens.
  const openExplanation = () =>
    button.current?.measureInWindow((x, y, width, height) =>
      Popover.show({ x, y, width, height }, <Explanation />, { direction: 'up', align: 'end', showArrow: true }),
    )
  // `collapsable={false}` keeps this view in Android's native tree. It has no style of its own, so
  // it could be flattened away, and then there would be nothing to measure.
  return (
    <View ref={button} collapsable={false}>
      <QXTouchableOpacity accessibilityLabel={I18n.t('REALTIME_ACTIVE_POWER')} hitSlop={14} onPress={openExplanation}>
        <CircleQuestionMark size={HorizontalSize(30)} color={styles.icon.color} />
      </QXTouchableOpacity>
    </View>
  )
}

const helpStyles = createStyles((colors) => ({
  explanation: { maxWidth: HorizontalSize(480), flexDirection: 'row', gap: HorizontalSize(16), padding: 4 },
  text: { flexShrink: 1 },
  icon: { color: colors.descColor },
}))
