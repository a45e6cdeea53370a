import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { Page } from '../../../ui/page/Page'
import { EmptyState } from '../../../ui/small/EmptyState'

interface Props {
  navigation: ScreenNavigation
  /** The user has just ended the share on this page, which is closing: nothing needs to be said. */
  isKnown: boolean
}

/** Shown when the share that a page is about has run out, or another phone has ended it. */
export const ShareOver = ({ navigation, isKnown }: Props) => (
  <Page navigation={navigation} title={I18n.t('FEEDBACK_SUBOPTION_12')}>
    {!isKnown && (
      <EmptyState title={I18n.t('SHARE_OVER')} buttonText={I18n.t('BACK')} onPress={() => navigation.goBack()} />
    )}
  </Page>
)
