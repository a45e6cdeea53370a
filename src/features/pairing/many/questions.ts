import { I18n, type TextKey } from '../../../core/texts/I18n'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import type { FoundDevices } from './FoundDevices'

/** A search that may still be adding devices. */
type Search = Pick<FoundDevices, 'has' | 'question'>

/** Opens a dialog that stays until the user answers or leaves the page, whatever is added meanwhile. */
const askDuringSearch = (
  found: Search,
  title: TextKey,
  [yes, no]: readonly [TextKey, TextKey],
  confirmCallBack: () => void,
  desc?: TextKey,
) =>
  (found.question = DialogUtil.createNormalDialog({
    title: I18n.t(title),
    ...(desc && { desc: I18n.t(desc) }),
    cancelText: I18n.t(no),
    confirmText: I18n.t(yes),
    confirmCallBack,
  }))

/** Asks whether to go on, which stops the adding of a device. */
const askWhilePending = (found: Search, goOn: () => void) =>
  askDuringSearch(
    found,
    'DEVICE_ADDING_CONFIRM_STOP',
    ['PAIR_STOP_ADDING', 'PAIR_KEEP_ADDING'],
    goOn,
    'ADDED_DEVICES_WILL_IN_HOME',
  )

/** Calls `goOn`, which stops all adding. If a device is being added the user is asked first. */
export const askToStop = (found: Search, goOn: () => unknown): void =>
  void (found.has('pending') ? askWhilePending(found, goOn) : goOn())
export const askToLeave = (found: FoundDevices, leave: () => unknown) =>
  found.has('pending')
    ? askWhilePending(found, leave)
    : askDuringSearch(found, 'QUIT_SEARCH', ['STOP_LOOKING', 'KEEP_LOOKING'], leave)
/** Starts the search again. If a device is being added the user is asked first. */
export const askToSearchAgain = (found: FoundDevices) =>
  found.has('pending')
    ? askDuringSearch(found, 'SEARCHED_AGAIN_CONFIRM_DIALOG', ['SEARCH_AGAIN', 'CANCEL'], found.start)
    : found.start()
