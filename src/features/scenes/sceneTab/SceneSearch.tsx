import { observer } from 'mobx-react-lite'
import { useEffect, useRef, useState } from 'react'
import { Animated, Pressable, ScrollView, View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { SceneType } from '../../../things/scenes/sceneContract'
import { Search } from '../../../ui/icons'
import { onBackKey } from '../../../ui/overlays/backKey'
import { SearchField } from '../../../ui/rows/SearchField'
import { EmptyState } from '../../../ui/small/EmptyState'
import { nativeDriver } from '../../../ui/small/nativeDriver'
import { QXText } from '../../../ui/text/QXText'
import { SceneRowView, toRows } from './SceneRows'
import { findScenes } from './shownScenes'

const sections = [
  { showType: SceneType.Manual, title: 'PERFORMED_MANUAL' },
  { showType: SceneType.Auto, title: 'AUTOMATE' },
] as const

interface Props {
  navigation: ScreenNavigation
  onClose(): void
}

/** Finds scenes of both kinds by their names; covers the list as long as it is open. */
export const SceneSearch = observer(function SceneSearch({ navigation, onClose }: Props) {
  const styles = searchStyles.use()
  const [fadeAnim] = useState(() => new Animated.Value(0))
  useEffect(() => {
    Animated.timing(fadeAnim, { toValue: 1, duration: 200, useNativeDriver: nativeDriver }).start()
  }, [fadeAnim])
  const latest = useRef(onClose)
  useEffect(() => void (latest.current = onClose))
  // Another tab, or a page above this one, has a way back of its own.
  useEffect(() => onBackKey(() => navigation.isFocused() && latest.current()), [navigation])
  // Nothing is looked for at first and once the field was cleared; a text that was typed and deleted finds all.
  const [text, setText] = useState<string>()
  const isTyped = useRef(false)
  const change = (next: string) => {
    setText(next || isTyped.current ? next : undefined)
    isTyped.current = false
  }
  const found = sections.map(({ showType, title }) => ({
    title,
    rows: text === undefined ? [] : toRows(findScenes(showType, text), showType),
  }))
  const isEmpty = found.every(({ rows }) => !rows.length)
  return (
    <View style={styles.layer}>
      <Animated.View style={{ opacity: fadeAnim }}>
        <SearchField
          autoFocus
          value={text ?? ''}
          onChange={() => void (isTyped.current = true)}
          onChangeText={change}
          placeholder={I18n.t('SEARCH_SCENE_IN_CURRENT_HOME')}
          onCancel={onClose}
          style={styles.field}
        />
      </Animated.View>
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
        <Pressable accessible={false} tabIndex={-1} onPress={onClose} style={styles.results}>
          {isEmpty && !!text && <EmptyState icon={Search} title={I18n.t('SCENE_NOT_FOUND')} />}
          {found.map(({ title, rows }) => (
            <View key={title}>
              {rows.length > 0 && (
                <QXText role="value" accessibilityRole="header" style={styles.title}>
                  {I18n.t(title)}
                </QXText>
              )}
              {rows.map((row) => (
                <SceneRowView key={row.scenes[0]!.id} row={row} navigation={navigation} />
              ))}
            </View>
          ))}
        </Pressable>
      </ScrollView>
    </View>
  )
})

const searchStyles = createStyles((colors) => ({
  layer: { flex: 1, backgroundColor: colors.appBackgroundColor },
  field: { marginTop: HorizontalSize(12), paddingHorizontal: HorizontalSize(30) },
  content: { flexGrow: 1 },
  results: { flexGrow: 1, paddingHorizontal: HorizontalSize(30), cursor: 'auto' },
  title: { marginTop: VerticalSize(28), marginBottom: VerticalSize(20) },
}))
