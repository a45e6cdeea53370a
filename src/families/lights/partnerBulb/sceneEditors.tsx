import { observer } from 'mobx-react-lite'
import type { ScreenNavigation, ScreenProps } from '../../../core/module'
import type { Thing } from '../../../things/model/Thing'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import type { Params } from '../../../things/templates/template'
import { EditScenePage } from '../shared/sceneEditor/EditScenePage'
import { LAN_FIVE_COLOR_BULB_PROTOCOL } from './LAN_FIVE_COLOR_BULB_PROTOCOL'
import { findPartnerScene } from './presets'
import { playScene } from './sceneSheet'

export interface SceneEditParams {
  thing: Thing
  /** The scene's key. */
  ltype: string
}
interface EditorProps {
  navigation: ScreenNavigation
  values: Params
  factory: Params | undefined
  onSave(values: Params): Promise<boolean>
}

/** Colours, and how the bulb goes from one to the next; it can have its factory's back. */
export const ColorCardSceneEditComponent = (props: EditorProps) => <EditScenePage {...props} mayReset />
/** The same for a scene in white. */
export const SceneTransitionEditComponent = (props: EditorProps) => <EditScenePage {...props} hasColors={false} />

export default observer(function PartnerSceneEditScreen({ navigation, route }: ScreenProps<'PartnerSceneEditScreen'>) {
  const { ltype } = route.params as SceneEditParams
  const thing = useCurrentThing(route.params.thing, navigation)
  const bulb = stateOf(thing, LAN_FIVE_COLOR_BULB_PROTOCOL)
  const scene = findPartnerScene(ltype)
  if (!thing || !bulb || !scene) return null
  const Editor = scene.isEditable ? ColorCardSceneEditComponent : SceneTransitionEditComponent
  return (
    <Editor
      navigation={navigation}
      values={bulb.getScene(ltype)}
      factory={scene.values}
      onSave={(values) => playScene(thing, bulb, ltype, values)}
    />
  )
})
