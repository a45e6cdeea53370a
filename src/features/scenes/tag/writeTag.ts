import { readWhole } from '../../../connectivity/http/failure'
import { NfcUtils } from '../../../native/general'
import { sceneHttp } from '../../../things/scenes/sceneHttp'
import { toTag } from './tagLinks'

const createTagId = async (): Promise<string> =>
  readWhole(await sceneHttp.getSceneObjectId(), ({ objectId }) => objectId).objectId

/**
 * Writes the next tag that is held to the phone, and returns the id on it: the scene's `tagId`, so that its other tags
 * go on working, or a new one. Rejects if no tag was written.
 */
export async function writeSceneDataToNFCTag(tagId?: string): Promise<string> {
  const id = tagId || (await createTagId())
  await NfcUtils.writeTag(toTag(id))
  return id
}
