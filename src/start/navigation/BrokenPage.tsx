import type { ScreenNavigation } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import { MainButton, QuietButton } from '../../ui/page/Buttons'
import { Page } from '../../ui/page/Page'
import { EmptyState } from '../../ui/small/EmptyState'

const messages = {
  /** The page's code couldn't be loaded. */
  missing: { drawing: 'offline', title: 'PAGE_NOT_LOADED', desc: 'PAGE_NOT_LOADED_DESC' },
  /** The page threw an error while it was rendered. */
  broken: { drawing: 'failed', title: 'PAGE_BROKEN', desc: 'PAGE_BROKEN_DESC' },
} as const

interface Props {
  why: keyof typeof messages
  navigation?: ScreenNavigation
  onRetry(): void
}

/** Shown instead of a page that can't be rendered: says why, and offers to try again or to go back. */
export function BrokenPage({ why, navigation, onRetry }: Props) {
  const { drawing, title, desc } = messages[why]
  return (
    <Page
      bottom={
        <>
          <MainButton name={I18n.t('RETRY')} onPress={onRetry} />
          {navigation?.canGoBack() && <QuietButton name={I18n.t('BACK')} onPress={() => navigation.goBack()} />}
        </>
      }
    >
      <EmptyState drawing={drawing} title={I18n.t(title)} desc={I18n.t(desc)} />
    </Page>
  )
}
