/*
 * Builds a page with a header over the PanelWall picture and a grid of cards below it. The caller
 * passes the cards as data, and FunctionCards decides from a card's position whether it fills the
 * line. The colour scheme picks both the picture and the colour behind it, so the two match.
 */
import type { ReactNode } from 'react'
import { View } from 'react-native'
import { useQXColorScheme } from '../../../core/look/ColorSchemeUtil'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { DetailPage } from '../../../things/detail/DetailPage'
import { QXText } from '../../../ui/text/QXText'
import { spoken } from '../../../ui/text/spoken'
import { type Picture, QXImage } from '../../../ui/touch/QXImage'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { CornerBadge } from './CornerBadge'
import { PanelWall, wallColors } from './PanelWall'

/** A card that opens a function of the panel. */
export interface FunctionCard {
  /**
   * It is also the React key of the card, so titles must differ within one page.
   */
  title: string
  icon: Picture
  /**
   * Without it, or with an empty text, the card shows only its icon and title.
   */
  desc?: string
  /** A short state, such as “Armed”. */
  badge?: string
  onPress(): void
}

/**
 * The outer view takes a half or a whole line and keeps the gap as padding, so only the inner card
 * reacts to a press. Its label joins title, desc and badge, because a screen reader reads the card
 * as one element. The double negation turns an empty text into false, so that no bare string ends
 * up inside a View.
 */
function Card({ title, icon, desc, badge, onPress, isWide }: FunctionCard & { isWide: boolean }) {
  const styles = cardStyles.use()
  return (
    <View style={[styles.place, isWide && styles.wide]}>
      <QXTouchableOpacity accessibilityLabel={spoken(title, desc, badge)} onPress={onPress} style={styles.card}>
        <View style={styles.disc}>
          <QXImage source={icon} style={styles.icon} />
        </View>
        <QXText role="row" numberOfLines={2} style={styles.title}>
          {title}
        </QXText>
        {!!desc && (
          <QXText role="note" style={styles.title}>
            {desc}
          </QXText>
        )}
        {!!badge && <CornerBadge text={badge} style={styles.badge} textStyle={styles.badgeText} />}
      </QXTouchableOpacity>
    </View>
  )
}

interface Props {
  /** Two short lines on the picture above the cards. */
  title: string
  /**
   * A string gets the white note style and at most three lines. Other content is placed as it is
   * and must bring a style that is readable on the dark wall.
   */
  desc: ReactNode
  /**
   * The order matters: an odd number of cards makes the last one wide. With three cards, the last
   * has place 2, which is even, and fills the line. With four, it has place 3 and stays at half
   * width. A single card is wide too.
   */
  cards: readonly FunctionCard[]
}

/** The page of a wall panel: a picture of it, and cards that open its functions. */
export function FunctionCards({ title, desc, cards }: Props) {
  const styles = cardStyles.use()
  // One value feeds both the picture and wallColors. If they differed, a seam would show where the
  // picture ends.
  const scheme = useQXColorScheme()
  return (
    <DetailPage
      backdrop={{ picture: <PanelWall scheme={scheme} />, color: wallColors[scheme] }}
      top={
        <View style={styles.head}>
          <QXText role="heading" numberOfLines={2} style={styles.white}>
            {title}
          </QXText>
          {typeof desc === 'string' ? (
            <QXText role="note" numberOfLines={3} style={styles.white}>
              {desc}
            </QXText>
          ) : (
            desc
          )}
        </View>
      }
    >
      <View style={styles.cards}>
        {cards.map((card, place) => (
          <Card key={card.title} {...card} isWide={place % 2 === 0 && place === cards.length - 1} />
        ))}
      </View>
    </DetailPage>
  )
}

/**
 * The negative margin of cards cancels the padding of 8 around each place at the outer edges,
 * which leaves gaps of 16 between cards. The card clips its content so that the badge follows its
 * rounded corner. The head keeps to 62% of the width to leave the drawn panel visible beside its
 * texts.
 */
const cardStyles = createStyles((colors) => ({
  /** The picture behind it is as high as this and the header together. */
  head: {
    minHeight: HorizontalSize(196),
    width: '62%',
    alignItems: 'flex-start',
    justifyContent: 'center',
    gap: HorizontalSize(8),
    paddingVertical: HorizontalSize(16),
    paddingStart: HorizontalSize(30),
  },
  white: { color: '#ffffff' },
  cards: { flexDirection: 'row', flexWrap: 'wrap', margin: -HorizontalSize(8) },
  place: { width: '50%', padding: HorizontalSize(8) },
  wide: { width: '100%' },
  card: {
    flexGrow: 1,
    minHeight: HorizontalSize(250),
    alignItems: 'center',
    justifyContent: 'center',
    gap: HorizontalSize(18),
    padding: HorizontalSize(24),
    overflow: 'hidden',
    borderRadius: radius.card,
    backgroundColor: colors.itemBackgroundColor,
  },
  disc: {
    width: HorizontalSize(94),
    height: HorizontalSize(94),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
    backgroundColor: colors.pairButtonBackgroundColor,
  },
  icon: { width: HorizontalSize(48), height: HorizontalSize(48), tintColor: colors.highLightTextColor },
  title: { textAlign: 'center' },
  /** Not red, as the badge names a state and no fault. */
  badge: { backgroundColor: colors.cardLitBackgroundColor },
  badgeText: { color: colors.highLightTextColor },
}))
