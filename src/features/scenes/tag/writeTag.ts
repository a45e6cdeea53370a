import { NfcUtils } from '../../../native/general'
import { sceneHttp } from '../../../things/scenes/sceneHttp'
import { toTag } from './tagLinks'

async function createId(): Promise<string> {
  const { error, data } = await sceneHttp.getSceneObjectId()
  if (error || !data?.objectId) throw new Error(`no id for a tag: ${error}`)
  return data.objectId
}

/**
 * Writes the next tag that is held to the phone: with the scene's own `tagId` if it has one, so that its other tags go on
 * working, else with a new one, which the scene then keeps. Rejects without a tag.
 */
export async function writeSceneDataToNFCTag(tagId?: string): Promise<string> {
  const id = tagId || (await createId())
  await NfcUtils.writeTag(toTag(id))
  return id
}
