import type { ReactNode } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../core/look/measures'
import { QXText } from '../../ui/text/QXText'

interface Props {
  picture?: ReactNode
  title: string
  text?: string
  children?: ReactNode
}

/** What a page of the way to a new device is about. */
export function PageHead({ picture, title, text, children }: Props) {
  const styles = headStyles.use()
  return (
    <View style={styles.head}>
      {picture}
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
  )
}

const headStyles = createStyles(() => ({
  head: { alignItems: 'center', gap: VerticalSize(14), paddingHorizontal: HorizontalSize(30) },
  centred: { textAlign: 'center' },
}))
