import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { commandThing } from '../../../things/command/commandThing'
import { isAdvertising } from '../../../things/kits/advertising/isAdvertising'
import type { Thing } from '../../../things/model/Thing'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import type { Params } from '../../../things/templates/template'
import { forbidScenes } from '../shared/forbidScenes'
import { findScene, transitions } from '../shared/lightScenes'
import { EditScenePage } from '../shared/sceneEditor/EditScenePage'
import { fromColorList, toColorList } from './hues'
import { getSceneColors, keepSceneColors, OwnColors } from './OwnColors'
import { ZIGBEE_P_7009_LIGHT_PROTOCOL } from './ZIGBEE_P_7009_LIGHT_PROTOCOL'
import type { SavedScene } from './ZigbeePLightChooseSceneScreen'

export interface EditSceneParams {
  thing: Thing
  /** The scene's key. */
  ltype: string
  /** As it is now; the lamp's own without it. */
  sceneData?: Params
  /** False: the scene is for later, and goes to `onPressSave` alone. */
  controlDevice?: boolean
  /** What was chosen before: a power-on setting, a saved scene, or the scene itself. */
  defaultData?: Params
  onPressSave?(saved: SavedScene): void
}

/** The scene that the editor begins with. */
export function getFirstScene({ ltype, sceneData = {}, defaultData = {} }: Omit<EditSceneParams, 'thing'>): Params {
  const { startupDiy, ltype: savedKey, colorList } = defaultData
  if (startupDiy) return startupDiy[ltype] ?? sceneData
  if (savedKey) return defaultData[savedKey] ?? sceneData
  return colorList ? defaultData : sceneData
}

/** The colours that people have given a scene outlast a time in which it stands still in one. */
function withOwnColors(thing: Thing, key: string, scene: Params): Params {
  const own = getSceneColors(thing, key)
  if (own.length === 0) return scene
  const isStill = scene['tf'] === transitions.steady
  return { ...scene, colorList: isStill ? [...(scene['colorList'] ?? []).slice(0, 1), ...own.slice(1)] : own }
}

/** Edits a scene of a Zigbee light: in the lamp, which shows it at once, or for a timer or the return of the power. */
export default observer(function ZigbeePEditSceneScreen(props: ScreenProps<'ZigbeePEditSceneScreen'>) {
  const { navigation, route } = props
  const { ltype, controlDevice = true, onPressSave } = route.params as EditSceneParams
  const thing = useCurrentThing(route.params.thing, navigation)
  const lamp = stateOf(thing, ZIGBEE_P_7009_LIGHT_PROTOCOL)
  const [first] = useState(() => {
    const scene = structuredClone(getFirstScene({ sceneData: lamp?.getStoredScene(ltype), ...route.params }))
    return fromColorList(controlDevice && thing ? withOwnColors(thing, ltype, scene) : scene)
  })
  if (!thing || !lamp) return null

  const save = async (values: Params): Promise<boolean> => {
    const scene = toColorList(values)
    if (!controlDevice) {
      onPressSave?.({ ltype, [ltype]: scene })
      return true
    }
    if (isAdvertising(thing.params['addr'], thing)) {
      forbidScenes()
      return false
    }
    const params = { ...(!lamp.isOn() && lamp.toggle()), ltype, [ltype]: scene }
    const isKept = scene['tf'] === transitions.steady || (await keepSceneColors(thing, ltype, scene['colorList']))
    return isKept && commandThing(thing, params)
  }
  return (
    <EditScenePage
      navigation={navigation}
      values={first}
      factory={findScene(ltype)?.values}
      belowColors={(color, onPress) => <OwnColors {...{ thing, color, onPress }} scene={ltype} />}
      onSave={save}
    />
  )
})
