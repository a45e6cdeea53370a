/*
 * Lays out pictures with labels in cells of equal width and keeps the press highlight in the
 * caller's own records. The list maps `data` to observer cells and passes its props on to them. A
 * touch either goes to the caller's callback or writes `select` in a MobX action; the cell that
 * reads `select` then renders again with the matching picture.
 */
import { observer } from 'mobx-react-lite'
import { runInAction } from 'mobx'
import type { ReactNode } from 'react'
import { type FlexStyle, type ImageStyle, type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native'
import { type Scheme, useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, screenWidth, VerticalSize } from '../../core/look/measures'
import { radius, typeStyle } from '../../core/look/type'
import { I18n } from '../../core/texts/I18n'
import { X } from '../icons'
import { QXText } from '../text/QXText'
import { type Picture, QXImage } from '../touch/QXImage'
import { QXTouchableImage } from '../touch/QXTouchableImage'
import { QXTouchableOpacity } from '../touch/QXTouchableOpacity'

/** An item of the list; an observable record of the caller. */
export interface ItemListItem {
  /** Set to true while the item is pressed, if this property exists. */
  select?: boolean
  /**
   * Shown while `select` is true. Without it a selected item falls back to `unpressSource`, even
   * in the dark scheme.
   */
  pressSource?: Picture
  unpressSource: Picture
  unpressSourceDark?: Picture
  txt?: string
}

/**
 * Given to `childrenTopRender` as well, so that custom content which catches touches itself can
 * pass them on.
 */
interface Handlers {
  onPress(): void
  onPressIn(): void
  onPressOut(): void
}

interface Props<T extends ItemListItem> {
  data: readonly T[]
  /**
   * Divides the width of the screen, not of the container: 4 columns on a screen 400 wide give
   * cells of 100. It has to be above 0.
   */
  columnsNum: number
  direction?: FlexStyle['flexDirection']
  wrap?: FlexStyle['flexWrap']
  containerStyle?: StyleProp<ViewStyle>
  iconStyle?: StyleProp<ImageStyle>
  txtStyle?: StyleProp<TextStyle>
  onPressItem?(item: T, index: number): void
  /** In place of the highlight that the list gives a touched item. */
  onPressInItem?(item: T): void
  onPressOutItem?(item: T): void
  /** The caller keeps `select` itself: touches change nothing. */
  clickEffect?: boolean
  /** In place of an item's picture. */
  childrenTopRender?(item: T, handlers: Handlers): ReactNode
  /** When given at all, a close button follows the items. */
  onPressBottomToClose?: (() => void) | undefined
}

/**
 * With `select` false in the dark scheme this gives `unpressSourceDark` if there is one, else
 * `unpressSource`; in the light scheme the dark picture is passed over.
 */
const getPicture = (item: ItemListItem, scheme: Scheme): Picture => {
  if (item.select && item.pressSource) return item.pressSource
  return (!item.select && scheme === 'dark' && item.unpressSourceDark) || item.unpressSource
}

/**
 * Reads `item.select` while rendering, so a change in one observable record renders its cell again
 * without the list having to render.
 */
const Cell = observer(function Cell<T extends ItemListItem>(props: Props<T> & { item: T; index: number }) {
  const { item, index, columnsNum, clickEffect, onPressItem, onPressInItem, onPressOutItem } = props
  const styles = listStyles.use()
  const scheme = useQXColorScheme()
  // Builds the handler for one half of a touch. `clickEffect` stops both ways, the callback
  // included. The two halves are independent: with `onPressInItem` but no `onPressOutItem`,
  // pressing calls the callback and letting go still sets `select` to false. The `in` test keeps
  // the property from being added to records that lack it.
  const highlight = (select: boolean, report?: (item: T) => void) => () => {
    if (clickEffect) return
    if (report) report(item)
    else if ('select' in item) runInAction(() => (item.select = select))
  }
  const handlers: Handlers = {
    onPress: () => onPressItem?.(item, index),
    onPressIn: highlight(true, onPressInItem),
    onPressOut: highlight(false, onPressOutItem),
  }
  return (
    <QXTouchableOpacity
      {...handlers}
      accessibilityLabel={item.txt}
      accessibilityState={{ selected: !!item.select }}
      style={[styles.cell, { width: screenWidth() / columnsNum }]}
    >
      {props.childrenTopRender?.(item, handlers) || (
        <QXImage source={getPicture(item, scheme)} style={[styles.picture, props.iconStyle]} />
      )}
      {!!item.txt && <QXText style={[styles.text, props.txtStyle, styles.colour]}>{item.txt}</QXText>}
    </QXTouchableOpacity>
  )
})

/** A grid of pictures with labels, mostly shown in an action sheet. */
export const QXItemList = observer(function QXItemList<T extends ItemListItem>(props: Props<T>) {
  const { data, direction, wrap, containerStyle, onPressBottomToClose } = props
  const styles = listStyles.use()
  // Cells are keyed by their place, so after a reorder a cell is reused for the item that now
  // stands there. The close button depends on the prop being present, not on its value: an
  // explicit `undefined` shows it too.
  return (
    <View>
      <View style={[styles.cells, { flexDirection: direction, flexWrap: wrap }, containerStyle, styles.surface]}>
        {data.map((item, index) => (
          <Cell key={index} {...props} item={item} index={index} />
        ))}
        {'onPressBottomToClose' in props && (
          <QXTouchableImage
            source={X}
            accessibilityLabel={I18n.t('CLOSE_LABEL')}
            onPress={onPressBottomToClose}
            style={styles.close}
            wrapStyle={styles.closeWrap}
          />
        )}
      </View>
    </View>
  )
}) as <T extends ItemListItem>(props: Props<T>) => ReactNode

/**
 * `surface` and `colour` are separate from `cells` and `text` because they come after the caller's
 * styles: a caller can change the padding or the font, but the background and the label's colour
 * stay those of the scheme.
 */
const listStyles = createStyles((colors) => ({
  cells: { paddingVertical: VerticalSize(36), rowGap: VerticalSize(40), justifyContent: 'center' },
  surface: { borderRadius: radius.card, backgroundColor: colors.appForegroundColor },
  cell: { alignItems: 'center', justifyContent: 'center' },
  picture: { width: HorizontalSize(96), height: HorizontalSize(96) },
  text: { marginTop: VerticalSize(12), ...typeStyle('small'), textAlign: 'center' },
  colour: { color: colors.textColor },
  close: { width: HorizontalSize(68), height: HorizontalSize(30) },
  closeWrap: { width: '100%', alignItems: 'center' },
}))
