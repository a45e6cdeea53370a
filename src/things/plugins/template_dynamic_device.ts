import type { Thing } from '../model/Thing'
import { fresh } from '../templates/creators'
import {
  CurtainPicture,
  FanLightPicture,
  iconTypes,
  RelayPicture,
  SwitchPicture,
  ValvePicture,
} from '../templates/pictures'
import type { DeviceTemplate, Params, Picture } from '../templates/template'
import { DynamicDeviceListTemplate, standaloneRowListItemComponent } from './DynamicDeviceItems'
import { DynamicDeviceProtocol } from './DynamicDeviceProtocol'
import { DynamicTimerData } from './DynamicTimerData'
import { DynamicFunctionTemplates } from './functions/DynamicFunctionTemplates'
import { getPluginScenes } from './pluginScenes'
import { getPluginModel, isHostDynamicDevice } from './pluginTypes'

const createState = fresh(DynamicDeviceProtocol)
const findModel = (uiid: number) => getPluginModel(uiid) ?? DynamicFunctionTemplates[`uiid${uiid}`]

/** Gives a thing the template, functions and timers of its type. */
function setTypeOf(thing: Thing): void {
  thing.template = getPluginTemplate(thing.uiid)
  thing.dynamicDeviceJSON = findModel(thing.uiid)
  if (isHostDynamicDevice(thing.uiid)) return
  const { params, rawTags } = thing
  thing.dynamicTimerData = new DynamicTimerData(thing, params['timers'] ?? [], rawTags['disable_timers'] ?? [])
}

/** The template of all device types that plug-ins serve. Their differences are in their function models. */
export const template_dynamic_device: { default: DeviceTemplate; toString(): string } = {
  toString: () => 'template_dynamic_device',
  default: {
    name: '动态加载设备',
    device: { size: 1, wave: [] },
    icon: CurtainPicture,
    vibrate: true,
    listItemTemplate: DynamicDeviceListTemplate(),
    standaloneRowListItemComponent: standaloneRowListItemComponent(),
    detailTemplate: { name: '', screenProps: { isCameraBindAble: false } },
    settingTemplate: { modifyScreen: 'ModifyNameScreen' },
    timerTemplate: { outletAble: false },
    functionTemplate: {},
    protocolTemplate: {
      creator(params: Params, thing: Thing) {
        setTypeOf(thing)
        // the device may have been of an unknown type until its plug-in was known
        if (!(thing.protocol instanceof DynamicDeviceProtocol)) return createState(params, thing)
        thing.protocol.adopt(params, thing)
        return thing.protocol
      },
    },
    sceneTemplate: {},
  },
}

/** Pictures of the types whose models the app has itself. Others name a category in their model. */
const icons: Record<string, Picture> = {
  220: FanLightPicture,
  225: RelayPicture,
  226: SwitchPicture,
  7017: ValvePicture,
}
const templates = new Map<number, DeviceTemplate>()

/** The template of one type: the shared one with the picture, connections and scenes of its model. */
export function getPluginTemplate(uiid: number): DeviceTemplate {
  const known = templates.get(uiid)
  if (known) return known
  const shared = template_dynamic_device.default
  const getModel = () => findModel(uiid) ?? {}
  const template: DeviceTemplate = {
    ...shared,
    // the cloud may send another model
    get device() {
      const wave = (getModel().communicatePriority ?? []) as typeof shared.device.wave
      return { ...shared.device, wave, mdnsSupport: wave.includes('mdns') }
    },
    get icon() {
      return icons[uiid] ?? iconTypes[getModel().thingCategory ?? ''] ?? shared.icon
    },
    get sceneTemplate() {
      return getPluginScenes(uiid, getModel())
    },
  }
  templates.set(uiid, template)
  return template
}
