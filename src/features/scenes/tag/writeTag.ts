import { readWhole } from '../../../connectivity/http/failure'
import { NfcUtils } from '../../../native/general'
import { tellCloudFailure } from '../../../things/changes/stored'
import { sceneHttp } from '../../../things/scenes/sceneHttp'
import { toTag } from './tagLinks'

/** Gets an id for a new tag. Throws if the cloud gives none, and tells the user why. */
async function createTagId(): Promise<string> {
  try {
    return readWhole(await sceneHttp.getSceneObjectId(), ({ objectId }) => objectId).objectId
  } catch (error) {
    tellCloudFailure(error)
    throw error
  }
}

/**
 * Writes the next tag that is held to the phone, and returns the id on it: the scene's `tagId`, so that its other tags
 * go on working, or a new one. Rejects if no tag was written.
 */
export async function writeSceneDataToNFCTag(tagId?: string): Promise<string> {
  const id = tagId || (await createTagId())
  await NfcUtils.writeTag(toTag(id))
  return id
}
