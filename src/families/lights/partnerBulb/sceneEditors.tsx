/*
 * Edits the values that the bulb keeps for one scene. The screen gets a thing and a scene's key,
 * looks up the preset, and gives the editor a draft of the bulb's present values, which are the
 * preset's merged with those in its parameters. `saveScene` sends the draft, as `ltype` plus the
 * values under the scene's key.
 */
import { observer } from 'mobx-react-lite'
import type { ComponentProps } from 'react'
import type { ScreenProps } from '../../../core/module'
import { paramsOf } from '../../../things/changes/ofThing'
import type { Stored } from '../../../things/changes/stored'
import type { Thing } from '../../../things/model/Thing'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import type { Params } from '../../../things/templates/template'
import { saveScene } from '../shared/playScene'
import { EditScenePage } from '../shared/sceneEditor/EditScenePage'
import { LAN_FIVE_COLOR_BULB_PROTOCOL } from './LAN_FIVE_COLOR_BULB_PROTOCOL'
import { findPartnerScene } from './presets'

export interface SceneEditParams {
  /**
   * The thing as it was when the screen was opened; the screen itself works with the current one.
   */
  thing: Thing
  /** The scene's key. */
  ltype: string
}
type EditorProps = Pick<ComponentProps<typeof EditScenePage>, 'navigation' | 'scene' | 'factory'>

/** Edits a scene in colour: colours and transition. It can be reset to the factory's values. */
export const ColorCardSceneEditComponent = (props: EditorProps) => <EditScenePage {...props} mayReset />
/** Edits a scene in white. */
export const SceneTransitionEditComponent = (props: EditorProps) => <EditScenePage {...props} hasColors={false} />

/** One of the bulb's scenes, to be changed in a draft. */
const sceneOf = (thing: Thing, key: string): Stored<Params> =>
  paramsOf<Params>(
    thing,
    [key],
    (now) => stateOf(now, LAN_FIVE_COLOR_BULB_PROTOCOL)?.getScene(key) ?? {},
    (values) => ({ ltype: key, [key]: values }),
    { send: saveScene },
  )

export default observer(function PartnerSceneEditScreen({ navigation, route }: ScreenProps<'PartnerSceneEditScreen'>) {
  const { ltype } = route.params as SceneEditParams
  const thing = useCurrentThing(route.params.thing, navigation)
  const scene = findPartnerScene(ltype)
  // Draws nothing for a key without a preset, or if the thing's state isn't that of this kind of
  // bulb.
  if (!scene || !stateOf(thing, LAN_FIVE_COLOR_BULB_PROTOCOL)) return null
  // `isEditable` marks the scenes whose colours can be changed; the others get the editor without
  // colours.
  const Editor = scene.isEditable ? ColorCardSceneEditComponent : SceneTransitionEditComponent
  return <Editor navigation={navigation} scene={sceneOf(thing, ltype)} factory={scene.values} />
})
