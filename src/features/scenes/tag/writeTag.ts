import { NfcUtils } from '../../../native/general'
import { toTag } from './tagLinks'

/** Writes this id on the next tag that is held to the phone, and returns it. Rejects if no tag was written. */
export async function writeSceneDataToNFCTag(tagId: string): Promise<string> {
  await NfcUtils.writeTag(toTag(tagId))
  return tagId
}
