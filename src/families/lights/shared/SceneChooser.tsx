import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import type { Params } from '../../../things/templates/template'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { type LightScene, readLook } from './lightScenes'
import { SceneGrid } from './SceneGrid'

interface SceneLamp {
  isOn(): boolean
  /** The key of the running scene, or another kind of light. */
  ltype: string
  /** The lamp's own values of a scene. */
  getScene(key: string): Params
}
interface Props {
  navigation: ScreenNavigation
  lamp: SceneLamp
  scenes: readonly LightScene[]
  /** Starts a scene at once; without it "Save" hands the chosen one to `onSave`. */
  onStart?(key: string): Promise<unknown>
  chosen?: string | undefined
  /** A scene was changed for this choice alone. */
  isEdited?: boolean
  onSave?(key: string): void
  /** Returns the function that edits this scene, or undefined if it can't be edited. Call `choose` once the edit is saved. */
  getEdit?(scene: LightScene, choose: (key: string) => void): (() => void) | undefined
}

/** The scenes of a light as tiles in this lamp's colours: to start one, or to choose one for an action. */
export const SceneChooser = observer(function SceneChooser(props: Props) {
  const { navigation, lamp, scenes, onStart, onSave, getEdit } = props
  const [chosen, choose] = useState(props.chosen)
  const isChanged = Boolean(chosen) && (props.isEdited || chosen !== props.chosen)
  const findScene = (key: string) => scenes.find((scene) => scene.key === key)!
  const save = () => {
    onSave?.(chosen!)
    return true
  }
  const tiles = scenes.map((scene) => ({
    ...scene,
    ...(scene.isEditable && readLook(lamp.getScene(scene.key))),
    name: I18n.t(scene.title),
  }))
  const running = lamp.isOn() ? lamp.ltype : undefined
  return (
    <Page navigation={navigation} title={I18n.t('RGB_SCENARIO')} draft={onStart ? undefined : { isChanged, save }}>
      <Group>
        <View style={chooserStyles.use().grid}>
          <SceneGrid
            scenes={tiles}
            running={onStart ? running : chosen}
            onPress={(key) => (onStart ? onStart(key) : choose(key))}
            getEdit={(key) => getEdit?.(findScene(key), choose)}
          />
        </View>
      </Group>
    </Page>
  )
})

const chooserStyles = createStyles(() => ({ grid: { paddingVertical: HorizontalSize(28) } }))
