/*
 * Finds the voice assistants for a device type and reports them through a callback, up to twice:
 * from storage, then from the cloud in the order for the user's region. Failures are only logged,
 * so the promise still resolves and a caller can wait for it as the end of loading.
 */
import { type Platform, sortPlatforms, ThirdPartCorpusHttp } from '../../../connectivity/partners/voiceAssistants'
import { nameFailure } from '../../../connectivity/http/failure'
import { LogUtil } from '../../../core/log/LogUtil'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { settingStore } from '../../../core/session/SettingStore'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { StorageKeys } from '../../../core/storage/StorageKeys'

/** Loads the voice assistants for a device type. `show` gets the stored list first, then the new one. */
export async function loadPlatforms(uiid: number, show: (platforms: Platform[]) => void): Promise<void> {
  const key = StorageKeys.THIRDPARTY_CORPUS_FLATFORM + uiid
  try {
    if (settingStore.isUpdateVoiceUiidList) await settingStore.checkVoiceconfigurationList()
    // For a type that isn't supported `show` is never called, not even with an empty list.
    if (!settingStore.supportVoiceConfigurationUiidList.includes(uiid)) return
    // With nothing stored this shows an empty list, for which `useLateHelp` doesn't choose a place
    // yet.
    show((await DataStorageUtils.get<Platform[]>(key)) ?? [])
    const corpus = await ThirdPartCorpusHttp.getThirdPartCorpus(uiid)
    const { userRegion, countryCode } = currentUserStore
    const platforms = sortPlatforms(corpus, userRegion, countryCode)
    // Shown before it is saved, so a failure in storage doesn't hold the new list back.
    show(platforms)
    await DataStorageUtils.save(key, platforms)
  } catch (error) {
    LogUtil.info('loadPlatforms ', uiid, ' ', nameFailure(error))
  }
}
