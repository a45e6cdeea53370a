/*
 * Fills the slots through which the device model, the stores and the connection monitor reach
 * plug-ins and firmware updates, while the larger code for both is imported later.
 * `connectPlugins` sets the slots. Plug-in code is loaded when a listed thing needs it or is
 * pressed, firmware code when upgrade info is first refreshed. The loaded firmware module sits in
 * an observable box; until it is there, the slots that read it answer with false, undefined or
 * nothing.
 */
import { observable, runInAction, when } from 'mobx'
import { ConnectionMonitor } from '../connectivity/socket/ConnectionMonitor'
import { loadBehind } from '../core/launch/firstPage'
import { DataStore } from '../core/session/DataStore'
import type { SignOutStep } from '../core/slots'
import { addOpener } from '../things/cards/openThing'
import { helperWorld } from '../things/model/DeviceHelper'
import { storeWorld } from '../things/model/storeWorld'
import type { Thing } from '../things/model/Thing'
import { ThingsStore } from '../things/model/ThingsStore'
import { thingWorld } from '../things/model/thingWorld'
import { DynamicNavigateManager } from '../things/plugins/pluginBridge'
import { downloadDynamicUIIDList, isServedByPlugin, opensPlugin } from '../things/plugins/pluginTypes'
import { connectWorld } from '../things/protocol/world'
import { DeviceTemplateRegistry } from '../things/templates/DeviceTemplateRegistry'
import type { Family } from '../things/templates/template'
import { LoadingUtil } from '../ui/toasts/LoadingUtil'

/** The device types that plug-ins serve, registered like a family. The cloud says which types these are. */
export const plugins: Family = {
  name: 'plugins',
  // Puts the plug-in template into the registry's own field and returns an empty list, so this
  // family adds no templates by the usual way.
  templates: async () => {
    const { template_dynamic_device } = await import('../things/plugins/template_dynamic_device')
    DeviceTemplateRegistry.pluginTemplate = template_dynamic_device.default
    return { default: [] }
  },
}

/** Opens the plug-in of a pressed device. Shows a loading mark while the code for plug-ins is still loading. */
function openPluginsOnPress(): void {
  // Lets a press skip the loading mark once the code is there.
  let isLoaded = false
  let loading: Promise<typeof import('../things/plugins/openPlugin')> | undefined
  const load = () =>
    (loading ??= loadBehind(() => import('../things/plugins/openPlugin')).finally(() => (isLoaded = true)))
  // Starts loading before any press, as soon as the list has a thing that opens a plug-in. `when`
  // fires once only.
  void when(() => ThingsStore.thingsList.some(opensPlugin)).then(load)
  const open = async (thing: Thing) => {
    // `during` gives false if the user stops waiting, and then nothing opens. The second `load()`
    // starts no new import: it returns the same promise, to get at the module.
    if (isLoaded || (await LoadingUtil.during(load()))) (await load()).openPlugin(thing)
  }
  // Answers before the plug-in has opened: true means that the press is taken, false that the
  // thing opens no plug-in.
  addOpener((_navigation, thing) => {
    if (!opensPlugin(thing)) return false
    void open(thing)
    return true
  })
}

/** Connects plug-ins and firmware updates with the rest of the app. */
export function connectPlugins(): void {
  thingWorld.isServedByPlugin = isServedByPlugin
  storeWorld.downloadDynamicUIIDList = downloadDynamicUIIDList
  openPluginsOnPress()
  ConnectionMonitor.reportToPlugins = (appOnline) =>
    DynamicNavigateManager.getInstance().dispatchToBundle('QXSDK_NET_WORK_STATE_CHANGE_NOTIFY', {
      type: 'network',
      payload: { appOnline },
    })

  // Does nothing while the firmware code isn't loaded.
  storeWorld.updateDeviceFireware = (...device) => findFirmwareStore()?.noteInstalled(...device)
  // The only slot that loads the firmware code; the others just read what is there.
  storeWorld.refreshUpgradeInfo = () =>
    void loadFirmware().then(({ fireWareEntityStore }) => fireWareEntityStore.refreshUpgradeInfo())
  // The box is read first, so the store is certain to exist where `!` says so. Observers that get
  // false here are told when the code arrives.
  helperWorld.isUpdating = (deviceid) =>
    firmware.get()?.isUpdating(findFirmwareStore()!.getFirmEntity(deviceid)) ?? false
  connectWorld({ findFirmware: (deviceid) => findFirmwareStore()?.getFirmEntity(deviceid) })
}

type Firmware = typeof import('../things/firmware/fireWareEntityStore')
/** The code for firmware updates. Loaded later, as no card on the first page needs it. */
const firmware = observable.box<Firmware | undefined>(undefined, { deep: false })
const findFirmwareStore = () => firmware.get()?.fireWareEntityStore
let loading: Promise<Firmware> | undefined
const loadFirmware = (): Promise<Firmware> =>
  (loading ??= loadBehind(() => import('../things/firmware/fireWareEntityStore')).then((part) => {
    const { fireWareEntityStore } = part
    // Comes before the box is set: whoever the box wakes finds the store in `DataStore` already.
    Object.assign(DataStore, { fireWareEntityStore })
    runInAction(() => firmware.set(part))
    return part
  }))

/**
 * If the firmware code was never loaded there is nothing to clear, and a sign-out doesn't load it.
 */
const clearFirmware = () => findFirmwareStore()?.clear()
export const firmwareSignOut: SignOutStep = { name: 'firmware', logout: clearFirmware, clear: clearFirmware }

declare module '../core/module' {
  interface Stores {
    fireWareEntityStore: Firmware['fireWareEntityStore']
  }
}
