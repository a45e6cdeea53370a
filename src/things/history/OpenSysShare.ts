import { LogUtil } from '../../core/log/LogUtil'
import { PhoneModule } from '../../native/services'

const scheme = 'file://'

/** Opens the phone's dialog for sharing a file; false if that fails or the user cancels. */
export async function OpenSysShare({ url, ...content }: { url: string; text?: string }): Promise<boolean> {
  try {
    return await PhoneModule.share({ ...content, url: url.startsWith(scheme) ? url : scheme + url })
  } catch (error) {
    LogUtil.error('OpenSysShare ', (error as Error)?.message)
    return false
  }
}
