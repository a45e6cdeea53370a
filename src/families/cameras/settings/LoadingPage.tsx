import type { ReactNode } from 'react'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenNavigation } from '../../../core/module'
import { useReturn } from '../../../core/navigation/useReturn'
import { I18n } from '../../../core/texts/I18n'
import { Page } from '../../../ui/page/Page'
import { useLoaded } from '../../../ui/page/useLoaded'
import { Spinner } from '../../../ui/small/Spinner'
import { askLinked } from '../p2p/askLinked'
import { NoAnswerState } from '../shared/NoAnswer'

interface Props<T> {
  navigation: ScreenNavigation
  title: string
  did: string
  load(): Promise<T>
  /** Asks the camera again when the user comes back to the page. Not for editors whose changes this would undo. */
  refreshes?: boolean
  children(value: T): ReactNode
}

/** A page of settings that only the camera knows: waits for its answer, or says that there is none. */
export function LoadingPage<T>({ navigation, title, did, load, refreshes, children }: Props<T>) {
  const styles = waitStyles.use()
  const { value, hasFailed, retry, refresh } = useLoaded(did, () => askLinked(did, load))
  useReturn(navigation, () => refreshes && refresh())
  if (value !== undefined) return children(value)
  return (
    <Page navigation={navigation} title={title}>
      {hasFailed ? (
        <NoAnswerState onRetry={retry} />
      ) : (
        <Spinner accessibilityLabel={I18n.t('LOADING')} style={styles.wait} />
      )}
    </Page>
  )
}

const waitStyles = createStyles(() => ({
  wait: { marginTop: HorizontalSize(120) },
}))
