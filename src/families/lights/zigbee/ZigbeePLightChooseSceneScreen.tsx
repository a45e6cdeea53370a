import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import type { Thing } from '../../../things/model/Thing'
import type { Params } from '../../../things/templates/template'
import { type LightScene, lightScenes } from '../shared/lightScenes'
import { playStoredScene } from '../shared/playScene'
import { SceneChooser } from '../shared/SceneChooser'
import { fromColorList } from './hues'
import { ZIGBEE_P_7009_LIGHT_PROTOCOL } from './ZIGBEE_P_7009_LIGHT_PROTOCOL'

/** A scene's key, and under it the scene. */
export interface SavedScene {
  ltype: string
  [scene: string]: any
}
export interface ChooseSceneParams {
  thing: Thing
  /** The scenes to choose from; all by default. */
  sceneMap?: readonly LightScene[]
  /** A press starts the scene; otherwise "Save" hands it to `onPressSave`. */
  controlDevice?: boolean
  /** The chosen scene. */
  selectItem?: Pick<LightScene, 'key'>
  /** Scenes that were changed for this choice before, by their keys. */
  defaultData?: Params
  onPressSave?(chosen: SavedScene & { type: string }): void
}

/** The scenes of a Zigbee light: to start one, or to choose one for an action. */
export default observer(function ZigbeePLightChooseSceneScreen(props: ScreenProps<'ZigbeePLightChooseSceneScreen'>) {
  const { navigation, route } = props
  const {
    sceneMap = lightScenes,
    controlDevice,
    selectItem,
    defaultData,
    onPressSave,
  } = route.params as ChooseSceneParams
  const thing = useCurrentThing(route.params.thing, navigation)
  const lamp = stateOf(thing, ZIGBEE_P_7009_LIGHT_PROTOCOL)
  // scenes for an action are changed for that action only; the lamp's own stay
  const [edited, setEdited] = useState<Params>({})
  if (!thing || !lamp) return null

  /** A borrower can't change what is stored in the lamp. */
  const mayEdit = !controlDevice || !thing.sharedBy
  const getStored = (key: string): Params => edited[key] ?? defaultData?.[key] ?? lamp.getStoredScene(key)
  const start = (key: string) =>
    playStoredScene(thing, [key], () => ({ switch: 'on', ltype: key, [key]: getStored(key) }))
  const editScene = (ltype: string, choose: (key: string) => void) =>
    navigation.push('ZigbeePEditSceneScreen', {
      thing,
      ltype,
      sceneData: getStored(ltype),
      controlDevice: Boolean(controlDevice),
      onPressSave(saved: SavedScene) {
        setEdited((before) => ({ ...before, [ltype]: saved[ltype] }))
        choose(ltype)
      },
    })
  return (
    <SceneChooser
      navigation={navigation}
      lamp={{ isOn: () => lamp.isOn(), ltype: lamp.ltype, getScene: (key) => fromColorList(getStored(key)) }}
      scenes={sceneMap}
      chosen={selectItem?.key}
      isEdited={Object.keys(edited).length > 0}
      onStart={controlDevice ? start : undefined}
      onSave={(key) => onPressSave?.({ type: key, ltype: key, [key]: getStored(key) })}
      getEdit={({ key, isEditable }, choose) => (isEditable && mayEdit ? () => editScene(key, choose) : undefined)}
    />
  )
})
