/*
 * Pages through a history, one period at a time, and lets the user change between kinds of
 * periods. `PeriodChart` holds the state: the kind, and how many steps back the shown period lies.
 * The menu button and the arrows hold none; they report a new kind or index, from which the period
 * for `ColumnBlock` is picked again.
 */
import { useRef, useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { I18n } from '../../../core/texts/I18n'
import { ChevronDown, ChevronLeft, ChevronRight } from '../../../ui/icons'
import { Menu } from '../../../ui/overlays/Menu'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { ColumnBlock } from './ColumnBlock'
import type { PeriodKind } from './periods'

/**
 * `kinds` needs at least one entry, because the first is read without a check. The periods of a
 * kind are expected newest first, as a higher index counts as earlier.
 */
interface Props<K extends string> {
  /** The first one is shown at first. */
  kinds: readonly PeriodKind<K>[]
  /**
   * If left out, `ColumnBlock` uses its own default.
   */
  unit?: string
  isLoading?: boolean
  /**
   * Called on a choice from the menu, not for the kind that is shown at first.
   */
  onKind?(kind: K): void
}

/** A history by days, months or years, through which the user pages. */
export function PeriodChart<K extends string>({ kinds, unit, isLoading, onKind }: Props<K>) {
  const [kind, setKind] = useState(kinds[0]!.kind)
  const [back, setBack] = useState(0)
  // Covers a kind that is no longer in `kinds` after new props: the first one is shown instead.
  const shown = kinds.find((one) => one.kind === kind) ?? kinds[0]!
  // Without periods, the length minus 1 would be -1; this keeps it at 0.
  const last = Math.max(shown.periods.length - 1, 0)
  // The list may have become shorter since the user paged. With `back` at 5 and three periods
  // left, `last` is 2 and the oldest period is shown.
  const index = Math.min(back, last)
  // Undefined for a kind without periods; then there are no arrows either.
  const period = shown.periods[index]
  const choose = (next: K) => {
    setKind(next)
    // Steps of one kind mean nothing in another: five days back isn't five years back. So a new
    // kind starts at its first period.
    setBack(0)
    onKind?.(next)
  }
  // The key changes with the kind and the index, which mounts a new `ColumnBlock`. The column
  // chosen in the previous period is forgotten, and the last one is shown again.
  return (
    <View>
      <ColumnBlock
        key={`${kind} ${index}`}
        {...{ period, unit, isLoading }}
        label={shown.label}
        action={kinds.length > 1 && <KindButton {...{ kinds, shown, choose }} />}
      />
      {!!period?.name && <Arrows name={period.name} {...{ index, last }} onChange={setBack} />}
    </View>
  )
}

interface KindProps<K extends string> {
  kinds: readonly PeriodKind<K>[]
  shown: PeriodKind<K>
  choose(kind: K): void
}

function KindButton<K extends string>({ kinds, shown, choose }: KindProps<K>) {
  const styles = periodStyles.use()
  // The menu opens beside the button, so the button's place in the window is needed.
  const button = useRef<View>(null)
  const items = kinds.map(({ kind, name }) => ({
    title: I18n.t(name),
    isSelected: kind === shown.kind,
    onPress: () => choose(kind),
  }))
  // Measures at each press, since scrolling may have moved the button. The result comes in a
  // callback, and without a mounted view nothing opens.
  const open = () =>
    button.current?.measureInWindow((x, y, width, height) =>
      Menu.show({ x, y, width, height }, items, { align: 'end' }),
    )
  // `collapsable={false}` keeps Android from dropping this plain wrapper from the native views,
  // which would leave nothing to measure.
  return (
    <View ref={button} collapsable={false}>
      <QXTouchableOpacity accessibilityLabel={I18n.t(shown.name)} style={styles.kind} onPress={open}>
        <QXText role="value" style={styles.text}>
          {I18n.t(shown.name)}
        </QXText>
        <ChevronDown size={HorizontalSize(32)} color={styles.text.color} />
      </QXTouchableOpacity>
    </View>
  )
}

interface ArrowsProps {
  name: string
  index: number
  last: number
  onChange(index: number): void
}

function Arrows({ name, index, last, onChange }: ArrowsProps) {
  const styles = periodStyles.use()
  // A row is mirrored in right-to-left languages but its icons aren't, so they are swapped to keep
  // pointing outwards.
  const [Back, Forth] = I18n.isRTL() ? [ChevronRight, ChevronLeft] : [ChevronLeft, ChevronRight]
  // `to` is the index that a press asks for, not a direction.
  const arrow = (Icon: typeof Back, label: string, to: number) => {
    // With `last` at 2, the earlier arrow at index 2 asks for 3 and the later one at index 0 asks
    // for -1; both are disabled.
    const isEnd = to < 0 || to > last
    return (
      <QXTouchableOpacity
        accessibilityLabel={label}
        timeOutInterval={-1}
        disabled={isEnd}
        style={styles.arrow}
        onPress={() => onChange(to)}
      >
        <Icon size={HorizontalSize(44)} color={styles.text.color} />
      </QXTouchableOpacity>
    )
  }
  // Earlier is `index + 1`, because the index counts backwards in time. The live region lets a
  // screen reader announce the new name after paging.
  return (
    <View style={styles.arrows}>
      {arrow(Back, I18n.t('CHART_EARLIER'), index + 1)}
      <QXText role="value" digits accessibilityLiveRegion="polite" style={styles.name}>
        {name}
      </QXText>
      {arrow(Forth, I18n.t('CHART_LATER'), index - 1)}
    </View>
  )
}

/**
 * The name's `minWidth` keeps the arrows in place while shorter names of different lengths pass
 * between them.
 */
const periodStyles = createStyles((colors) => ({
  kind: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: HorizontalSize(6),
    paddingStart: HorizontalSize(28),
    paddingEnd: HorizontalSize(20),
    borderRadius: radius.round,
    backgroundColor: colors.buttonUnselectColor,
  },
  text: { color: colors.textColor },
  arrows: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', paddingBottom: HorizontalSize(16) },
  arrow: { width: 48, height: 44, alignItems: 'center', justifyContent: 'center' },
  name: { minWidth: HorizontalSize(220), textAlign: 'center', color: colors.textColor },
}))
