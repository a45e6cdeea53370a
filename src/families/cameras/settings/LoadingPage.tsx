import { type ReactNode, useEffect } from 'react'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { Page } from '../../../ui/page/Page'
import { useLoaded } from '../../../ui/page/useLoaded'
import { Spinner } from '../../../ui/small/Spinner'
import { askLinked } from '../p2p/askLinked'
import { NoAnswerState } from '../shared/NoAnswer'

interface Props<T> {
  navigation: ScreenNavigation
  title: string
  /** Of which camera it is. */
  did: string
  load(): Promise<T>
  /** Pages above this one change it, too: it is asked for again when they go. */
  refreshes?: boolean
  children(value: T): ReactNode
}

/** A page that has nothing to show, and nothing to save, before the camera has told how it is set. */
export function LoadingPage<T>({ navigation, title, did, load, refreshes, children }: Props<T>) {
  const styles = waitStyles.use()
  const { value, hasFailed, retry, refresh } = useLoaded(did, () => askLinked(did, load))
  useEffect(() => {
    if (!refreshes) return undefined
    let wasAway = false
    const stops = [
      navigation.addListener('blur', () => void (wasAway = true)),
      navigation.addListener('focus', () => wasAway && refresh()),
    ]
    return () => stops.forEach((stop) => stop())
  }, [navigation, refreshes, refresh])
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
