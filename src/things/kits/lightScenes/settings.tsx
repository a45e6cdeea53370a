/*
 * Adds the row for stored lights to the device settings and works out where a press leads. The
 * device's template names the screen, and `getRoute` adds the params that this screen needs.
 */
import { DeviceFunctionCreator } from '../../templates/DeviceFunctionCreator'
import type { Thing } from '../../model/Thing'
import { Row } from '../../../ui/page/Row'
import type { SettingItem } from '../../settings/SettingItem'

const chooser = 'SelectOutletStudyScreen'
const list = 'PickLightSceneScreen'

/** The page that the setting opens: the list of lights, or first the choice of a channel if there are several. */
function getRoute(thing: Thing): [route: string, params: object] {
  const { settingTemplate, device } = thing.template
  const { lightSceneScreen = list } = settingTemplate
  // With one channel there is nothing to choose, so the chooser is skipped and the list opens for
  // channel 0.
  const isOne = lightSceneScreen === chooser && device.size === 1
  // Either false or an object; spreading false adds no param.
  const play = DeviceFunctionCreator.isSupportLightSceneExcute(thing) && { needExcuteScene: true }
  if (isOne) return [list, { thing, originFlag: 0, ...play }]
  return [lightSceneScreen, { thing, ...(lightSceneScreen === chooser && { nextScreen: list }), ...play }]
}

export default [
  {
    section: 'device',
    label: 'STORED_LIGHTS',
    route: list,
    when: (thing) => Boolean(thing.template.settingTemplate.lightSceneScreen) && !thing.groupThing,
    Row: ({ name, thing, navigation }) => <Row name={name} onPress={() => navigation.push(...getRoute(thing))} />,
  },
] satisfies SettingItem[]
