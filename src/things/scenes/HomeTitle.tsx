/*
 * Shows the name of a home as a heading that opens a list of the user's own homes. The chosen home
 * isn't kept here: `onChoose` hands it to the parent, which passes it back as `home`. Only whether
 * the list is open is local state, and it turns the arrow.
 */
import { observer } from 'mobx-react-lite'
import { useRef, useState } from 'react'
import type { View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import { I18n } from '../../core/texts/I18n'
import { ChevronDown, ChevronUp } from '../../ui/icons'
import { createDropDownList } from '../../ui/lists/createDropDownList'
import { QXText } from '../../ui/text/QXText'
import { QXTouchableOpacity } from '../../ui/touch/QXTouchableOpacity'
import { type Home, homeStore } from '../model/HomeStore'

/** Names the home whose devices are shown. A press lets the user choose another home. */
export const HomeTitle = observer(function HomeTitle({ home, onChoose }: { home: Home; onChoose(home: Home): void }) {
  const styles = titleStyles.use()
  const anchor = useRef<View>(null)
  const [isOpen, setOpen] = useState(false)
  // With fewer than two homes there is nothing to choose, so the press is disabled and the arrow
  // left out.
  const homes = homeStore.ownHomeList
  const Arrow = isOpen ? ChevronUp : ChevronDown
  const open = () => {
    setOpen(true)
    // Built at each press, so the mark fits the home shown at that moment. Homes are compared by
    // id, as two may have the same name.
    const items = homes.map((one) => ({
      title: one.name,
      isSelected: one.id === home.id,
      onPress: () => onChoose(one),
    }))
    // The list is placed by `anchor`, the pressed title. The arrow points up until the list calls
    // the last function.
    createDropDownList(anchor.current, items, {}, () => setOpen(false))
  }
  return (
    <QXTouchableOpacity
      ref={anchor}
      timeOutInterval={-1}
      disabled={homes.length < 2}
      disabledStyle={{}}
      accessibilityLabel={`${home.name}, ${I18n.t('SCENE_FILTER')}`}
      onPress={open}
      style={styles.title}
    >
      <QXText role="heading" numberOfLines={1} style={styles.name}>
        {home.name}
      </QXText>
      {homes.length > 1 && <Arrow size={HorizontalSize(36)} color={styles.arrow.color} />}
    </QXTouchableOpacity>
  )
})

const titleStyles = createStyles((colors) => ({
  title: { flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(8), minHeight: 44 },
  name: { flexShrink: 1 },
  arrow: { color: colors.descColor },
}))
