import { LogUtil } from '../../../core/log/LogUtil'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { toLatinFigures } from '../../../core/util/plainFigures'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { toast } from '../../../ui/toasts/ToastUtil'
import { ScanTypeRegistry } from './scanTypes'

/** In ms. A code that comes back after this time is read again. */
const outOfSight = 1500

/** The text of a device's code, if the user has typed only the number that is printed below the code. */
function fromNumber(typed: string): string {
  const text = toLatinFigures(typed)
  return /^[a-z\d]{10}$/i.test(text) ? `/add-ap-device?id=${text}` : typed
}

/** Reads one code at a time, and leaves it to the first kind of code that it matches. */
export class CodeReader {
  private isAtWork = false
  /** The code that was before the camera last, and when. */
  private last = { text: '', time: 0 }

  constructor(private readonly navigation: ScreenNavigation) {}

  /** Reads the code before the camera, but only once. Called several times a second while the camera sees it. */
  onCode = ({ text }: { text: string }): void => {
    const { last } = this
    const isSame = text === last.text
    if (this.isAtWork && !isSame) return // it is read later, if it is still before the camera
    const time = Date.now()
    this.last = { text, time }
    if (!isSame || time - last.time >= outOfSight) void this.read(text)
  }

  /** Lets the user type a code. Meanwhile codes before the camera are ignored. */
  askForCode = (): void => {
    let typed = ''
    let wanted = ''
    this.isAtWork = true
    DialogUtil.createInputDialog({
      title: I18n.t('SCAN_TYPE_TITLE'),
      confirmText: I18n.t('CONFIRM'),
      keyboardType: 'default',
      inputStyle: { width: '100%' },
      onChange: (text) => void (typed = text),
      confirmCallBack: () => void (wanted = typed.trim()),
      onClosed: () => {
        this.isAtWork = false
        void this.read(fromNumber(wanted))
      },
    })
  }

  /** Hands the text to the first kind of code that matches it. */
  private async read(text: string): Promise<void> {
    if (this.isAtWork || !text.trim()) return
    this.isAtWork = true
    try {
      const type = ScanTypeRegistry.getScanTypeArray().find(({ match }) => match(text))
      if (type) await type.processor(text, this.navigation)
      else toast('QR_CODE_INVALID')
    } catch (error) {
      LogUtil.warn('ScanQrCodeScreen ', (error as Error)?.message)
      toast('QR_CODE_INVALID')
    } finally {
      this.isAtWork = false
    }
  }
}
