/*
 * Measures the anchor in the window and hands its bounds, with the items turned into menu entries,
 * to `Menu.show` from the measuring callback. A missing anchor or a `y` that isn't a number is
 * logged and opens nothing, and `onClosed` isn't called then.
 */
import { Dimensions, type StyleProp, type View, type ViewStyle } from 'react-native'
import { LogUtil } from '../../core/log/LogUtil'
import { I18n } from '../../core/texts/I18n'
import { Menu } from '../overlays/Menu'
import type { Picture } from '../touch/QXImage'

export interface DropDownItem {
  title?: string
  icon?: Picture
  isSelected?: boolean
  onPress?(item: DropDownItem): void
}

const tag = 'createDropDownList'

/**
 * Opens a menu under a mounted view, aligned with that view. Items may be a function that reads observables: the open
 * menu follows them.
 */
export function createDropDownList(
  anchor: View | null | undefined,
  items: readonly DropDownItem[] | (() => readonly DropDownItem[]),
  style: StyleProp<ViewStyle> = {},
  onClosed?: () => void,
): void {
  if (!anchor) return LogUtil.info(tag, ' error context is null')
  anchor.measureInWindow((x, y, width, height) => {
    if (typeof y !== 'number') return LogUtil.info(tag, ' error pageY is null')
    LogUtil.info(tag, ' ready to create')
    // Compares the anchor's middle with the window's. In a window 400 wide, x 300 and width 40
    // give 320 > 200, so a left-to-right language aligns to 'end' and a right-to-left one to
    // 'start'.
    const isRight = x + width / 2 > Dimensions.get('window').width / 2
    const toEntry = (item: DropDownItem) => ({
      title: item.title ?? '',
      icon: item.icon,
      isSelected: item.isSelected,
      onPress: () => item.onPress?.(item),
    })
    const entries = typeof items === 'function' ? () => items().map(toEntry) : items.map(toEntry)
    Menu.show({ x, y, width, height }, entries, {
      align: isRight === I18n.isRTL() ? 'start' : 'end',
      popoverStyle: style,
      onDisappearCompleted: onClosed,
    })
  })
}
