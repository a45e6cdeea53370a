import type { Tokens } from '../../../core/session/CurrentUserStore'
import { secrets } from '../../../core/session/secrets'
import { StorageKeys } from '../../../core/storage/StorageKeys'
import { phone } from '../../../native/phone'
import { GroupStorage } from '../../../native/widgets'
import type { SceneEntity } from '../../../things/scenes/SceneEntity'

const {
  IOS_APP_GROUP_BUNDLE_ID: group,
  APP_GROUP_USER_AT_RT: userTokens,
  APP_GROUP_USER_TODAY_WIDGET_AT_RT: widgetUser,
  APP_GROUP_SCENE_SIRI_LIST: voiceEntries,
} = StorageKeys

/** By scene id: what its voice command does on the phone itself. */
type VoiceEntries = Record<string, object[]>
const readEntries = (): VoiceEntries => GroupStorage.getItemByKey<VoiceEntries>(voiceEntries, group) ?? {}
/** Where a signed-out user's voice commands are kept until the next sign-in: the phone would run them without one. */
const asideName = 'voice_entries'
/** The `apikey` of the signed-in user. */
let owner = ''

/** What the app shares with its today widget, watch and voice commands on an iPhone. Android has none of them. */
export const AppGroupManager = {
  /** Shares the tokens with which watch and voice commands act for the user. */
  setUserAt({ at, rt }: Tokens): void {
    if (phone.isIOS) GroupStorage.setValue({ at, rt }, userTokens, group)
  },
  /** Tells the today widget who the user is, and gives it tokens of its own. */
  setUserTodayWidgetAt(record: object): void {
    if (phone.isIOS) GroupStorage.setValue(record, widgetUser, group)
  },
  removeTodayWidgetData(): void {
    if (phone.isIOS) GroupStorage.removeValueforKey(widgetUser, group)
  },
  /** Stores what the scene's voice command does on the phone itself. */
  setSceneSiriList({ id, taskList }: Pick<SceneEntity, 'id' | 'taskList'>): void {
    if (!phone.isIOS || !id) return
    const entries = taskList
      .flatMap(({ type, localDeviceTask }) => (type === 'localDevice' && localDeviceTask?.getSiriObj()) || [])
      .filter(Boolean)
    GroupStorage.setValue({ ...readEntries(), [id]: entries }, voiceEntries, group)
  },
  removeSceneSiri({ id }: Pick<SceneEntity, 'id'>): void {
    if (!phone.isIOS || !id) return
    const { [id]: gone, ...rest } = readEntries()
    if (gone) GroupStorage.setValue(rest, voiceEntries, group)
  },
  /** The ids of the scenes with voice commands. */
  getSpokenIds: (): string[] => Object.keys(readEntries()),
  /** Renews the voice commands, as another phone may have changed or deleted scenes. `scenes`: those that still exist. */
  renewSceneSiri(scenes: readonly SceneEntity[]): void {
    for (const id of AppGroupManager.getSpokenIds()) {
      const scene = scenes.find((one) => one.id === id)
      if (!scene) AppGroupManager.removeSceneSiri({ id })
      // without its devices, such as those of another home, the actions can't be read
      else if (scene.taskList.every(({ localDeviceTask: task }) => !task || task.device))
        AppGroupManager.setSceneSiriList(scene)
    }
  },
  /** After a sign-in: restores the voice commands that the user had before. */
  async bringBackVoice(apikey: string): Promise<void> {
    owner = apikey
    const kept = (await secrets.get<Record<string, VoiceEntries>>(asideName))?.[apikey]
    if (!kept || owner !== apikey) return
    GroupStorage.setValue({ ...kept, ...readEntries() }, voiceEntries, group)
    // what is deleted from now on mustn't come back with the next start
    await secrets.change<Record<string, VoiceEntries>>(asideName, (all) => {
      const { [apikey]: _, ...others } = all ?? {}
      return others
    })
  },
  /** At a sign-out: removes the user's voice commands, and keeps them for the next sign-in. */
  async putVoiceAside(): Promise<void> {
    const [user, entries] = [owner, readEntries()]
    owner = ''
    GroupStorage.removeValueforKey(voiceEntries, group)
    if (user)
      await secrets.change<Record<string, VoiceEntries>>(asideName, (all) => ({
        ...all,
        [user]: { ...all?.[user], ...entries }, // some may not have been brought back yet
      }))
  },
  /** Removes the account's data for good, except the today widget's, which `removeTodayWidgetData` removes. */
  removeAllData(): void {
    if (phone.isIOS) for (const key of [userTokens, voiceEntries]) GroupStorage.removeValueforKey(key, group)
  },
}
