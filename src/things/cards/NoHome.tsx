import type { ScreenNavigation } from '../../core/module'
import { hasRoute } from '../../core/registry'
import { I18n } from '../../core/texts/I18n'
import { House } from '../../ui/icons'
import { EmptyState } from '../../ui/small/EmptyState'
import { homeStore } from '../model/HomeStore'
import { wholeHome } from '../model/wholeHome'

/** True if the user has no home, for example after leaving the only shared one. Call it in observers. */
export const hasNoHome = (): boolean => !homeStore.currentHome.id && Boolean(wholeHome())

const route = 'HomeCreateScreen'
/** Shown in place of the devices to a user without a home. */
export const NoHome = ({ navigation }: { navigation: ScreenNavigation }) => (
  <EmptyState
    icon={House}
    title={I18n.t('HOME_NONE')}
    {...(hasRoute(route) && { buttonText: I18n.t('HOME_CREATE'), onPress: () => navigation.navigate(route) })}
  />
)
