/*
 * Lets a user look through, try and edit the lights that a device keeps. The list screen gets the
 * lights of one channel from a `LightSceneListStore` and hands a pressed one to
 * `onPressSceneItem`, together with the store's save function. By default this opens the editor,
 * which turns the light into scene actions, lets the pickers change them in place and, on saving,
 * passes the new light back through that function. Devices with several channels can start at a
 * screen that chooses one, which then travels along as `originFlag`.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { View } from 'react-native'
import { getThemeColor, useQXColorScheme } from '../../../core/look/ColorSchemeUtil'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenNavigation, ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { Play } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { toast } from '../../../ui/toasts/ToastUtil'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { commandThing } from '../../command/commandThing'
import { DeviceHelper } from '../../model/DeviceHelper'
import type { Thing } from '../../model/Thing'
import { useCurrentThing } from '../../model/useCurrentThing'
import type { SceneOperation } from '../../scenes/sceneContract'
import type { Params } from '../../templates/template'
import { LightSceneListStore } from './LightSceneListStore'
import { createLightOperations, describeLight, writeLight } from './operations'
import { slots, type StoredLight } from './slots'

/** Saves a light. Gets the whole list, and the light that is new in it. */
type HandleSceneConfig = (params: Params, own: StoredLight) => Promise<boolean>
/** What a press on a light in the list does. `originFlag` is the channel to which the light belongs. */
export type OnPressSceneItem = (
  sceneData: StoredLight,
  navigation: ScreenNavigation,
  handleSceneConfig: HandleSceneConfig,
  originFlag: number,
) => void

/**
 * Declaration merging adds these screens to the app's routes, so that `ScreenProps` can type their
 * params by screen name.
 */
declare module '../../../core/module' {
  interface Routes {
    PickLightSceneScreen: {
      thing: Thing
      lightScenes?: readonly StoredLight[]
      onPressSceneItem?: OnPressSceneItem
      /** The channel to which the lights belong. */
      originFlag?: number
      /** Adds a button to each light that tries it. */
      needExcuteScene?: boolean
    }
    LightSceneDeviceInfoPickerScreen: {
      device: Thing
      sceneData: StoredLight
      handleSceneConfig: HandleSceneConfig
      originFlag?: number
    }
    SelectOutletStudyScreen: { thing: Thing; nextScreen: string; needExcuteScene?: boolean }
  }
}

/** For the list of stored lights: creates the function that opens the editor of a pressed one. */
export const openLight =
  (device: Thing): OnPressSceneItem =>
  (sceneData, navigation, handleSceneConfig, originFlag) =>
    navigation.push('LightSceneDeviceInfoPickerScreen', { device, sceneData, handleSceneConfig, originFlag })

/**
 * Sends the stored params as a plain command. The path is undefined if the protocol has no
 * `getDimmableApi`.
 */
const showLightOnLamp = (thing: Thing, light: Params) =>
  commandThing(thing, light, { path: thing.protocol.getDimmableApi?.() })

/** The button that shows a stored light on the lamp. */
function PlayKey({ thing, light: { index, ...params } }: { thing: Thing; light: StoredLight }) {
  // A device type can bring its own way to try a light; without one, the plain command is used.
  // `index` is split off in the parameters, so it isn't sent to the lamp as if it were a setting.
  const { play = showLightOnLamp } = thing.template.lightSceneTemplate ?? {}
  const { highLightTextColor } = getThemeColor(useQXColorScheme())
  return (
    <QXTouchableOpacity
      accessibilityLabel={I18n.t('STORED_LIGHT_PLAY', { number: index })}
      hitSlop={14}
      onPress={() => void play(thing, params)}
    >
      <Play size={HorizontalSize(40)} color={highLightTextColor} />
    </QXTouchableOpacity>
  )
}

/** Lists the lights that a device keeps for its remotes and switches, each with its number. */
export const PickLightSceneScreen = observer(function PickLightScene(props: ScreenProps<'PickLightSceneScreen'>) {
  const { navigation, route } = props
  const { lightScenes, originFlag = 0, needExcuteScene } = route.params
  const thing = useCurrentThing(route.params.thing, navigation)
  // Read after `thing`, because the default editor needs the current device and not the one from
  // the route.
  const { onPressSceneItem = openLight(thing) } = route.params
  // The initialiser runs once, so the store and what it holds survive each new render. Later
  // changes of the route params don't reach it.
  const [store] = useState(() => new LightSceneListStore(thing, originFlag, lightScenes))
  useHeader(navigation, I18n.t('STORED_LIGHTS'))
  return (
    <Page>
      <Group note={I18n.t('STORED_LIGHTS_NOTE')}>
        {slots.map((index) => {
          // Each number gets a row, stored or not. If 3 isn't stored, the row shows the empty text
          // without a play button, and a press passes `{ index: 3 }`, which tells the editor what
          // number to fill.
          const light = store.lightScenes.find((one) => one.index === index)
          return (
            <Row
              key={index}
              name={I18n.t('STORED_LIGHT', { number: index })}
              description={light ? describeLight(thing, light) : I18n.t('STORED_LIGHT_EMPTY')}
              aside={needExcuteScene && light && <PlayKey {...{ thing, light }} />}
              onPress={() => onPressSceneItem(light ?? { index }, navigation, store.saveLightScenes, originFlag)}
            />
          )
        })}
      </Group>
    </Page>
  )
})

