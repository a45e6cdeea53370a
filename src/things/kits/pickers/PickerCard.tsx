import type { ReactNode } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { QXText } from '../../../ui/text/QXText'

/** A card with a title for one choice on an editor's page. */
export function PickerCard({ title, children }: { title: string; children: ReactNode }) {
  return (
    <View style={[pickerStyles.use().frame, pickerStyles.use().card]}>
      <QXText role="row">{title}</QXText>
      {children}
    </View>
  )
}

/** The look of `PickerCard`, for pickers that build their card themselves. */
export const pickerStyles = createStyles((colors) => ({
  /** For lists, which have padding of their own. */
  frame: {
    marginHorizontal: HorizontalSize(30),
    marginBottom: HorizontalSize(20),
    borderRadius: radius.card,
    overflow: 'hidden',
    backgroundColor: colors.itemBackgroundColor,
  },
  card: { gap: HorizontalSize(20), padding: HorizontalSize(28) },
}))
