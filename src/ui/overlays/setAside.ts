import { navigationRef } from '../../core/navigation/navigation'
import { restBackKeys } from './backKey'
import { coverLayers, findOpen } from './layers'

interface Place {
  key?: string
  state?: { routes: readonly Place[] }
}
const isThere = (page: string | undefined, places: readonly Place[] = []): boolean =>
  places.some(({ key, state }) => key === page || isThere(page, state?.routes))
const getPage = () => navigationRef.getCurrentRoute()?.key

/**
 * For what leads to another page by itself: the dialogs and sheets that are open would lie over it. They wait until the
 * user is back on their own page, and go with it.
 */
export async function setAside(lead: () => unknown): Promise<void> {
  const open = findOpen()
  if (!open.length || !navigationRef.isReady()) return void (await lead())
  const page = getPage()
  const comeBack = [coverLayers(), restBackKeys()]
  const follow = () => {
    const isGone = !isThere(page, navigationRef.getRootState()?.routes)
    if (!isGone && getPage() !== page) return
    stop()
    for (const end of comeBack.splice(0)) end()
    if (isGone) for (const layer of open) layer.close({ atOnce: true })
  }
  const stop = navigationRef.addListener('state', follow)
  try {
    await lead()
  } finally {
    follow()
  }
}
