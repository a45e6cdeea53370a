/*
 * Lays out the head of a pairing page: a centred column or, when `useIsLow` says so, a row with
 * the picture beside the words. An absent or empty text takes up no space.
 */
import type { ReactNode } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../core/look/measures'
import { useIsLow } from '../../core/look/useIsLow'
import { QXText } from '../../ui/text/QXText'

interface Props {
  picture?: ReactNode
  title: string
  text?: string
  /**
   * Stands below the text in the same column, so it stays beside the picture in the row layout
   * too.
   */
  children?: ReactNode
}

/** Picture, title and text at the top of a pairing page. */
export function PageHead({ picture, title, text, children }: Props) {
  const styles = headStyles.use()
  const isLow = useIsLow()
  // The later style wins: `low` turns the direction but keeps the centring, gap and padding of
  // `head`.
  return (
    <View style={[styles.head, isLow && styles.low]}>
      {picture}
      <View style={styles.words}>
        <QXText role="title" accessibilityRole="header" style={styles.centred}>
          {title}
        </QXText>
        {!!text && (
          <QXText role="note" style={styles.centred}>
            {text}
          </QXText>
        )}
        {children}
      </View>
    </View>
  )
}

/**
 * `flexShrink` lets long words wrap beside the picture instead of running off the page.
 */
const headStyles = createStyles(() => ({
  head: { alignItems: 'center', gap: VerticalSize(14), paddingHorizontal: HorizontalSize(30) },
  /** On a phone held sideways the picture stands beside the text. */
  low: { flexDirection: 'row', justifyContent: 'center' },
  words: { flexShrink: 1, alignItems: 'center', gap: VerticalSize(14) },
  centred: { textAlign: 'center' },
}))
