import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { paramsOf } from '../../../things/changes/ofThing'
import type { Stored } from '../../../things/changes/stored'
import type { Thing } from '../../../things/model/Thing'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import type { Params } from '../../../things/templates/template'
import { findScene, type LightScene, lightScenes } from '../shared/lightScenes'
import type { LightOperation } from '../shared/lightActions'
import { playStoredScene, saveScene } from '../shared/playScene'
import { SceneChooser } from '../shared/SceneChooser'
import { EditScenePage } from '../shared/sceneEditor/EditScenePage'
import { Kesta_2_LIGHT_PROTOCOL } from './KESTA_PROTOCOL'

export interface ChooseParams {
  thing: Thing
  /** The scenes to choose from; by default all. */
  sceneMap?: readonly LightScene[]
}
export interface EditParams {
  thing: Thing
  /** The scene's key. */
  ltype: string
}
export interface TimerChooseParams {
  thing: Thing
  /** The action that the scene is for. */
  operation: LightOperation
  getSceneList(): readonly LightScene[]
  saveCallback(scene: LightScene): void
}

/** One of the dimmer's scenes, to be changed in a draft. */
const sceneOf = (thing: Thing, key: string): Stored<Params> =>
  paramsOf<Params>(
    thing,
    [key],
    (now) => stateOf(now, Kesta_2_LIGHT_PROTOCOL)?.getScene(key) ?? {},
    (values) => ({ ltype: key, [key]: values }),
    { send: saveScene },
  )

/** The scenes of a dimmer: a press starts one. A borrower can't change what is stored in the dimmer. */
export const KestaChooseSceneScreen = observer(function KestaChooseScene(props: ScreenProps<'KestaChooseSceneScreen'>) {
  const { navigation, route } = props
  const { sceneMap = lightScenes } = route.params as ChooseParams
  const thing = useCurrentThing(route.params.thing, navigation)
  const lamp = stateOf(thing, Kesta_2_LIGHT_PROTOCOL)
  if (!thing || !lamp) return null
  return (
    <SceneChooser
      {...{ navigation, lamp }}
      scenes={sceneMap}
      onStart={(key) => playStoredScene(thing, [key], () => ({ ltype: key, [key]: lamp.getScene(key) }))}
      getEdit={({ key, isEditable }) =>
        isEditable && !thing.sharedBy ? () => navigation.push('KestaEditSceneScreen', { thing, ltype: key }) : undefined
      }
    />
  )
})

/** Edits one of the dimmer's scenes in colour. */
export const KestaEditSceneScreen = observer(function KestaEditScene(props: ScreenProps<'KestaEditSceneScreen'>) {
  const { navigation, route } = props
  const { ltype } = route.params as EditParams
  const thing = useCurrentThing(route.params.thing, navigation)
  if (!stateOf(thing, Kesta_2_LIGHT_PROTOCOL)) return null
  return <EditScenePage navigation={navigation} scene={sceneOf(thing, ltype)} factory={findScene(ltype)?.values} />
})

/** Chooses a scene for a timer; the lamp stays as it is. */
export const KestaTimerChooseSceneScreen = observer(function KestaTimerChooseScene(
  props: ScreenProps<'KestaTimerChooseSceneScreen'>,
) {
  const { navigation, route } = props
  const { operation, getSceneList, saveCallback } = route.params as TimerChooseParams
  const lamp = stateOf(useCurrentThing(route.params.thing, navigation), Kesta_2_LIGHT_PROTOCOL)
  if (!lamp) return null
  const scenes = getSceneList()
  return (
    <SceneChooser
      {...{ navigation, lamp, scenes }}
      chosen={scenes.find(({ title }) => I18n.t(title) === operation.sceneLeft)?.key}
      onSave={(key) => saveCallback(scenes.find((scene) => scene.key === key)!)}
    />
  )
})
