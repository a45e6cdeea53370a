/*
 * Shows an optional title over an optional note and marks the title as a header for screen
 * readers.
 */
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { QXText } from '../../../ui/text/QXText'

/** The title and description above the fields of a form. */
export function Intro({ title, desc }: { title?: string; desc?: string }) {
  // `!!` turns an empty string into false, because React Native fails on a bare string placed
  // directly inside a View.
  return (
    <View style={introStyles.use().intro}>
      {!!title && (
        <QXText role="title" accessibilityRole="header">
          {title}
        </QXText>
      )}
      {!!desc && <QXText role="note">{desc}</QXText>}
    </View>
  )
}

const introStyles = createStyles(() => ({
  intro: { gap: VerticalSize(12), marginHorizontal: HorizontalSize(8) },
}))
