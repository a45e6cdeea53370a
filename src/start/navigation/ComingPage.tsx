import { useEffect, useState } from 'react'
import { ActivityIndicator } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import type { ScreenNavigation } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import { QuietButton } from '../../ui/page/Buttons'
import { Page } from '../../ui/page/Page'

/**
 * How long a page may load before the spinner shows, in ms. Most pages load faster, and a flickering spinner would seem slow.
 */
const spinnerDelay = 400

/** Shown while a page's code is loading. The user can go back meanwhile. */
export function ComingPage({ navigation }: { navigation?: ScreenNavigation }) {
  const styles = comingStyles.use()
  const [isLate, setLate] = useState(false)
  useEffect(() => {
    const timer = setTimeout(() => setLate(true), spinnerDelay)
    return () => clearTimeout(timer)
  }, [])
  if (!isLate) return null
  const back = navigation?.canGoBack() && <QuietButton name={I18n.t('BACK')} onPress={() => navigation.goBack()} />
  return (
    <Page bottom={back}>
      <ActivityIndicator accessibilityLabel={I18n.t('LOADING')} style={styles.ring} color={styles.tone.color} />
    </Page>
  )
}

const comingStyles = createStyles((colors) => ({
  ring: { flexGrow: 1 },
  tone: { color: colors.highLightTextColor },
}))
