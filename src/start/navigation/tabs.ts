import { hasRoute } from '../../core/registry'
import type { TextKey } from '../../core/texts/I18n'
import { CircleUserRound, House, LayoutGrid, MessageCircle, Sparkles } from '../../ui/icons'

export interface Tab {
  name: string
  /** Route of its first screen. */
  root: string
  /** Names the tab in the event `ONPRESS_CURRENT_TAB`. */
  tabKey: string
  title: TextKey
  icon: typeof House
}

const allTabs: readonly Tab[] = [
  { name: 'HomePage', root: 'HomePageScreen', tabKey: 'HOME', title: 'TAB_HOME', icon: House },
  { name: 'SceneHome', root: 'SceneHomeScreen', tabKey: 'SCENE', title: 'TAB_SCENE', icon: Sparkles },
  { name: 'SmartHome', root: 'SmartCenterScreen', tabKey: 'SMART', title: 'TAB_SMART', icon: LayoutGrid },
  { name: 'MessageHome', root: 'MessageHomeScreen', tabKey: 'MESSAGE', title: 'TAB_MESSAGE', icon: MessageCircle },
  { name: 'UserHome', root: 'UserCenterScreen', tabKey: 'USER', title: 'TAB_USER', icon: CircleUserRound },
]

/** The tabs whose first screen is part of this build. */
export const getTabs = (): readonly Tab[] => allTabs.filter(({ root }) => hasRoute(root))
