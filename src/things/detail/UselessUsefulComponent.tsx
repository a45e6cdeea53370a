/*
 * Shows two thumb buttons at the bottom of whatever page it is laid over and keeps the reader's
 * vote. Both buttons are drawn from one table, and the chosen name in the component's state
 * decides which one is highlighted and reported as checked. A press goes through an updater that
 * keeps an earlier vote, so the highlight can't move once it is set.
 */
import { useState } from 'react'
import { View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import { radius } from '../../core/look/type'
import { I18n } from '../../core/texts/I18n'
import { ThumbsUp } from '../../ui/icons'
import { QXText } from '../../ui/text/QXText'
import { QXTouchableOpacity } from '../../ui/touch/QXTouchableOpacity'

/**
 * The name is both the React key and the stored vote, so the two must differ and neither may be
 * empty. One thumbs-up icon serves both buttons: half a turn makes it point down.
 */
const votes = [
  { name: 'useless', text: 'WEBVIEW_COMMENT_USELESS', turn: '180deg' },
  { name: 'useful', text: 'WEBVIEW_COMMENT_USEFUL', turn: '0deg' },
] as const

/** Two buttons over a help page, which ask whether it has helped. Only the first answer counts. */
export function UselessUsefulComponent() {
  const styles = voteStyles.use()
  const { bottom } = useSafeAreaInsets()
  // Empty means no vote yet, which the press handler relies on: '' || 'useful' stores 'useful',
  // and a later press on the other button gives 'useful' || 'useless', which is still 'useful'.
  const [selectedBtn, select] = useState('')
  return (
    <View accessibilityRole="radiogroup" style={[styles.row, { bottom: bottom + HorizontalSize(30) }]}>
      {votes.map(({ name, text, turn }) => {
        const isChosen = name === selectedBtn
        return (
          <QXTouchableOpacity
            key={name}
            accessibilityRole="radio"
            accessibilityLabel={I18n.t(text)}
            aria-checked={isChosen}
            style={[styles.button, isChosen && styles.chosen]}
            onPress={() => select((vote) => vote || name)}
          >
            <View style={{ transform: [{ rotate: turn }] }}>
              <ThumbsUp
                size={HorizontalSize(32)}
                color={(isChosen ? styles.chosenText : styles.text).color as string}
              />
            </View>
            <QXText role="value" style={isChosen ? styles.chosenText : styles.text}>
              {I18n.t(text)}
            </QXText>
          </QXTouchableOpacity>
        )
      })}
    </View>
  )
}

/**
 * The row spans the full width above the page, so box-none is needed to let touches beside and
 * between the buttons reach what lies underneath.
 */
const voteStyles = createStyles((colors) => ({
  row: {
    position: 'absolute',
    start: 0,
    end: 0,
    zIndex: 1,
    flexDirection: 'row',
    justifyContent: 'center',
    gap: HorizontalSize(60),
    pointerEvents: 'box-none',
  },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: HorizontalSize(14),
    width: '33.3%',
    minHeight: 44,
    borderRadius: radius.round,
    backgroundColor: colors.itemBackgroundColor,
    boxShadow: '0 2px 12px rgba(0,0,0,0.14)',
  },
  chosen: { backgroundColor: colors.buttonBackgroundColor },
  text: { color: colors.textColor },
  chosenText: { color: colors.buttonTitleColor },
}))
