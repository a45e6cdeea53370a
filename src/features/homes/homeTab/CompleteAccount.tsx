/*
 * Offers the badge as a button while the user is on trial and the target page is registered;
 * otherwise it renders nothing. The prompt is a child of the button because it fills its parent to
 * measure it.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenNavigation } from '../../../core/module'
import { hasRoute } from '../../../core/registry'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { settingStore } from '../../../core/session/SettingStore'
import { I18n } from '../../../core/texts/I18n'
import { laterView } from '../../../ui/later'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { AccountBadge } from './AccountBadge'
import { guide } from './Spotlight'

const accountPage = 'PerfectUserInfoIntroduceScreen'

/**
 * Loaded on demand, so users who never see the prompt don't load its code with the header. It is
 * mounted only if `guide.isJustOver` is unset: finishing the home guide sets that flag, so one
 * explanation doesn't follow straight on another.
 */
const AnonymousLoginPrompt = laterView(async () => (await import('./AnonymousLoginPrompt')).AnonymousLoginPrompt)

/** The button with which a trial user completes their account. */
export const CompleteAccount = observer(function CompleteAccount({ navigation }: { navigation: ScreenNavigation }) {
  if (!currentUserStore.isAnonyMousLogin || !hasRoute(accountPage)) return null
  return (
    <QXTouchableOpacity
      accessibilityLabel={I18n.t('HOME_COMPLETE_ACCOUNT')}
      hitSlop={6}
      onPress={() => navigation.navigate(accountPage)}
    >
      <AccountBadge />
      {settingStore.showHomeGuide5_0 && !guide.isJustOver && <AnonymousLoginPrompt navigation={navigation} />}
    </QXTouchableOpacity>
  )
})
