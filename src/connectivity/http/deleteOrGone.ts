import { ERROR_CODE_V2_MAP } from '../../core/errors/codes'
import type { Result } from '../../core/result'

const {
  ERROR_CODE_V2_MAP_UNDEFINED_DATA,
  ERROR_CODE_V2_MAP_SHARE_HOME_HOME_NOT_EXIST,
  ERROR_CODE_V2_MAP_SHARE_HOME_NOT_MEMBER,
} = ERROR_CODE_V2_MAP
const goneCodes: readonly unknown[] = [
  ERROR_CODE_V2_MAP_UNDEFINED_DATA,
  ERROR_CODE_V2_MAP_SHARE_HOME_HOME_NOT_EXIST,
  ERROR_CODE_V2_MAP_SHARE_HOME_NOT_MEMBER,
]

/** Sends a deletion. What the cloud no longer knows counts as deleted, as another phone may have done it. */
export async function deleteOrGone(request: () => Promise<Result>): Promise<Result> {
  const reply = await request()
  return goneCodes.includes(reply.error) ? { ...reply, error: 0 } : reply
}
