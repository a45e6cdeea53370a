/*
 * Tests the local remotes from creation to storage: default values, a reload, a storage that
 * fails, and changes made by another tab. They run against the real stores, with only the template
 * lookup replaced, and `afterEach` clears the stored list so that no test sees the remotes of
 * another.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { StorageKeys } from '../../core/storage/StorageKeys'
import { PROTOCOL } from '../protocol/PROTOCOL'
import { fresh } from '../templates/creators'
import { DeviceTemplateRegistry } from '../templates/DeviceTemplateRegistry'
import { un_support_template } from '../templates/unsupported'
import { Remote } from './LocalThing'
import { LocalThingStore } from './LocalThingStore'
import { RemoteStore } from './RemoteStore'

/**
 * The size of 3 makes a remote without stored names start with three default ones.
 */
const template = {
  ...un_support_template.default,
  device: { size: 3, wave: ['bleRemote' as const] },
  protocolTemplate: { creator: fresh(PROTOCOL) },
}
beforeEach(() => {
  vi.spyOn(DeviceTemplateRegistry, 'getDeviceTemplate').mockReturnValue(template)
})
afterEach(async () => {
  vi.restoreAllMocks()
  await LocalThingStore.clear()
})

test('a new remote gets an id and an address of its own', () => {
  const remote = new Remote()
  expect(remote).toMatchObject({ uiid: 6666, name: '', online: true, isLocalThing: true, type: 'remote' })
  expect(remote.channelName).toEqual(['Channel 1', 'Channel 2', 'Channel 3'])
  expect(remote.getChannelNameByOutlet(5)).toBe('Channel 6')
  expect(remote.id).not.toBe(new Remote().id)
  expect(remote.address).toHaveLength(4)
  expect(remote.protocol).toMatchObject({ address: remote.address })
  // Random bytes of 255 become 255 % 255 = 0, so no byte of a generated address can be 255.
  vi.spyOn(crypto, 'getRandomValues').mockImplementation((bytes) => (bytes as Uint8Array).fill(255) as typeof bytes)
  expect(new Remote({ id: 'a' }).address).toEqual([0, 0, 0, 0])
})

test('remotes are there again after a restart, as the user left them', async () => {
  const remote = new Remote({ uiid: 6668, address: [1, 2, 3, 4], group: 7, version: 2, channelName: ['Up'] })
  await LocalThingStore.init()
  await RemoteStore.addRemote(remote)
  await RemoteStore.addRemote(new Remote({ id: 'other' }))
  expect(LocalThingStore.localThings).toHaveLength(2)
  await LocalThingStore.setThingName(remote.id, 'Blinds')
  // Only outlet 0 has a name so far, so outlet 1 gets its default one, as expected below.
  await LocalThingStore.setThingChannelName(remote.id, 2, 'Down')
  await LocalThingStore.removeById('unknown')
  await LocalThingStore.removeById('other')

  // Reads the storage again and builds new objects, so the checks below see what was stored and
  // not what was in memory.
  await LocalThingStore.init()
  const [stored] = LocalThingStore.localThings as Remote[]
  expect(LocalThingStore.localThings).toHaveLength(1)
  const channelName = ['Up', 'Channel 2', 'Down']
  const { id } = remote
  expect(stored!.toJson()).toEqual({
    id,
    name: 'Blinds',
    uiid: 6668,
    address: [1, 2, 3, 4],
    group: 7,
    version: 2,
    channelName,
  })
})

test('a change that a full phone can’t store fails, and isn’t shown', async () => {
  await RemoteStore.clear()
  await RemoteStore.addRemote(new Remote({ id: 'own', name: 'Blinds' }))
  // Adding, renaming and removing all go through `change`, so each rejects before it touches the
  // shown list.
  const store = vi.spyOn(DataStorageUtils, 'change').mockRejectedValue(new Error('full'))
  await expect(RemoteStore.addRemote(new Remote({ id: 'other' }))).rejects.toThrow()
  await expect(RemoteStore.setName('own', 'Awning')).rejects.toThrow()
  await expect(RemoteStore.removeRemote('own')).rejects.toThrow()
  expect(RemoteStore.remote_list.map(({ name }) => name)).toEqual(['Blinds'])
  store.mockRestore()
  await RemoteStore.clear()
})

test('changes of the remotes in another browser tab stay', async () => {
  await LocalThingStore.init()
  for (const id of ['own', 'gone']) await RemoteStore.addRemote(new Remote({ id }))
  // Written past `RemoteStore`, as another tab would: this tab still shows 'own' with default
  // names, and 'gone', and knows nothing of 'new'.
  await DataStorageUtils.save(StorageKeys.REMOTE_2_4G_LIST, [{ id: 'own', channelName: ['Up'] }, { id: 'new' }])
  await LocalThingStore.setThingName('own', 'Blinds')
  await LocalThingStore.setThingChannelName('own', 1, 'Down')
  // This tab still knows 'gone', so the call gets as far as the stored list, finds no record there
  // and adds none.
  await LocalThingStore.setThingName('gone', 'Awning')
  // 'Up' comes from the stored names; this tab's own list would have given 'Channel 1' and a third
  // name.
  expect(await DataStorageUtils.get(StorageKeys.REMOTE_2_4G_LIST)).toEqual([
    { id: 'own', name: 'Blinds', channelName: ['Up', 'Down'] },
    { id: 'new' },
  ])
})
