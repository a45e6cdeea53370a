import { NfcUtils } from '../../../native/general'
import { sceneHttp } from '../../../things/scenes/sceneHttp'
import { toTag } from './tagLinks'

async function createTagId(): Promise<string> {
  const { error, data } = await sceneHttp.getSceneObjectId()
  if (error || !data?.objectId) throw new Error(`no id for a tag: ${error}`)
  return data.objectId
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
