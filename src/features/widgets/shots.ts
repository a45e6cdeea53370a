import { globalNavigate } from '../../core/navigation/navigation'
import type { Shots } from '../../ui/gallery/shots'
import { widgetKinds } from './core/kinds'
import { singleRoute, singleWidget } from './core/single'

/** Time for the page to load what it offers, in ms. */
const loadTime = 1500
/** Opens the page that sets up a widget. */
const openSetUp = async (action: string, route: string) => {
  globalNavigate(route, { taskData: { action, appWidgetId: 1 } })
  await new Promise((done) => setTimeout(done, loadTime))
}
const { route: remote } = widgetKinds.remote

const shots: Shots = {
  ...Object.fromEntries(
    Object.values(widgetKinds).map(({ action, route }) => [route, () => openSetUp(`ACTION_CREATE_${action}`, route)]),
  ),
  [singleRoute]() {
    singleWidget.create({ action: 'ACTION_CREATE_SINGLE_APP_WIDGET', appWidgetId: 1 })
    return openSetUp('ACTION_CREATE_SINGLE_APP_WIDGET', singleRoute)
  },
  /** The guide for phones that let no app start by itself. */
  async [`${remote} guide`]() {
    localStorage.setItem('phone.startsNothing', 'true')
    await openSetUp('ACTION_CREATE_REMOTE_WIDGET', remote)
    localStorage.removeItem('phone.startsNothing')
  },
}

export default shots
