/*
 * Draws one partner as a card that can be pressed: its mark, its name, a line of text and the
 * state of its link. The card keeps no state of its own; the caller works out `state`, `line` and
 * `onPress`. Whether `onPress` is given decides three things together: if the card reacts to a
 * press, if its end is drawn, and if the state is part of the spoken label.
 */
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { I18n } from '../../../core/texts/I18n'
import { CircleAlert, CircleCheck } from '../../../ui/icons'
import { Spinner } from '../../../ui/small/Spinner'
import { QXText } from '../../../ui/text/QXText'
import { spoken } from '../../../ui/text/spoken'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { PartnerMark } from './LinkPage'
import type { PartnerInfo } from './partners'

/** Whether the partner is linked. `waiting`: that hasn't been read yet. `open`: it isn't, but can be. */
type CardState = 'waiting' | 'open' | 'linked' | 'expired'

interface Props {
  partner: PartnerInfo
  state: CardState
  /**
   * Shown below the name and read out after it. An expired link gives it the warning colour.
   */
  line: string
  /** Without it the partner can't be linked from here. */
  onPress?(): void
}

/** The card's end: the state of the link, or the word for linking. */
function End({ state }: Pick<Props, 'state'>) {
  const styles = cardStyles.use()
  const size = HorizontalSize(48)
  // The three checks leave only `open` for the last return. A state added to `CardState` would be
  // drawn as the word for linking until it gets its own check here.
  if (state === 'waiting') return <Spinner />
  if (state === 'linked') return <CircleCheck size={size} color={styles.tick.color} />
  if (state === 'expired') return <CircleAlert size={size} color={styles.warning.color} />
  return (
    <View style={styles.link}>
      <QXText role="value" style={styles.linkText}>
        {I18n.t('PARTNER_LINK')}
      </QXText>
    </View>
  )
}

/**
 * `expired` has no text here: the label rules it out before the lookup, which also lets the
 * compiler accept the index. An entry is needed for any other state that is added.
 */
const stateTexts = { open: 'PARTNER_LINK', linked: 'LINKED', waiting: 'LOADING' } as const

/** A partner in the list, with the state of the link. */
export function PartnerCard({ partner, state, line, onPress }: Props) {
  const styles = cardStyles.use()
  const name = I18n.t(partner.name)
  // The label for a linked partner with `onPress` is made of the name, the line and the text of
  // `LINKED`. Without `onPress`, or with an expired link, it has only the name and the line.
  return (
    <QXTouchableOpacity
      accessibilityRole="button"
      accessibilityLabel={spoken(name, line, onPress && state !== 'expired' && I18n.t(stateTexts[state]))}
      disabled={!onPress}
      onPress={onPress}
      style={styles.card}
    >
      <PartnerMark mark={partner.mark} />
      <View style={styles.texts}>
        <QXText role="heading">{name}</QXText>
        <QXText role="note" style={state === 'expired' && styles.warning}>
          {line}
        </QXText>
      </View>
      {onPress && <End state={state} />}
    </QXTouchableOpacity>
  )
}

/**
 * `tick` and `warning` are also read for their `color` alone, because the icons take a colour and
 * not a style.
 */
const cardStyles = createStyles((colors) => ({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: HorizontalSize(28),
    minHeight: VerticalSize(150),
    paddingVertical: VerticalSize(26),
    paddingHorizontal: HorizontalSize(28),
    overflow: 'hidden',
    borderRadius: radius.card,
    backgroundColor: colors.itemBackgroundColor,
  },
  texts: { flex: 1, gap: VerticalSize(4) },
  tick: { color: colors.highLightTextColor },
  warning: { color: colors.tipsTextColor },
  link: {
    minWidth: HorizontalSize(112),
    alignItems: 'center',
    paddingVertical: VerticalSize(12),
    paddingHorizontal: HorizontalSize(28),
    borderRadius: radius.round,
    backgroundColor: colors.secondaryButtonBackgroundColor,
  },
  linkText: { color: colors.highLightTextColor, fontWeight: '600' },
}))
