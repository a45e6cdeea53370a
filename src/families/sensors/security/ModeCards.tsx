/*
 * Draws the modes of a security hub side by side, each as a switch with an optional button for its
 * settings. Whether a mode is on or busy comes from the caller; nothing is stored here. Cards and
 * looks are matched by position alone: the card at place 0 gets the first entry of `modeLooks`.
 * The caller must therefore keep that order and pass no more cards than there are looks, or
 * reading `text` of a missing one throws.
 */
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { I18n } from '../../../core/texts/I18n'
import { SlidersHorizontal } from '../../../ui/icons'
import { QXText } from '../../../ui/text/QXText'
import { Ring } from '../../../ui/touch/marks'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { modeLooks } from './guard'

/** What the card of a mode shows and does. */
interface ModeCard {
  name: string
  isOn: boolean
  /**
   * While true, a ring takes the place of the icon in the same size and colour, so the card keeps
   * its layout.
   */
  busy: boolean
  /** Arms or disarms. */
  onPress(): void
  /** Absent for guests: they arm and disarm, but only the owner changes a mode. */
  onSettings: (() => void) | undefined
}

/**
 * `icon` is renamed because JSX takes a tag in lower case for a built-in element, not for a
 * component.
 */
function Card({ card, icon: Icon }: { card: ModeCard; icon: (typeof modeLooks)[number]['icon'] }) {
  const { name, isOn, busy, onPress, onSettings } = card
  const styles = cardStyles.use()
  // One colour serves icon, ring, name and settings button, so all of them change together with
  // the background when the mode is switched on.
  const color = (isOn ? styles.onText : styles.text).color as string
  const size = HorizontalSize(60)
  // The two touchable areas are neighbours, not nested, so a press on the settings doesn't arm or
  // disarm as well. `styles.on` comes after `styles.card` because the later background wins.
  return (
    <View style={[styles.card, isOn && styles.on]}>
      <QXTouchableOpacity
        accessibilityRole="switch"
        accessibilityLabel={name}
        aria-checked={isOn}
        aria-busy={busy}
        timeOutInterval={-1}
        onPress={onPress}
        style={styles.mode}
      >
        {busy ? <Ring size={size} color={color} /> : <Icon size={size} color={color} />}
        <QXText role="row" numberOfLines={2} style={[styles.name, { color }]}>
          {name}
        </QXText>
      </QXTouchableOpacity>
      {onSettings && (
        <QXTouchableOpacity
          accessibilityLabel={I18n.t('SECURITY_MODE_SETTINGS', { mode: name })}
          onPress={onSettings}
          style={styles.settings}
        >
          <SlidersHorizontal size={HorizontalSize(36)} color={color} />
        </QXTouchableOpacity>
      )}
    </View>
  )
}

/** The cards of the modes. A press arms or disarms; the button at the foot opens the mode's settings. */
export const ModeCards = ({ cards }: { cards: readonly ModeCard[] }) => (
  <View style={cardStyles.use().cards}>
    {cards.map((card, place) => (
      <Card key={modeLooks[place]!.text} card={card} icon={modeLooks[place]!.icon} />
    ))}
  </View>
)

/**
 * `flex: 1` gives the cards equal widths. `flexGrow` on `mode` lets the switch take the height
 * that is left, which keeps the settings buttons at the foot even if one name needs two lines.
 */
const cardStyles = createStyles((colors) => ({
  cards: { flexDirection: 'row', gap: HorizontalSize(16) },
  card: { flex: 1, borderRadius: radius.card, backgroundColor: colors.veilColor },
  on: { backgroundColor: colors.buttonBackgroundColor },
  mode: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: HorizontalSize(16),
    minHeight: HorizontalSize(200),
    paddingTop: HorizontalSize(24),
    paddingHorizontal: HorizontalSize(10),
  },
  name: { textAlign: 'center' },
  settings: { minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  text: { color: colors.textColor },
  onText: { color: colors.buttonTitleColor },
}))
