import { Children, Fragment, type ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { VerticalSize } from '../../core/look/measures'
import { I18n } from '../../core/texts/I18n'
import { getListSeparator } from '../../ui/rows/getListSeparator'
import { DEVICE_SETTING_IMAGE } from '../../ui/touch/DEVICE_SETTING_IMAGE'
import { QXTouchableItem } from '../../ui/touch/QXTouchableItem'
import { QXTouchableText } from '../../ui/touch/QXTouchableText'

/** Rows that belong together, with a line between them. */
export function Card({ children }: { children: ReactNode }) {
  const styles = partStyles.use()
  const rows = Children.toArray(children)
  if (!rows.length) return null
  return (
    <View style={styles.card}>
      {rows.map((child, index) => (
        <Fragment key={index}>
          {index > 0 && getListSeparator()}
          {child}
        </Fragment>
      ))}
    </View>
  )
}

interface RowProps {
  name: string
  value: string
  onPress(): void
}
/** A value that is chosen on a page of its own. */
export function ValueRow(props: RowProps) {
  const styles = partStyles.use()
  return (
    <QXTouchableItem
      {...props}
      accessibilityLabel={`${props.name}, ${props.value}`}
      rightImage={DEVICE_SETTING_IMAGE.ITEM_ARROW}
      rightImageProps={{ needRTL: true }}
      leftStyle={styles.name}
      rightStyle={styles.value}
    />
  )
}

export function DeleteButton({ onPress }: { onPress(): void }) {
  const styles = partStyles.use()
  return (
    <QXTouchableText styles={QXTouchableText.styles.bottomOneTxtBtnRed} onPress={onPress} style={styles.delete}>
      {I18n.t('delete')}
    </QXTouchableText>
  )
}

const partStyles = createStyles((colors) => {
  const band = {
    borderTopWidth: StyleSheet.hairlineWidth,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderColor: colors.borderColor,
    backgroundColor: colors.itemBackgroundColor,
  }
  return {
    card: { ...band, marginTop: VerticalSize(20) },
    name: { flexGrow: 0, flexShrink: 0, flexBasis: 'auto', maxWidth: '60%' },
    value: { flex: 1, justifyContent: 'flex-end' },
    delete: { ...band, marginTop: VerticalSize(44), marginBottom: VerticalSize(60), borderRadius: 0 },
  }
})
