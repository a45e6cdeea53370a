import { I18n, type TextKey } from '../../core/texts/I18n'
import { DeviceHelper } from '../model/DeviceHelper'
import type { Thing } from '../model/Thing'
import { ThingsStore } from '../model/ThingsStore'

declare module '../templates/template' {
  interface ScreenPropsTemplate {
    /** Which offline hints to show for devices that are connected through a partner's cloud. */
    maskWave?: 'smartthings' | 'yeelight'
  }
}

export const DeviceNetworkType = { WIFI: 'wifi', ZIGBEE: 'zigbee', BLUETOOTH: 'bluetooth', GSM: 'gsm' } as const

/** The kind of connection of a hub that runs Home Assistant. */
const homeServer = 'main-home-assistant'

const defaultHints: TextKey[] = ['DEVICE_MASK_SCREEN_DESC_1', 'DEVICE_MASK_SCREEN_DESC_2']
const withDefaultHints = ['zigbee', 'bluttooth', 'remote', 'ammeter-sub-device', 'rtp', 'ethernet']

/** What the user should check when a device is offline, by its kind of connection. */
const getHints = (): Record<string, string[]> => {
  const t = (key: TextKey): string => I18n.t(key)
  const lines = defaultHints.map(t)
  return {
    ...Object.fromEntries(withDefaultHints.map((kind) => [kind, lines])),
    wifi: [...lines, t('DEVICE_MASK_ADD_AGAIN')],
    gsm: [lines[0]!, t('DEVICE_MASK_SCREEN_DESC_2_GSM'), t('DEVICE_MASK_SCREEN_DESC_3_GSM')],
    [homeServer]: [t('CHECK_HA_ADDON_STATUS'), t('CHECK_HA_STATUS')],
    'home-assistant': [...lines, t('HA_ADDON_SYNCED'), t('CHECK_HA_ADDON_STATUS'), t('CHECK_HA_STATUS')],
    yeelight: [...lines, t('DEVICE_MASK_SCREEN_DESC_3'), t('DEVICE_MASK_SCREEN_DESC_YEELIGHT')],
    smartthings: [...lines, t('SMARTTHINGS_OFFLINE_LINK')],
    keyboard: [t('KEYBOARDOFFLINETIPS')],
  }
}

const hubHints: TextKey[] = ['DORRIK_GATEWAY_IS_POWER_ON', 'DORRIK_IS_CONNECT_TO_THE_INTERNET']
const subDeviceHints: TextKey[] = ['DEVICE_IS_POWER_ON', 'DEVICE_RECEIVES_STABLE_SIGNAL']
/** What to check when a device behind one of our own hubs is offline; nothing for other devices. */
export function getCustomMaskDescs(thing: Thing): string[] {
  const parent = ThingsStore.findDeviceEntityById(thing.params['parentid'])
  return parent?.template?.settingTemplate.isDorrik ? [...subDeviceHints, ...hubHints].map((key) => I18n.t(key)) : []
}

/** The hints for an offline device: those of its offline hub, else of its type, else of its kind of connection. */
export function getMaskDescs(thing: Thing): string[] {
  const hub = DeviceHelper._getParentDevice(thing)
  if (hub?.template.device.wave.includes(homeServer)) return getHints()['home-assistant']!
  if (hub && !DeviceHelper.isOnline(hub)) return hubHints.map((key) => I18n.t(key))
  const { device, detailTemplate } = thing.template
  const { screenProps } = detailTemplate
  const own = screenProps.getCustomMaskDescs?.(thing)
  if (own?.length) return own
  // the cloud reaches the hub, so its router works
  if (hub?.online && device.wave.includes(DeviceNetworkType.ZIGBEE)) return subDeviceHints.map((key) => I18n.t(key))
  const hints = getHints()
  const kinds = screenProps.maskWave
    ? [screenProps.maskWave]
    : device.wave.length
      ? device.wave
      : [DeviceNetworkType.WIFI]
  return kinds.map((kind) => hints[kind]).find(Boolean) ?? []
}
