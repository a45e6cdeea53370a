/*
 * Shows a list of pressable entries in a popover beside given bounds. `Menu.show` builds the list,
 * hands it to `Popover.show` and returns the resulting layer, which is the same layer that a
 * pressed entry closes. The list is an observer, so when the items come as a function, a change in
 * the observables it reads renders the open menu again. The role `menuitem` ties the entries to
 * the arrow keys and to the first focus.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useRef } from 'react'
import { ScrollView, type StyleProp, type TextStyle, View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, Size } from '../../core/look/measures'
import { typeStyle } from '../../core/look/type'
import { Check } from '../icons'
import { QXText } from '../text/QXText'
import { type Picture, QXImage } from '../touch/QXImage'
import { QXTouchableOpacity } from '../touch/QXTouchableOpacity'
import { arrowKeys, focusFirst } from './arrowKeys'
import type { Layer } from './layers'
import { type Bounds, Popover, type PopoverOptions } from './Popover'

export interface MenuItem {
  title: string
  icon?: Picture
  isSelected?: boolean
  onPress?(): void
}

/** A function may read observables: the open menu follows them. */
type Items = readonly MenuItem[] | (() => readonly MenuItem[])

export interface MenuOptions extends PopoverOptions {
  titleStyle?: StyleProp<TextStyle>
}

const Entries = observer(function Entries({
  items,
  titleStyle,
  close,
}: {
  items: Items
  titleStyle: MenuOptions['titleStyle']
  close(): void
}) {
  const styles = menuStyles.use()
  const menu = useRef<View>(null)
  // Runs once after mounting, so items that change while the menu is open don't pull the focus
  // back to the first entry.
  useEffect(() => focusFirst(menu.current, 'menuitem'), [])
  return (
    <ScrollView keyboardShouldPersistTaps="handled" style={styles.list}>
      <View ref={menu} role="menu" {...arrowKeys('menuitem')}>
        {(typeof items === 'function' ? items() : items).map(({ title, icon, isSelected, onPress }, index) => (
          <QXTouchableOpacity
            key={`${index} ${title}`}
            role="menuitem"
            onPress={() => {
              // Closing comes first, so `onPress` already finds this layer leaving when it opens
              // another layer or navigates. An entry without `onPress` just closes the menu.
              close()
              onPress?.()
            }}
            style={styles.item}
          >
            {icon && <QXImage source={icon} style={styles.icon} />}
            <QXText numberOfLines={1} style={[styles.title, isSelected && styles.selected, titleStyle]}>
              {title}
            </QXText>
            {isSelected && (
              <View style={styles.icon}>
                <Check size={styles.icon.width} color={styles.selected.color} />
              </View>
            )}
          </QXTouchableOpacity>
        ))}
      </View>
    </ScrollView>
  )
})

/** A list of choices beside a control. */
export const Menu = {
  show(from: Bounds, items: Items, { titleStyle, ...options }: MenuOptions = {}): Layer {
    // `menu` is assigned only by the next statement. That works because the arrow function reads
    // it on a press, long after `show` has returned.
    const content = <Entries items={items} titleStyle={titleStyle} close={() => menu.close()} />
    // `popoverStyle` must follow the spread: it then merges the menu's style with the caller's,
    // whose values win, instead of being replaced by it.
    const menu = Popover.show(from, content, {
      ...options,
      popoverStyle: [menuStyles.get().menu, options.popoverStyle],
    })
    return menu
  },
}

/**
 * `padding: 0` takes away the padding of the popover's box and leaves only the vertical one, so
 * entries reach both sides. The list is as high as its entries but may shrink to the height limit
 * of the box, and then scrolls.
 */
const menuStyles = createStyles((colors) => ({
  menu: { minWidth: HorizontalSize(280), padding: 0, paddingVertical: Size(12) },
  list: { flexGrow: 0, flexShrink: 1 },
  item: {
    minHeight: 46,
    flexDirection: 'row',
    alignItems: 'center',
    gap: HorizontalSize(20),
    paddingHorizontal: HorizontalSize(32),
  },
  icon: { width: Size(36), height: Size(36) },
  title: { flexGrow: 1, flexShrink: 1, ...typeStyle('body') },
  selected: { color: colors.highLightTextColor, fontWeight: '500' },
}))
