import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { hasRoute } from '../../../core/registry'
import { commandThing } from '../../../things/command/commandThing'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import type { Thing } from '../../../things/model/Thing'
import type { Params } from '../../../things/templates/template'
import { type LightScene, lightScenes } from '../shared/lightScenes'
import { SceneChooser } from '../shared/SceneChooser'
import { ZIGBEE_P_7009_LIGHT_PROTOCOL } from './ZIGBEE_P_7009_LIGHT_PROTOCOL'

export interface ChooseSceneParams {
  thing: Thing
  /** The scenes to choose from; all that there are without it. */
  sceneMap?: readonly LightScene[]
  /** A press starts the scene; otherwise "Save" hands it to `onPressSave`. */
  controlDevice?: boolean
  /** The one that is marked. */
  selectItem?: Pick<LightScene, 'key'>
  onPressSave?(chosen: { type: string; [values: string]: any }): void
}

const editor = 'ZigbeePEditSceneScreen'

/** The scenes of a Zigbee light, to start one or to choose it for later. */
export default observer(function ZigbeePLightChooseSceneScreen(props: ScreenProps<'ZigbeePLightChooseSceneScreen'>) {
  const { navigation, route } = props
  const { sceneMap = lightScenes, controlDevice, selectItem, onPressSave } = route.params as ChooseSceneParams
  const thing = useCurrentThing(route.params.thing, navigation)
  const lamp = stateOf(thing, ZIGBEE_P_7009_LIGHT_PROTOCOL)
  if (!thing || !lamp) return null

  const getValues = (key: string): Params => ({ [key]: lamp.getScene(key) })
  return (
    <SceneChooser
      {...{ navigation, lamp }}
      scenes={sceneMap}
      chosen={selectItem?.key}
      onStart={
        controlDevice ? (key) => commandThing(thing, { switch: 'on', ltype: key, ...getValues(key) }) : undefined
      }
      onSave={(key) => onPressSave?.({ type: key, ltype: key, ...getValues(key) })}
      getEdit={({ key, isEditable }) =>
        isEditable && hasRoute(editor) ? () => navigation.push(editor, { thing, ltype: key }) : undefined
      }
    />
  )
})
