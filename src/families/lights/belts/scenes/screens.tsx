import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize } from '../../../../core/look/measures'
import type { ScreenProps } from '../../../../core/module'
import { I18n } from '../../../../core/texts/I18n'
import type { Thing } from '../../../../things/model/Thing'
import { Group } from '../../../../ui/page/Group'
import { Page, useHeader } from '../../../../ui/page/Page'
import { SceneGrid } from '../../shared/SceneGrid'
import type { RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL } from '../protocol/BELT_PROTOCOL'
import { beltModes } from '../protocol/state'
import { getSceneLook } from './looks'
import { OwnScenes } from './OwnScenes'
import { type ClassicScene, getClassicScenes, getRecommendedScenes, otherMode } from './sceneMap'
import { startScene } from './startScene'
import { TempoSliders } from './TempoSliders'
import { useBelt } from './useBelt'

type Belt = RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL

interface ScenesProps {
  belt: Belt
  scenes: readonly ClassicScene[]
  /** The mode of the running scene. */
  running: number
  /** Returns the function that opens the settings of a scene; undefined if it has none now. */
  getEdit?(mode: number): (() => void) | undefined
}
/** Built-in scenes as tiles; a press starts one. */
const ClassicScenes = observer(function ClassicScenes({ belt, scenes, running, getEdit }: ScenesProps) {
  // `otherMode` is a real scene only in the list of all scenes
  const press = (mode: number) =>
    mode === otherMode && scenes.length < getClassicScenes().length ? undefined : startScene(belt, mode)
  return (
    <Group>
      <View style={screenStyles.use().grid}>
        <SceneGrid
          scenes={scenes.map(({ text, mode }) => ({ ...getSceneLook(mode), key: mode, name: text }))}
          running={belt.isOn() ? running : undefined}
          onPress={press}
          getEdit={getEdit}
        />
      </View>
    </Group>
  )
})

export interface BeltParams {
  thing: Thing
}
export interface ClassicParams extends BeltParams {
  title: string
  /** The scene's mode, counted from the first scene. */
  index: number
}

/** All built-in scenes of an LED strip; a press starts one. */
export const AllScenesScreen = observer(function AllScenesScreen(props: ScreenProps) {
  const belt = useBelt(props)
  useHeader(props.navigation, I18n.t('RGB_SCENARIO'))
  return <Page>{belt && <ClassicScenes belt={belt} scenes={getClassicScenes()} running={belt.mode} />}</Page>
})

const firstScene = beltModes.own + 1

/** The scenes of the older LED strips, and those that users have composed. */
export const BeltSceneSelectScreen = observer(function BeltSceneSelectScreen(props: ScreenProps) {
  const belt = useBelt(props)
  const { navigation } = props
  useHeader(navigation, I18n.t('RGB_SCENARIO'))
  if (!belt) return null
  const { thing } = belt
  const scenes = getRecommendedScenes()
  const getEdit = (mode: number) => {
    const title = scenes.find((scene) => scene.mode === mode)!.text
    return mode === otherMode || mode !== belt.mode
      ? undefined
      : () => navigation.push('ClassicSceneSetting', { thing, title, index: mode - firstScene })
  }
  return (
    <Page>
      <ClassicScenes belt={belt} scenes={scenes} running={Math.min(belt.mode, otherMode)} getEdit={getEdit} />
      {!thing.groupThing && (
        <OwnScenes
          belt={belt}
          onEdit={(sceneIndex) => navigation.push('CustomizeSceneSetting', { thing, sceneIndex })}
        />
      )}
    </Page>
  )
})

/** Sets the speed and brightness of a built-in scene. */
export const ClassicSceneSettingScreen = observer(function ClassicSceneSettingScreen(props: ScreenProps) {
  const belt = useBelt(props)
  const { title, index } = props.route.params as ClassicParams
  useHeader(props.navigation, title)
  const styles = screenStyles.use()
  return (
    <Page>
      {belt && (
        <Group>
          <View style={styles.card}>
            <TempoSliders belt={belt} mode={index + firstScene} hasBright />
          </View>
        </Group>
      )}
    </Page>
  )
})

const screenStyles = createStyles(() => ({
  grid: { paddingVertical: HorizontalSize(28) },
  card: { gap: HorizontalSize(28), padding: HorizontalSize(28) },
}))
