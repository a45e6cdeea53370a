/*
 * Draws a search layer with a text field and the matching scenes below it. Each change of the text
 * renders anew: `findScenes` picks the matches of each kind, `toRows` turns them into rows, and
 * headings and rows go into one flat list. The text lives only in this component, so a newly
 * mounted search starts empty. Cancel, the back key and a press on the free space under the rows
 * all end in `onClose`.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useRef, useState } from 'react'
import { Animated, Pressable, View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { SceneType } from '../../../things/scenes/sceneContract'
import { Search } from '../../../ui/icons'
import { LongList } from '../../../ui/lists/LongList'
import { onBackKey } from '../../../ui/overlays/backKey'
import { SearchField } from '../../../ui/rows/SearchField'
import { EmptyState } from '../../../ui/small/EmptyState'
import { nativeDriver } from '../../../ui/small/nativeDriver'
import { QXText } from '../../../ui/text/QXText'
import { estimateHeight, type SceneRow, SceneRowView, toRows } from './SceneRows'
import { findScenes } from './shownScenes'

/**
 * Their order is the order on the screen. The titles are text keys and also the list keys of the
 * headings, so they must differ.
 */
const sections = [
  { showType: SceneType.Manual, title: 'PERFORMED_MANUAL' },
  { showType: SceneType.Auto, title: 'AUTOMATE' },
] as const

/**
 * A string is a heading, an object a row; `render` and `getKey` tell them apart by `typeof`.
 */
type Item = (typeof sections)[number]['title'] | SceneRow

interface Props {
  navigation: ScreenNavigation
  onClose(): void
}

/** Finds scenes of both kinds by their names; covers the list as long as it is open. */
export const SceneSearch = observer(function SceneSearch({ navigation, onClose }: Props) {
  const styles = searchStyles.use()
  const [fadeAnim] = useState(() => new Animated.Value(0))
  useEffect(() => {
    // Fades in the search field only; the list below doesn't use this value.
    Animated.timing(fadeAnim, { toValue: 1, duration: 200, useNativeDriver: nativeDriver }).start()
  }, [fadeAnim])
  // The back key handler is registered again only when `navigation` changes, so it reads the
  // newest `onClose` from here instead of keeping an old one.
  const latest = useRef(onClose)
  // Runs after every render, as it has no dependency list. `void` matters: the assignment yields
  // the function `onClose`, and React would call a returned function as cleanup, closing the
  // search.
  useEffect(() => void (latest.current = onClose))
  // in another tab, or below another page, the phone's back key isn't for the search
  useEffect(() => onBackKey(() => navigation.isFocused() && latest.current()), [navigation])
  const [text, setText] = useState('')
  // A kind without matches adds nothing, not even its heading. Three tap scenes and no automation
  // give three items: one heading and two rows. No items at all bring up the empty state in the
  // footer.
  const items = sections.flatMap(({ showType, title }): Item[] => {
    const rows = toRows(findScenes(showType, text), showType)
    return rows.length ? [title, ...rows] : []
  })
  const render = (item: Item) =>
    typeof item === 'string' ? (
      <QXText role="value" accessibilityRole="header" style={styles.title}>
        {I18n.t(item)}
      </QXText>
    ) : (
      <SceneRowView row={item} navigation={navigation} />
    )
  return (
    <View style={styles.layer}>
      <Animated.View style={{ opacity: fadeAnim }}>
        <SearchField
          autoFocus
          value={text}
          onChangeText={setText}
          placeholder={I18n.t('SEARCH_SCENE_IN_CURRENT_HOME')}
          onCancel={onClose}
          style={styles.field}
        />
      </Animated.View>
      <LongList
        data={items}
        getKey={(item) => (typeof item === 'string' ? item : item.scenes[0]!.id!)}
        render={render}
        estimatedSize={estimateHeight(SceneType.Auto)}
        contentContainerStyle={styles.content}
        footer={
          <Pressable accessible={false} tabIndex={-1} onPress={onClose} style={styles.rest}>
            {items.length === 0 && <EmptyState icon={Search} title={I18n.t('SCENE_NOT_FOUND')} />}
          </Pressable>
        }
      />
    </View>
  )
})

const searchStyles = createStyles((colors) => ({
  layer: { flex: 1, backgroundColor: colors.appBackgroundColor },
  field: { marginTop: HorizontalSize(12), paddingHorizontal: HorizontalSize(30) },
  content: { flexGrow: 1, paddingHorizontal: HorizontalSize(30) },
  /** A press beside the scenes closes the search. */
  rest: { flexGrow: 1, cursor: 'auto' },
  title: { marginTop: VerticalSize(28), marginBottom: VerticalSize(20) },
}))
