/*
 * Introduces a module of the smart centre with a drawing, a title and a text. Both screens look up
 * the module type in the same table and share one component for the content. The first only
 * explains; the second also has a button that marks the module as seen and goes on to its page.
 */
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, Size, VerticalSize } from '../../../core/look/measures'
import { useIsLow } from '../../../core/look/useIsLow'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { MainButton } from '../../../ui/page/Buttons'
import { Page, useHeader } from '../../../ui/page/Page'
import { QXText } from '../../../ui/text/QXText'
import { introductions, type ModuleType } from './introductions'
import { type IntroducedModule, smartCenterStore } from './smartCenterStore'

function Introduction({ moduleType }: { moduleType: ModuleType }) {
  const styles = introStyles.use()
  const { title, description, Drawing } = introductions[moduleType]
  const isLow = useIsLow()
  // On a low screen the drawing shrinks from 520 to 200, which leaves room for the text.
  return (
    <View style={styles.intro}>
      <Drawing size={Size(isLow ? 200 : 520)} />
      <QXText role="title" style={styles.title}>
        {I18n.t(title)}
      </QXText>
      <QXText role="body" style={styles.text}>
        {I18n.t(description)}
      </QXText>
    </View>
  )
}

/** The introduction to a module, opened by its question mark. */
export function ModuleIntroScreen({ navigation, route }: ScreenProps<'ModuleIntroScreen'>) {
  const { moduleType } = route.params
  useHeader(navigation, I18n.t(introductions[moduleType].headerTitle))
  return (
    <Page>
      <Introduction moduleType={moduleType} />
    </Page>
  )
}

/** The introduction before the module's first use. The module's page replaces it, so that going back skips it. */
export function FirstTimeModuleIntroScreen({ navigation, route }: ScreenProps<'FirstTimeModuleIntroScreen'>) {
  // The next screen may be missing, as when the live view's card finds no camera to use.
  const { moduleType, nextScreen } = route.params
  useHeader(navigation, I18n.t(introductions[moduleType].headerTitle))
  const goOn = () => {
    smartCenterStore.markAsSeen(moduleType as IntroducedModule)
    // After a first press has replaced this page, or the user has left it, it is no longer
    // focused, and a late press must not replace another page.
    if (nextScreen && navigation.isFocused()) navigation.replace(nextScreen, { fromSmartCenter: true })
  }
  // Without a next screen the button is disabled and says why, so the module isn't marked as seen.
  const button = nextScreen ? (
    <MainButton name={I18n.t('DIALOG_CONFIRM')} onPress={goOn} />
  ) : (
    <MainButton isIdle disabled name={I18n.t('SMART_CENTER_NO_DEVICE_TO_USE')} onPress={() => undefined} />
  )
  return (
    <Page bottom={button}>
      <Introduction moduleType={moduleType} />
    </Page>
  )
}

/**
 * Growing fills the page and centres a short introduction, while a long one can still become
 * taller than the page.
 */
const introStyles = createStyles(() => ({
  intro: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: HorizontalSize(30) },
  title: { marginTop: VerticalSize(36), textAlign: 'center' },
  text: { marginTop: VerticalSize(18), textAlign: 'center' },
}))
