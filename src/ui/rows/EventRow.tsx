/*
 * Draws one event as a row: an optional icon, a title with an optional description under it, and
 * at the end a dot for news, the time and whatever the caller adds. The row keeps no state.
 * Whether its details are open comes in through `isOpen`, and a press only calls `onPress`, so the
 * caller has to change `isOpen` and show the details itself.
 */
import type { ReactNode } from 'react'
import { type StyleProp, type TextStyle, View } from 'react-native'
import type { Scheme } from '../../core/look/ColorSchemeUtil'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../core/look/measures'
import { radius, typeStyle } from '../../core/look/type'
import { I18n } from '../../core/texts/I18n'
import { ChevronDown, ChevronUp } from '../icons'
import { TouchableOrView } from '../small/TouchableOrView'
import { useStylesOf } from '../small/useStylesOf'
import { QXText } from '../text/QXText'
import { spoken } from '../text/spoken'
import { type Picture, QXImage } from '../touch/QXImage'

interface Props {
  title: string
  /** The person who did it, or the outcome. */
  desc?: string
  /** Written with `writeTime`, without the day, which is the title above. */
  time: string
  /**
   * Null and undefined both leave the icon out, and the texts then begin at the padding of the
   * row.
   */
  icon?: Picture | null
  /** The user hasn't seen it yet. */
  isNew?: boolean
  titleStyle?: StyleProp<TextStyle>
  descStyle?: StyleProp<TextStyle>
  /** Shown after the time. */
  end?: ReactNode
  /**
   * Without it the row also gets no spoken label of its own.
   */
  onPress?(): void
  /** Whether the details below the row are open. A press opens or closes them. */
  isOpen?: boolean
  theme?: Scheme
}

/** Something that has happened: one row of every history, log and list of notices. */
export function EventRow({ title, desc, time, icon, isNew, end, onPress, isOpen, theme, ...look }: Props) {
  // The two text styles aren't taken out of the props by name; they arrive in `look` and are
  // applied after the row's own, so they win.
  const styles = useStylesOf(eventStyles, theme)
  // Undefined means that the row has nothing to open, which is not the same as false: false draws
  // the arrow down, undefined draws no arrow. Rows that open also pass -1 as `timeOutInterval`,
  // the others leave it unset.
  const Arrow = isOpen ? ChevronUp : ChevronDown
  // Joins the texts into one label, with the mark for news as a word, since the dot itself has no
  // text.
  const label = onPress && spoken(title, desc, time, isNew && I18n.t('MESSAGE_NEW_MARK'))
  return (
    <TouchableOrView
      accessibilityLabel={label}
      aria-expanded={isOpen}
      timeOutInterval={isOpen === undefined ? undefined : -1}
      onPress={onPress}
      style={[styles.row, !desc && styles.single]}
    >
      {icon && <QXImage source={icon} style={styles.icon} />}
      <View style={styles.texts}>
        <QXText style={[styles.title, look.titleStyle]}>{title}</QXText>
        {!!desc && <QXText style={[styles.desc, look.descStyle]}>{desc}</QXText>}
      </View>
      <View style={styles.end}>
        {isNew && <View style={styles.dot} />}
        <QXText digits style={styles.time}>
          {time}
        </QXText>
        {end}
        {isOpen !== undefined && <Arrow size={HorizontalSize(34)} color={styles.time.color} />}
      </View>
    </TouchableOrView>
  )
}

/**
 * Rows align to the top, so that the time stays beside the title when a description makes the row
 * taller. The `end` part is at least one title line high and centres its content in it. Without a
 * description, `single` comes later in the style list and centres the whole row.
 */
const eventStyles = createStyles((colors) => ({
  single: { alignItems: 'center' },
  row: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: HorizontalSize(20),
    paddingVertical: VerticalSize(22),
    paddingHorizontal: HorizontalSize(30),
    backgroundColor: colors.itemBackgroundColor,
  },
  icon: { width: HorizontalSize(44), height: HorizontalSize(44) },
  texts: { flex: 1, gap: VerticalSize(4) },
  title: { ...typeStyle('body'), color: colors.textColor },
  desc: { ...typeStyle('note'), color: colors.descColor },
  end: { flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(12), minHeight: typeStyle('body').lineHeight },
  dot: { width: 8, height: 8, borderRadius: radius.round, backgroundColor: colors.errorTextColor },
  time: { ...typeStyle('note'), color: colors.descColor },
}))
