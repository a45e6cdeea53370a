/*
 * Draws two tabs, for temperature and humidity. The choice is not kept here: a press hands the
 * tab's type to `setCurrentShowType`, and the mark moves once the parent passes it back as
 * `currentShowType`.
 */
import { View } from 'react-native'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize } from '../../../../core/look/measures'
import { I18n } from '../../../../core/texts/I18n'
import { QXText } from '../../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../../ui/touch/QXTouchableOpacity'
import { ReadingIcon } from '../Readings'

export type ShowType = 'temp' | 'hum'
/**
 * `type` is what the parent gets and compares, `quantity` the word that `ReadingIcon` takes for
 * the same reading.
 */
const tabs = [
  { type: 'temp', text: 'UJM8_TEMP', quantity: 'temperature' },
  { type: 'hum', text: 'UJM8_HUM', quantity: 'humidity' },
] as const

interface Props {
  /** The relay of the device: beside one that is off the names are quiet. */
  switchs?: string
  /**
   * Draws nothing at all, while the parent's choice stays as it is.
   */
  hideTab?: boolean
  currentShowType: ShowType
  setCurrentShowType(type: ShowType): void
}

/** Which of the two readings a chart shows. */
export function TempHumChartTabs({ switchs, hideTab, currentShowType, setCurrentShowType }: Props) {
  const styles = tabStyles.use()
  // Comes after `tabStyles.use()`, so that the same calls run in each render, whether the tabs are
  // hidden or not.
  if (hideTab) return null
  return (
    <View accessibilityRole="tablist" style={styles.tabs}>
      {tabs.map(({ type, text, quantity }) => {
        // Sets both the underline and what a screen reader is told, so the two agree.
        const isChosen = type === currentShowType
        return (
          <QXTouchableOpacity
            key={type}
            accessibilityRole="tab"
            accessibilityLabel={I18n.t(text)}
            aria-selected={isChosen}
            timeOutInterval={-1}
            onPress={() => setCurrentShowType(type)}
            style={[styles.tab, isChosen && styles.chosen]}
          >
            <ReadingIcon quantity={quantity} size={34} />
            <QXText role="value" style={switchs === 'on' && styles.lit}>
              {I18n.t(text)}
            </QXText>
          </QXTouchableOpacity>
        )
      })}
    </View>
  )
}

/**
 * Each tab has a border of 2, transparent until it is chosen. Without it the row would change its
 * height or shift when the choice moves.
 */
const tabStyles = createStyles((colors) => ({
  tabs: { flexDirection: 'row', justifyContent: 'center', gap: HorizontalSize(84) },
  tab: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: HorizontalSize(10),
    minHeight: 44,
    borderBottomWidth: 2,
    borderBottomColor: 'transparent',
  },
  chosen: { borderBottomColor: '#77B7FF' },
  lit: { color: colors.textColor },
}))
