/*
 * Confirms that a request was sent and offers one button to leave. Whether someone is signed in
 * decides both the text and the way out: signed-in users go back by means of the `routeKey` they
 * came with, others return to the login screen.
 */
import { closeFrom, goBackWithRouteName } from '../../../core/navigation/navigation'
import type { ScreenProps } from '../../../core/module'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { I18n } from '../../../core/texts/I18n'
import { Send } from '../../../ui/icons'
import { MainButton } from '../../../ui/page/Buttons'
import { Page } from '../../../ui/page/Page'
import { EmptyState } from '../../../ui/small/EmptyState'

/** Says that the support desk has the request, and leads back to where the user came from. */
export default function FeedbackSubmitSuccessScreen({ navigation, route }: ScreenProps<'FeedbackSubmitSuccessScreen'>) {
  const isLogin = Boolean(currentUserStore.at)
  // `route.params` may be absent, in which case `closeFrom` gets undefined as its key.
  const finish = () =>
    isLogin ? closeFrom(navigation, route.params?.routeKey) : goBackWithRouteName(navigation, 'LoginScreen')
  const title = I18n.t('FEEDBACK_SUCCESS')
  return (
    <Page navigation={navigation} title={title} bottom={<MainButton name={I18n.t('FINISH')} onPress={finish} />}>
      <EmptyState
        icon={Send}
        title={title}
        desc={I18n.t(isLogin ? 'WE_WILL_TOUCH_SOON' : 'PLEASE_COMTRACT_YOUR_EMAIL')}
      />
    </Page>
  )
}
