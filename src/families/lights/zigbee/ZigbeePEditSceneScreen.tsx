import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { paramsOf } from '../../../things/changes/ofThing'
import type { Stored } from '../../../things/changes/stored'
import type { Thing } from '../../../things/model/Thing'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import type { Params } from '../../../things/templates/template'
import { findScene, transitions } from '../shared/lightScenes'
import { saveScene } from '../shared/playScene'
import { EditScenePage } from '../shared/sceneEditor/EditScenePage'
import { fromColorList, toColorList } from './hues'
import { colorsOf, getSceneColors, keepSceneColors, OwnColors } from './OwnColors'
import { ZIGBEE_P_7009_LIGHT_PROTOCOL } from './ZIGBEE_P_7009_LIGHT_PROTOCOL'
import type { SavedScene } from './ZigbeePLightChooseSceneScreen'

export interface EditSceneParams {
  thing: Thing
  /** The scene's key. */
  ltype: string
  /** The scene's present values; the lamp's own by default. */
  sceneData?: Params
  /** False for a timer or a power-on state: the scene is only handed to `onPressSave`. */
  controlDevice?: boolean
  /** The former choice: a power-on setting, a stored scene, or the scene itself. */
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

/** Adds the colours that only the scene's tag holds: of a steady scene the lamp stores a single one. */
function withOwnColors(thing: Thing, key: string, scene: Params): Params {
  const own = thing.groupThing ? [] : getSceneColors(thing, key)
  const [first = own[0], ...others] = scene['colorList'] ?? []
  const isStill = scene['tf'] === transitions.steady
  return isStill || !others.length ? { ...scene, colorList: [...(first ? [first] : []), ...own.slice(1)] } : scene
}

/** A scene as the lamp and its tag store it together. */
function sceneOf(thing: Thing, key: string): Stored<Params> {
  const readScene = (now: Thing) => stateOf(now, ZIGBEE_P_7009_LIGHT_PROTOCOL)?.getStoredScene(key) ?? {}
  const toLampFormat = (values: Params): Params => {
    const { colorList = [], ...scene } = toColorList(values, readScene(thing)['colorList'])
    return { ...scene, colorList: scene['tf'] === transitions.steady ? colorList.slice(0, 1) : colorList }
  }
  const inLamp = paramsOf<Params>(
    thing,
    [key],
    (now) => fromColorList(withOwnColors(now, key, readScene(now))),
    (values) => ({ ltype: key, [key]: toLampFormat(values) }),
    { send: saveScene },
  )
  return {
    ...inLamp,
    refresh: thing.groupThing ? undefined : colorsOf(thing, key).refresh,
    async change(edit) {
      let next: Params = {}
      if (!(await inLamp.change((fresh) => (next = edit(fresh))))) return false
      if (!thing.groupThing) await keepSceneColors(thing, key, toColorList(next)['colorList'] ?? [])
      return true
    },
  }
}

/** A scene for a timer or a power-on state: nothing is sent, it is handed to the page before. */
function sceneForLater(first: Params, save: (scene: Params) => void): Stored<Params> {
  let scene = fromColorList(first)
  return {
    getKnown: () => scene,
    async change(edit) {
      scene = edit(scene)
      save(toColorList(scene, first['colorList']))
      return true
    },
  }
}

/**
 * Edits a scene of a Zigbee light: the lamp's own, which is played when it is saved, or one for a timer or a power-on
 * state.
 */
export default observer(function ZigbeePEditSceneScreen(props: ScreenProps<'ZigbeePEditSceneScreen'>) {
  const { navigation, route } = props
  const { ltype, controlDevice = true, onPressSave } = route.params as EditSceneParams
  const thing = useCurrentThing(route.params.thing, navigation)
  const lamp = stateOf(thing, ZIGBEE_P_7009_LIGHT_PROTOCOL)
  if (!lamp) return null
  const openScene = () =>
    controlDevice
      ? sceneOf(thing, ltype)
      : sceneForLater(
          structuredClone(getFirstScene({ sceneData: lamp.getStoredScene(ltype), ...route.params })),
          (scene) => onPressSave?.({ ltype, [ltype]: scene }),
        )
  return (
    <EditScenePage
      navigation={navigation}
      scene={openScene()}
      factory={findScene(ltype)?.values}
      belowColors={(color, onPress) => <OwnColors {...{ thing, color, onPress }} scene={ltype} />}
    />
  )
})
