/*
 * Draws a list that the user sorts by dragging and, if `hidden` is given, splits into a shown and
 * a hidden part. No order is kept in state: a press or a finished drag computes a new array of
 * shown entries from the props and hands it to `onChange`, and the parent answers with new props.
 * `DragSortList` gets the shown rows as its data, the title and the first fixed row as its header,
 * and the last fixed row and the hidden entries as its footer.
 */
import { memo, useLayoutEffect, useRef, useState } from 'react'
import { Pressable, View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../core/look/measures'
import { radius } from '../../core/look/type'
import { I18n } from '../../core/texts/I18n'
import { GripVertical, Minus, Plus } from '../icons'
import { Group } from '../page/Group'
import { QXText } from '../text/QXText'
import { DEVICE_SETTING_IMAGE } from '../touch/DEVICE_SETTING_IMAGE'
import { type Picture, QXImage } from '../touch/QXImage'
import { QXTouchableOpacity } from '../touch/QXTouchableOpacity'
import { useReaderActions } from '../touch/readerActions'
import { DragSortList, type SortRow } from './DragSortList'

/**
 * Used both as the minimum height in the row style and to work out how many hidden rows to draw.
 * The two must stay the same: as no row is lower than this, a distance divided by it gives enough
 * rows to fill that distance.
 */
const minRowHeight = 60

/**
 * `id` is the key of the row and the value by which a hidden entry is found again when its plus is
 * pressed, so it must be unique in the list and stay the same for an entry.
 */
interface RowTexts {
  id: string
  name: string
  description?: string
  icon?: Picture
  /** Text at the end of a fixed row. */
  value?: string
}
interface Part {
  title: string
  /** Shown while the part has no rows. */
  empty: string
}
export interface ShownListProps<T> {
  /** In the order in which they are shown. */
  shown: readonly T[]
  /** Without it nothing can be hidden: the list can only be sorted. */
  hidden?: readonly T[]
  /**
   * Called for keys, for drawing and while searching for a pressed entry, so it should be cheap
   * and free of side effects.
   */
  describe(item: T): RowTexts
  /**
   * The hidden entries are drawn only if there is both a `hidden` part here and a `hidden` list.
   */
  parts: { shown: Part; hidden?: Part }
  /** Always shown, before and after the others; they can't be moved. */
  fixed?: { first: RowTexts; last: RowTexts }
  /** Gets the new list of shown entries. Without it the list can't be changed. */
  onChange?(shown: T[]): void
  /** Opens a shown entry. Used only while nothing can be hidden. */
  onPress?(item: T): void
}

interface RowProps extends RowTexts {
  /** The round button at the start: a plus, which shows a hidden entry, or a minus, which hides it. */
  mark?: 'add' | 'remove'
  /**
   * Reaches the round button only, so without `mark` it has no effect.
   */
  onMark?(): void
  /**
   * Makes the row a button for screen readers and the keyboard, and draws an arrow at its end.
   */
  onPress?(): void
  /** For a row that can be moved to another place. */
  sort?: Pick<SortRow<unknown>, 'move' | 'moveEnd' | 'lifted'>
  /**
   * Only makes the name quieter. What keeps a fixed row in place is that it gets no `sort`.
   */
  isFixed?: boolean
  /** For a row without a card around it: rounds its own corners if it is the first or the last one. */
  edge?: { isFirst: boolean; isLast: boolean }
}

/**
 * The label contains the name of the entry, because the icon alone wouldn't tell a screen reader
 * which row the button belongs to.
 */
function Mark({ kind, name, onPress }: { kind: 'add' | 'remove'; name: string; onPress?(): void }) {
  const styles = listStyles.use()
  const Icon = kind === 'add' ? Plus : Minus
  return (
    <QXTouchableOpacity
      accessibilityLabel={I18n.t(kind === 'add' ? 'LIST_SHOW_ITEM' : 'LIST_HIDE_ITEM', { name })}
      timeOutInterval={-1}
      onPress={onPress}
      style={styles.press}
    >
      <View style={[styles.mark, kind === 'add' ? styles.add : styles.remove]}>
        <Icon size={HorizontalSize(28)} color="white" />
      </View>
    </QXTouchableOpacity>
  )
}

/**
 * Goes through the keys of both objects, so a field that just one of them has counts as a change:
 * with `value: '1'` only in `b`, `undefined === '1'` fails. Fields are compared with `===`, so an
 * `icon` that is a new object on each call of `describe` makes the row render again.
 */
const isSameRow = (a: RowProps, b: RowProps): boolean =>
  [...new Set([...Object.keys(a), ...Object.keys(b)])].every((key) => a[key as 'name'] === b[key as 'name'])

interface HiddenProps {
  texts: RowTexts
  mark?: 'add'
  /**
   * Not part of the memo comparison, so a row may go on calling the function it got first. That
   * function must therefore work for later lists too, as `add` does by reading a ref.
   */
  onMark(id: string): void
}
/** A hidden entry. Memoized, as there may be a thousand, of which each press changes one. */
const HiddenRow = memo(
  ({ texts, mark, onMark }: HiddenProps) => <Row {...texts} mark={mark} onMark={() => onMark(texts.id)} />,
  (before, now) => before.mark === now.mark && isSameRow(before.texts, now.texts),
)

/**
 * A move starts after a long press of 250 ms on the texts, or at once on the grip. Both call
 * `moveEnd` when the finger leaves, so it also runs after a short press that started no move.
 * Without `mark` and `onPress` the whole row is one element for screen readers; with either of
 * them it must not be, or the button inside couldn't be reached.
 */
function Row({ name, description, icon, value, mark, onMark, onPress, sort, isFixed, edge }: RowProps) {
  const styles = listStyles.use()
  // Spread on the row and on the pressable inside it, since `mark` and `onPress` decide which of
  // the two a screen reader stops at.
  const readerActions = useReaderActions()
  return (
    <View
      {...readerActions}
      style={[styles.row, edge?.isFirst && styles.first, edge?.isLast && styles.last, sort?.lifted && styles.lifted]}
      accessible={!mark && !onPress}
    >
      {mark && <Mark kind={mark} name={name} onPress={onMark} />}
      <Pressable
        {...readerActions}
        accessibilityRole={onPress && 'button'}
        accessibilityLabel={onPress && [name, description].filter(Boolean).join(', ')}
        tabIndex={onPress ? 0 : -1}
        delayLongPress={250}
        onPress={onPress}
        onLongPress={sort?.move}
        onPressOut={sort?.moveEnd}
        style={[styles.main, !mark && styles.unmarked]}
      >
        {icon && <QXImage source={icon} style={styles.icon} />}
        <View style={styles.texts}>
          <QXText role="row" numberOfLines={2} style={isFixed && styles.quiet}>
            {name}
          </QXText>
          {!!description && (
            <QXText role="note" numberOfLines={1}>
              {description}
            </QXText>
          )}
        </View>
        {!!value && <QXText role="note">{value}</QXText>}
        {onPress && <QXImage source={DEVICE_SETTING_IMAGE.ITEM_ARROW} needRTL style={styles.arrow} />}
      </Pressable>
      {sort && (
        <Pressable accessible={false} tabIndex={-1} onPressIn={sort.move} onPressOut={sort.moveEnd} style={styles.grip}>
          <GripVertical size={HorizontalSize(40)} color={styles.faint.color} />
        </Pressable>
      )}
      {edge && !edge.isFirst && !sort?.lifted && <View style={styles.line} />}
    </View>
  )
}

const Empty = ({ text }: { text: string }) => {
  const styles = listStyles.use()
  return (
    <QXText role="note" style={styles.empty}>
      {text}
    </QXText>
  )
}

/**
 * Lets the user choose what is shown, and in which order. Below the shown entries are the hidden ones; a plus or minus
 * moves an entry between the two parts, a handle moves it within the first. Fills its page.
 */
export function ShownList<T>({ shown, hidden, describe, parts, fixed, onChange, onPress }: ShownListProps<T>) {
  const styles = listStyles.use()
  const idOf = (item: T) => describe(item).id
  // Needs both props. With `onChange` alone the rows can be sorted and `onPress` still works; with
  // `hidden` alone both parts are drawn without buttons. Once entries can be hidden, `onPress` is
  // ignored.
  const canHide = Boolean(onChange && hidden)
  // The newest props for `add`, which is created once and would otherwise see those of the first
  // render for ever.
  const latest = useRef({ shown, hidden, onChange })
  // Has no dependency list, so it runs after each render, and as a layout effect it does so before
  // the new rows are painted and can be pressed.
  useLayoutEffect(() => void (latest.current = { shown, hidden, onChange }))
  // The state initializer runs once, so the memoized rows share one function. It keeps the `idOf`
  // of the first render, which is why `describe` must give an entry the same id later on.
  const [add] = useState(() => (id: string) => {
    const now = latest.current
    const item = now.hidden?.find((one) => idOf(one) === id)
    // The entry goes to the end of the shown ones; one that has left `hidden` meanwhile is
    // ignored. Just the shown list is reported, so the parent has to work out the new `hidden`
    // itself.
    if (item) now.onChange?.([...now.shown, item])
  })
  // With shown entries a, b, c and no `fixed`, a gets the upper round corners and c the lower
  // ones; with `fixed`, its two rows get them instead. A minus removes by identity, so an object
  // that is listed twice would lose both places.
  return (
    <DragSortList
      data={shown}
      keyExtractor={idOf}
      onSorted={onChange && ((next) => onChange(next))}
      header={
        <View style={styles.header}>
          <QXText role="note" accessibilityRole="header" style={styles.title}>
            {parts.shown.title}
          </QXText>
          {fixed && <Row {...fixed.first} isFixed edge={{ isFirst: true, isLast: false }} />}
          {shown.length === 0 && !fixed && (
            <Group>
              <Empty text={parts.shown.empty} />
            </Group>
          )}
        </View>
      }
      renderItem={({ item, index, ...sort }) => (
        <View style={styles.side}>
          <Row
            {...describe(item)}
            edge={{ isFirst: !fixed && index === 0, isLast: !fixed && index === shown.length - 1 }}
            mark={canHide ? 'remove' : undefined}
            onMark={() => onChange?.(shown.filter((other) => other !== item))}
            onPress={canHide || !onPress ? undefined : () => onPress(item)}
            sort={onChange && sort}
          />
        </View>
      )}
      footer={(near) => (
        <>
          {fixed && (
            <View style={styles.side}>
              <Row {...fixed.last} isFixed edge={{ isFirst: false, isLast: true }} />
            </View>
          )}
          {hidden && parts.hidden && (
            <View style={styles.footer}>
              <Group title={parts.hidden.title}>
                {hidden.length === 0 && <Empty text={parts.hidden.empty} />}
                {hidden.slice(0, Math.max(0, Math.ceil(near / minRowHeight))).map((item) => {
                  // Only the first hidden entries are drawn. If `near` is 640, 640 / 60 is rounded
                  // up to 11 rows; zero or a negative number gives none. The rest follow as `near`
                  // grows.
                  const texts = describe(item)
                  return <HiddenRow key={texts.id} texts={texts} mark={onChange && 'add'} onMark={add} />
                })}
              </Group>
            </View>
          )}
        </>
      )}
    />
  )
}

/**
 * `unmarked` gives the texts the space at the start that the round button takes up in other rows.
 * `touchAction: 'none'` keeps a browser from scrolling when a drag begins on the grip. `faint` is
 * just a place to keep the icon colour of the grip, which is read from it.
 */
const listStyles = createStyles((colors) => ({
  header: { paddingTop: HorizontalSize(28), paddingHorizontal: HorizontalSize(28) },
  title: { marginBottom: VerticalSize(14), marginHorizontal: HorizontalSize(30), fontWeight: '500' },
  side: { marginHorizontal: HorizontalSize(28) },
  footer: { padding: HorizontalSize(28), paddingTop: VerticalSize(36) },
  row: {
    minHeight: minRowHeight,
    flexDirection: 'row',
    alignItems: 'stretch',
    backgroundColor: colors.itemBackgroundColor,
    userSelect: 'none',
  },
  first: { borderTopStartRadius: radius.card, borderTopEndRadius: radius.card },
  last: { borderBottomStartRadius: radius.card, borderBottomEndRadius: radius.card },
  lifted: { borderRadius: radius.card, boxShadow: '0 6px 20px rgba(0,0,0,0.18)' },
  line: {
    position: 'absolute',
    top: 0,
    start: HorizontalSize(30),
    end: 0,
    height: 1,
    backgroundColor: colors.separatorColor,
  },
  press: { width: 52, alignItems: 'center', justifyContent: 'center' },
  mark: {
    width: HorizontalSize(44),
    height: HorizontalSize(44),
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.round,
  },
  add: { backgroundColor: colors.buttonBackgroundColor },
  remove: { backgroundColor: '#C2362B' },
  main: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: HorizontalSize(20),
    paddingVertical: VerticalSize(22),
    paddingEnd: HorizontalSize(30),
  },
  unmarked: { paddingStart: HorizontalSize(30) },
  icon: { width: HorizontalSize(56), height: HorizontalSize(56), tintColor: colors.descColor },
  texts: { flex: 1, gap: VerticalSize(2) },
  arrow: { width: HorizontalSize(32), height: HorizontalSize(32) },
  grip: { justifyContent: 'center', paddingHorizontal: HorizontalSize(30), touchAction: 'none' },
  faint: { color: colors.placeholderColor },
  quiet: { color: colors.descColor },
  empty: { paddingVertical: VerticalSize(32), paddingHorizontal: HorizontalSize(30) },
}))
