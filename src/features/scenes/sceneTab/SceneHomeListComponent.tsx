/*
 * Draws the list for one scene type, with a menu bar and a notice above it and a hint when there
 * are no scenes to show. The type picks the scenes, their rows and the words of the hint. Local
 * state swaps the whole view for the search and back. The hint's button goes through `addScene`,
 * which checks for a home before it opens the editor.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { View } from 'react-native'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenNavigation } from '../../../core/module'
import { hasRoute } from '../../../core/registry'
import { I18n } from '../../../core/texts/I18n'
import { SceneType } from '../../../things/scenes/sceneContract'
import { sceneWorld } from '../../../things/scenes/sceneWorld'
import { Sparkles, Workflow } from '../../../ui/icons'
import { LongList } from '../../../ui/lists/LongList'
import { usePullToRefresh } from '../../../ui/lists/usePullToRefresh'
import { EmptyState } from '../../../ui/small/EmptyState'
import { sceneEditor, tellWhyNoScene } from './openScene'
import { SceneMenuBar } from './SceneMenuBar'
import { SceneNotice } from './SceneNotice'
import { estimateHeight, SceneRowView, toRows } from './SceneRows'
import { SceneSearch } from './SceneSearch'
import { getShownScenes } from './shownScenes'

/**
 * `NoScenes` unpacks an entry by position, so the order has to stay title, description, button,
 * icon. `as const` keeps the entries as tuples of literal text keys.
 */
const emptyTexts = {
  [SceneType.Manual]: ['SCENE_MANUAL_SCNEN_EMPTY', 'SCENE_MANUAL_EMPTY_DESC', 'BUILD_NOW', Sparkles],
  [SceneType.Auto]: ['SCENE_AUTO_SCNEN_EMPTY', 'SCENE_AUTO_EMPTY_DESC', 'CREATE_NOW', Workflow],
} as const

/** Opens the editor, if the user has a home of their own for the scene. */
export const addScene = (navigation: ScreenNavigation, sceneType: SceneType): void => {
  // Without a home, or with one whose id is empty, the user gets an explanation in place of the
  // editor.
  if (sceneWorld.getHomeOfNewScene()?.id) navigation.push(sceneEditor, { sceneType })
  else tellWhyNoScene()
}

function NoScenes({ showType, navigation }: Pick<Props, 'showType' | 'navigation'>) {
  const [title, desc, button, icon] = emptyTexts[showType]
  // If the editor's route isn't registered, the spread gets false and adds no props, so the hint
  // appears without a button.
  return (
    <EmptyState
      title={I18n.t(title)}
      desc={I18n.t(desc)}
      icon={icon}
      {...(hasRoute(sceneEditor) && { buttonText: I18n.t(button), onPress: () => addScene(navigation, showType) })}
    />
  )
}

interface Props {
  showType: SceneType
  navigation: ScreenNavigation
  onRefresh(): Promise<unknown>
}

/** One of the scene tab’s two lists: scenes that are run by hand, or those that run by themselves. */
export const SceneHomeListComponent = observer(function SceneHomeListComponent(props: Props) {
  const { showType, navigation, onRefresh } = props
  const [isShowedSearchBar, setShowedSearchBar] = useState(false)
  const { indicator, list, around } = usePullToRefresh(onRefresh)
  const scenes = getShownScenes(showType)
  // This return has to stay below the hooks, as React needs the same hooks in the same order on
  // each render, with or without the search.
  if (isShowedSearchBar) return <SceneSearch navigation={navigation} onClose={() => setShowedSearchBar(false)} />
  // A row needs at least one scene with an id, because the first scene's id is its key. `list` is
  // spread last, so its props win over those above it.
  return (
    <View style={{ flex: 1 }} {...around}>
      <SceneMenuBar {...{ showType, scenes, navigation }} onSearch={() => setShowedSearchBar(true)} />
      <SceneNotice navigation={navigation} />
      {indicator}
      <LongList
        data={toRows(scenes, showType)}
        getKey={({ scenes: [first] }) => first!.id!}
        render={(row) => <SceneRowView row={row} navigation={navigation} />}
        estimatedSize={estimateHeight(showType)}
        showsVerticalScrollIndicator={false}
        footer={scenes.length === 0 && <NoScenes {...{ showType, navigation }} />}
        contentContainerStyle={{ padding: HorizontalSize(30), paddingTop: HorizontalSize(12), flexGrow: 1 }}
        {...list}
      />
    </View>
  )
})
