import { ConnectionMonitor } from '../connectivity/socket/ConnectionMonitor'
import { DataStore } from '../core/session/DataStore'
import type { SignOutStep } from '../core/slots'
import { addOpener } from '../things/cards/openThing'
import { fireWareEntityStore } from '../things/firmware/fireWareEntityStore'
import { helperWorld } from '../things/model/DeviceHelper'
import { storeWorld } from '../things/model/storeWorld'
import { thingWorld } from '../things/model/thingWorld'
import { openPlugin } from '../things/plugins/openPlugin'
import { DynamicNavigateManager } from '../things/plugins/pluginBridge'
import { downloadDynamicUIIDList, isServedByPlugin } from '../things/plugins/pluginTypes'
import { template_dynamic_device } from '../things/plugins/template_dynamic_device'
import { connectWorld } from '../things/protocol/world'
import { DeviceTemplateRegistry } from '../things/templates/DeviceTemplateRegistry'

/** Device types that arrive from the cloud, and the firmware of all. */
export function connectPlugins(): void {
  DeviceTemplateRegistry.pluginTemplate = template_dynamic_device.default
  thingWorld.isServedByPlugin = isServedByPlugin
  storeWorld.downloadDynamicUIIDList = downloadDynamicUIIDList
  addOpener(openPlugin)
  ConnectionMonitor.tellPlugins = (appOnline) =>
    DynamicNavigateManager.getInstance().dispatchToBundle('QXSDK_NET_WORK_STATE_CHANGE_NOTIFY', {
      type: 'network',
      payload: { appOnline },
    })

  Object.assign(DataStore, { fireWareEntityStore })
  storeWorld.updateDeviceFireware = (deviceid, version, model) => fireWareEntityStore.keep(deviceid, version, model)
  storeWorld.refreshUpgradeInfo = () => void fireWareEntityStore.refreshUpgradeInfo()
  helperWorld.isUpdating = (deviceid) => Boolean(fireWareEntityStore.getFirmEntity(deviceid)?.otaIngInfo)
  connectWorld({ findFirmware: (deviceid) => fireWareEntityStore.getFirmEntity(deviceid) })
}

const forget = () => fireWareEntityStore.clear()
export const firmwareSignOut: SignOutStep = { name: 'firmware', logout: forget, clear: forget }

declare module '../core/module' {
  interface Stores {
    fireWareEntityStore: typeof fireWareEntityStore
  }
}
