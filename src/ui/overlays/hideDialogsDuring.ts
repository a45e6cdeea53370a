import { navigationRef } from '../../core/navigation/navigation'
import { pauseBackKeys } from './backKey'
import { coverLayers, findOpenLayers } from './layers'

/** An open page in the navigator's state, with the pages inside it. */
interface Place {
  key?: string
  state?: { routes: readonly Place[] }
}
const isOpen = (page: string | undefined, places: readonly Place[] = []): boolean =>
  places.some(({ key, state }) => key === page || isOpen(page, state?.routes))
const getPage = () => navigationRef.getCurrentRoute()?.key

/**
 * Hides open dialogs and sheets while `show` shows another page, such as that of a touched notice. They come back with their
 * own page, and close with it.
 */
export async function hideDialogsDuring(show: () => unknown): Promise<void> {
  const open = findOpenLayers()
  if (!open.length || !navigationRef.isReady()) return void (await show())
  const page = getPage()
  const showDialogs = [coverLayers(), pauseBackKeys()]
  const follow = () => {
    const isGone = !isOpen(page, navigationRef.getRootState()?.routes)
    if (!isGone && getPage() !== page) return
    stop()
    for (const end of showDialogs.splice(0)) end()
    if (isGone) for (const layer of open) layer.close({ atOnce: true })
  }
  const stop = navigationRef.addListener('state', follow)
  try {
    await show()
  } finally {
    follow()
  }
}
