import { openURL } from '../../native/services'
import { toast } from '../../ui/toasts/ToastUtil'

/** Opens an address with the phone's browser, or the app that is made for it. Says so if there is none. */
export const openOutside = (url: string): void => void openURL(url).catch(() => toast('FEEDBACK_NO_APP'))