/** Edits a stored light with the pickers of the device's scene actions. */
export const LightSceneDeviceInfoPickerScreen = observer(function LightSceneDeviceInfoPicker(
  props: ScreenProps<'LightSceneDeviceInfoPickerScreen'>,
) {
  const { navigation, route } = props
  const { sceneData, handleSceneConfig, originFlag = 0 } = route.params
  const device = useCurrentThing(route.params.device, navigation)
  // the type's actions are loaded when they are first read
  return device.sceneTemplate ? (
    <LightEditor {...{ navigation, device, sceneData, handleSceneConfig, originFlag }} />
  ) : null
})

interface EditorProps {
  navigation: ScreenNavigation
  device: Thing
  sceneData: StoredLight
  handleSceneConfig: HandleSceneConfig
  originFlag: number
}
/**
 * A component of its own, because its state is built from the device's actions on the first
 * render. The screen above mounts it only when `sceneTemplate` is there.
 */
function LightEditor({ navigation, device, sceneData, handleSceneConfig, originFlag }: EditorProps) {
  // Made once and kept, since the edits live in these objects. Creating them again on a render
  // would throw the edits away.
  const [operations] = useState(() => createLightOperations(device, sceneData))
  const describe = () => JSON.stringify(writeLight(operations)) // pickers change the actions in place
  // The light as text before any edit. It must be taken here, on the first render, as the same
  // objects change later.
  const [before] = useState(describe)
  // Counts the changes. With several actions it is part of each picker's key, so a change mounts
  // all of them anew with their current values. A single picker keeps its key, and with it its own
  // state.
  const [drawing, setDrawing] = useState(0)
  const { index, ...stored } = sceneData
  const change = (own: SceneOperation, key: string, value: unknown, disable?: boolean) => {
    // The action that was changed is left out: its picker has already dealt with the change, and
    // only the others have to react.
    const others = operations.filter((one) => one !== own)
    for (const one of others) one.onChangeOperation(key, value, disable, operations, 'funcsForSceneTask')
    // React doesn't notice changes inside the actions. The new count makes it render, which also
    // compares the light with `before` again.
    setDrawing(drawing + 1)
  }
  const save = async () => {
    const light = writeLight(operations)
    // `every` is true for an empty list, so the check for keys is what stops a light without
    // content. Disabled actions needn't be valid, as `writeLight` leaves them out too.
    if (Object.keys(light).length && operations.every((one) => one.disable || !one.verify().error))
      return handleSceneConfig(device.protocol.getLightScenes!(index, light, originFlag), { ...light, index })
    toast('STORED_LIGHT_NOTHING')
    return false
  }
  // For an empty number, `sceneData` is just `{ index: 3 }`, so `stored` has no keys and `canSave`
  // is true before anything is changed.
  const draft = { isChanged: describe() !== before, canSave: !Object.keys(stored).length, save }
  return (
    <Page navigation={navigation} title={I18n.t('STORED_LIGHT', { number: index })} draft={draft}>
      <View style={{ marginHorizontal: -HorizontalSize(28) }}>
        {operations.map((one) => (
          <View key={operations.length > 1 ? `${one.key} ${drawing}` : one.key}>
            {one.renderTaskPicker((key, value, disable) => change(one, key, value, disable), device, navigation)}
          </View>
        ))}
      </View>
    </Page>
  )
}

/** Chooses a channel of a switch, as each has stored lights of its own. */
export const SelectOutletStudyScreen = observer(function SelectOutletStudy(
  props: ScreenProps<'SelectOutletStudyScreen'>,
) {
  const { navigation, route } = props
  const { nextScreen, needExcuteScene } = route.params
  const thing = useCurrentThing(route.params.thing, navigation)
  useHeader(navigation, I18n.t('STORED_LIGHTS'))
  // The outlet's number becomes the `originFlag` of the next screen, so its lights are those of
  // this channel.
  const open = (originFlag: number) => navigation.push(nextScreen, { thing, originFlag, needExcuteScene })
  return (
    <Page>
      <Group>
        {DeviceHelper.getOutlets(thing).map((outlet) => (
          <Row key={outlet} name={DeviceHelper.getDeviceChannelName(thing, outlet)} onPress={() => open(outlet)} />
        ))}
      </Group>
    </Page>
  )
})
