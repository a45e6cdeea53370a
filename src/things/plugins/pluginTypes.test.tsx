/*
 * Checks which device types count as served by a plug-in: once from a list in storage, and once
 * for a device that is reloaded while offline.
 */
import { runInAction } from 'mobx'
import { expect, test, vi } from 'vitest'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { aHome } from '../kits/aHome'
import { thingWorld } from '../model/thingWorld'
import { DeviceTemplateRegistry } from '../templates/DeviceTemplateRegistry'
import { downloadDynamicUIIDList, isServedByPlugin } from './pluginTypes'
import { getPluginTemplate, template_dynamic_device } from './template_dynamic_device'

test('an entry of the cloud’s list that can’t be read doesn’t affect other types', async () => {
  // `readTypes` drops null and the entry whose `uiid` is a text, so just 9001 is left of the
  // three.
  await DataStorageUtils.save('DYNAMIC_UIID_LIST', [null, { uiid: 'new' }, { uiid: 9001 }])
  await downloadDynamicUIIDList()
  expect([9001, 9002].map(isServedByPlugin)).toEqual([true, false])
  await DataStorageUtils.delete('DYNAMIC_UIID_LIST')
})

test('a device that only the phone still reaches keeps the type of its plug-in, and its timers', () => {
  vi.spyOn(thingWorld, 'isServedByPlugin').mockImplementation(isServedByPlugin)
  DeviceTemplateRegistry.pluginTemplate = template_dynamic_device.default
  const timers = [{ at: '22:30' }]
  // 225 is in `withAppModel`, so the type counts as served without a list. Each call loads a home
  // with this one device.
  const load = (online: boolean) => aHome([], { uiid: 225, online, params: { timers } }).things[0]!
  runInAction(() => (load(true).mdns = true))
  const thing = load(false)
  expect(thing.template).toBe(getPluginTemplate(225))
  expect(thing.dynamicTimerData).toMatchObject({ enableTimerList: timers })
})
