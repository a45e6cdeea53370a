import type { Routes } from '../../core/module'
import type { ProtocolClass } from '../protocol/stateOf'
import { reuse } from '../templates/creators'
import type { FUNCTION_TYPE } from '../templates/features'
import type { Later } from '../templates/later'
import type {
  DetailTemplate,
  DeviceShape,
  DeviceTemplate,
  ListItemTemplate,
  Picture,
  ProtocolTemplate,
  SceneTemplate,
  ScreenPropsTemplate,
  SettingTemplate,
  TemplateRow,
  TimerTemplate,
} from '../templates/template'

/** Background colours of a device's page while the device is on or off. */
export const defaultPageBg = { onBgColor: '#ffffff', offBgColor: '#2e3033' }

/** The short description from which `deviceType` creates a template. */
export interface DeviceType {
  uiid: number
  /** For developers; never shown. */
  name: string
  /** Route of its page; the family's `module.ts` has the screen. */
  page: keyof Routes
  /** Extra props of its page, if other types use the same page. */
  pageProps?: Partial<ScreenPropsTemplate>
  /** The class of its state object; a `ProtocolTemplate` if there are limits for its values or it is created differently. */
  protocol: ProtocolClass | ProtocolTemplate
  /** Its picture in lists. */
  icon: Picture
  list: ListItemTemplate
  /** By default, one channel and a connection over Wi-Fi. */
  device?: Partial<DeviceShape>
  settings?: Partial<SettingTemplate>
  features?: readonly (keyof typeof FUNCTION_TYPE)[]
  /** Without them the device runs no timers. */
  timers?: TimerTemplate
  /** Without them it is never offered in scenes. As they include editors, load them with `later(() => import(…))`. */
  scenes?: SceneTemplate | Later<SceneTemplate>
  /** Other fields of its template. */
  more?: Partial<Omit<DeviceTemplate, 'detailTemplate'>> & { detailTemplate?: Partial<DetailTemplate> }
  /** The text of the template in logs. */
  printName?: string
}

/**
 * Creates the template of a device type. Besides what `type` names, each type has a page to rename the device, and a short
 * vibration after each command.
 */
export function deviceType(type: DeviceType): TemplateRow {
  const { uiid, page, pageProps, protocol, settings, features = [], scenes, more } = type
  const { printName = `template_uiid_${uiid}` } = type
  const record: DeviceTemplate = {
    name: type.name,
    icon: type.icon,
    vibrate: true,
    device: { size: 1, wave: ['wifi'], ...type.device },
    listItemTemplate: type.list,
    settingTemplate: { modifyScreen: 'ModifyNameScreen', ...settings },
    functionTemplate: Object.fromEntries(features.map((feature) => [feature, true])),
    protocolTemplate: typeof protocol === 'function' ? { creator: reuse(protocol) } : protocol,
    timerTemplate: type.timers,
    ...more,
    detailTemplate: {
      name: page,
      screenProps: { isCameraBindAble: false, pageBg: defaultPageBg, ...pageProps },
      ...more?.detailTemplate,
    },
  }
  const getScenes = typeof scenes === 'function' ? scenes : () => scenes
  if (scenes) Object.defineProperty(record, 'sceneTemplate', { get: getScenes, enumerable: true })
  return { uiid, toString: () => printName, default: record }
}
