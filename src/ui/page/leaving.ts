import { NavigationRouteContext } from '@react-navigation/native'
import { use, useCallback, useEffect, useRef } from 'react'
import type { ScreenNavigation } from '../../core/module'
import { LeaveEditConfirm } from '../dialogs/LeaveEditConfirm'
import { onBackKey } from '../overlays/backKey'

/** Closes the page that has done its work, unless the user has left it meanwhile. */
export const closePage = (navigation: Pick<ScreenNavigation, 'isFocused' | 'goBack'>): void => {
  if (navigation.isFocused()) navigation.goBack()
}

/** The pages (by route key) that may have unsaved changes. */
const unsaved = new Set<{ page: string; isChanged(): boolean }>()
/** Whether one of these pages, or of all open ones, has unsaved changes. Ask this before code closes pages. */
export const hasUnsaved = (pages?: readonly { key?: string }[]): boolean =>
  [...unsaved].some(({ page, isChanged }) => isChanged() && (!pages || pages.some(({ key }) => key === page)))

/** Calls `leave`, which closes pages. If one has unsaved changes, the user is asked first. */
export function askThenLeave(leave: () => void): void {
  if (hasUnsaved()) LeaveEditConfirm.show({ leave })
  else leave()
}

/**
 * Keeps a page with unsaved changes open when code would close it. Returns a function that says whether there are any now.
 * `isChanged` may be a function, for records that can't be observed.
 */
export function useUnsaved(isChanged: boolean | (() => boolean)): () => boolean {
  const latest = useRef(isChanged)
  useEffect(() => void (latest.current = isChanged))
  const hasChanged = useCallback(() => (typeof latest.current === 'function' ? latest.current() : latest.current), [])
  const mayAsk = Boolean(isChanged)
  const page = use(NavigationRouteContext)?.key
  useEffect(() => {
    if (!mayAsk || !page) return undefined
    const entry = { page, isChanged: hasChanged }
    unsaved.add(entry)
    return () => void unsaved.delete(entry)
  }, [mayAsk, page, hasChanged])
  return hasChanged
}

type Options = Omit<Parameters<typeof LeaveEditConfirm.show>[0], 'leave' | 'isNeeded'>

/**
 * Asks before a page with unsaved changes is left. Returns the action for its back arrow; the back key does the same. With a
 * function, `isChanged` is checked when the user leaves: for records that can't be observed. If the page closes meanwhile,
 * because a slow "Save" has ended, the question closes, too.
 */
export function useLeaving(
  navigation: Pick<ScreenNavigation, 'pop' | 'isFocused'>,
  isChanged: boolean | (() => boolean),
  { question, customColorScheme }: Options = {},
): (() => void) | undefined {
  const hasChanged = useUnsaved(isChanged)
  const dialog = useRef<ReturnType<typeof LeaveEditConfirm.show>>(undefined)
  useEffect(() => () => dialog.current?.close(), [])

  const askIfChanged = useCallback((): boolean => {
    if (!hasChanged()) return false
    const options = { leave: () => navigation.pop(), question, customColorScheme, isNeeded: hasChanged }
    dialog.current = LeaveEditConfirm.show(options) ?? dialog.current
    return true
  }, [navigation, question, customColorScheme, hasChanged])
  const leave = useCallback(() => void (askIfChanged() || navigation.pop()), [navigation, askIfChanged])
  // from the beginning: a dialog that opens later, such as one after "Save", gets the key first
  useEffect(() => onBackKey(() => navigation.isFocused() && askIfChanged()), [navigation, askIfChanged])
  return isChanged ? leave : undefined
}
