/*
 * Draws the frame that the module cards share: a row with icon and name, then the optional texts,
 * then the caller's children. Icon and name follow from the module key, so a caller brings only
 * the content. A screen reader meets the whole card as one element, so `label` has to put into
 * words what the card shows, its children included.
 */
import type { ReactNode } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { I18n } from '../../../core/texts/I18n'
import { QXText } from '../../../ui/text/QXText'
import { spoken } from '../../../ui/text/spoken'
import { QXImage } from '../../../ui/touch/QXImage'
import { TouchableOrView } from '../../../ui/small/TouchableOrView'
import { getIconByKey, getNameByKey, type ModuleKey } from './modules'

interface Props {
  module: ModuleKey
  /** The content of the card, for screen readers. */
  label: string
  /** The most important content, in large letters. */
  title?: string
  /**
   * Cut off after two lines, while `title` may take as many as it needs.
   */
  desc?: string
  onPress?(): void
  children?: ReactNode
}

/** A module's card on the tab: its name, and its content below. */
export function SmartCard({ module, label, title, desc, onPress, children }: Props) {
  const styles = cardStyles.use()
  const name = I18n.t(getNameByKey(module))
  // The `!!` makes an empty text count as none. A bare '' before `&&` would itself become a child
  // of the View, and React Native wants strings inside a Text. With neither text the inner View is
  // left out too, as it would otherwise add a second gap between head and children.
  return (
    <TouchableOrView accessible accessibilityLabel={spoken(name, label)} onPress={onPress} style={styles.card}>
      <View style={styles.head}>
        <QXImage source={getIconByKey(module)} style={styles.icon} />
        <QXText role="note" numberOfLines={1}>
          {name}
        </QXText>
      </View>
      {(!!title || !!desc) && (
        <View style={styles.texts}>
          {!!title && <QXText role="title">{title}</QXText>}
          {!!desc && (
            <QXText role="note" numberOfLines={2}>
              {desc}
            </QXText>
          )}
        </View>
      )}
      {children}
    </TouchableOrView>
  )
}

const cardStyles = createStyles((colors) => ({
  card: {
    gap: VerticalSize(18),
    padding: HorizontalSize(32),
    borderRadius: radius.card,
    backgroundColor: colors.itemBackgroundColor,
  },
  head: { flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(12) },
  icon: { width: HorizontalSize(32), height: HorizontalSize(32), tintColor: colors.descColor },
  texts: { gap: VerticalSize(6) },
}))
