import { LogUtil } from '../../core/log/LogUtil'
import { PhoneModule } from '../../native/services'

const scheme = 'file://'

/** Hands a file to another app; false when it fails or the user turns back. */
export async function OpenSysShare({ url, ...content }: { url: string; text?: string }): Promise<boolean> {
  try {
    return await PhoneModule.share({ ...content, url: url.startsWith(scheme) ? url : scheme + url })
  } catch (error) {
    LogUtil.error('OpenSysShare ', (error as Error)?.message)
    return false
  }
}
