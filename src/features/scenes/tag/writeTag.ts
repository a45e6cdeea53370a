import { NfcUtils } from '../../../native/general'
import { sceneHttp } from '../../../things/scenes/sceneHttp'
import { toTag } from './tagLinks'

/** Gives the next tag that is held to the phone an id of its own, which the scene then keeps. Rejects without a tag. */
export async function writeSceneDataToNFCTag(): Promise<string> {
  const { error, data } = await sceneHttp.getSceneObjectId()
  if (error || !data?.objectId) throw new Error(`no id for a tag: ${error}`)
  await NfcUtils.writeTag(toTag(data.objectId))
  return data.objectId
}
