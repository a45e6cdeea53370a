import type { Callback } from '../types'
import type { GroupFileStorage, GroupStorage, WatchModule } from '../widgets'
import { callSimulator, simulated } from './simulator'

// The simulator plays an iPhone's watch and extensions, and keeps the data that the app shares with them.

const ignore = () => undefined
const hasSimulator = typeof EventSource !== 'undefined'

/** Calls an operation of the simulator, if there is one. */
const callIfSimulated = async (operation: string, ...args: unknown[]): Promise<void> =>
  hasSimulator ? callSimulator(`/sim/native/${operation}`, { args }) : undefined

let shared: Record<string, unknown> | undefined
/** All shared data. Read once, with a request that blocks, as the phone's own storage is synchronous. */
function getShared(): Record<string, unknown> {
  if (shared || !hasSimulator) return (shared ??= {})
  const request = new XMLHttpRequest()
  request.open('POST', '/sim/native/GroupStorage/getAll', false)
  request.send('{}')
  return (shared = JSON.parse(request.responseText).result ?? {})
}
const groupStorage: GroupStorage = {
  setValue(value, key, groupId) {
    getShared()[key] = value
    void callIfSimulated('GroupStorage/setValue', value, key, groupId).catch(ignore)
  },
  getItemByKey: <T>(key: string) => structuredClone(getShared()[key]) as T | undefined,
  removeValueforKey(key, groupId) {
    delete getShared()[key]
    void callIfSimulated('GroupStorage/removeValueforKey', key, groupId).catch(ignore)
  },
}
const groupFiles: GroupFileStorage = {
  saveFileData: (list, fileName, groupId) => callIfSimulated('GroupFileStorage/saveFileData', list, fileName, groupId),
  removeFileDataforFileName: (fileName, groupId) =>
    void callIfSimulated('GroupFileStorage/removeFileDataforFileName', fileName, groupId).catch(ignore),
}
/** Sends a notification to the app's extensions, which the simulator plays. */
export const postCFNotification = (name: string): void =>
  void callIfSimulated('iOSReactModule/postCFNotification', name).catch(ignore)

const watch: Pick<WatchModule, 'sendMessage'> = {
  sendMessage: (message, onReply: Callback<unknown>, onError: Callback<unknown>) =>
    void callSimulator('/sim/native/WatchModule/sendMessage', { args: [message] }).then(onReply, onError),
}

export const companionStandIns = {
  GroupStorage: groupStorage,
  GroupFileStorage: groupFiles,
  WatchModule: simulated('WatchModule', watch),
}
