/*
 * Asks about the tablet through `ConsentPage` and leaves both answers to the functions in the
 * route. The result of `callback` is passed on, since the page closes itself only on true.
 */
import type { ScreenProps } from '../../../../core/module'
import { I18n } from '../../../../core/texts/I18n'
import { Tablet } from '../../../../ui/icons'
import { useHeader } from '../../../../ui/page/Page'
import { ConsentPage } from './ConsentPage'

/** Asks whether a wall tablet may use the account. */
export default function PermissionVerificationScreen({
  navigation,
  route,
}: ScreenProps<'PermissionVerificationScreen'>) {
  // `openLoginCode` gives no `isShowPimraTips`, so the note is shown for a scanned code.
  const { callback, refuse, isShowPimraTips = true } = route.params
  useHeader(navigation, I18n.t('APP_NAME'))
  return (
    <ConsentPage
      navigation={navigation}
      mark={Tablet}
      heading={I18n.t('PIMRA_AUTHORIZED_TITLE')}
      rights={[I18n.t('PIMRA_AUTHORIZED_ONE'), I18n.t('PIMRA_AUTHORIZED_TWO')]}
      note={isShowPimraTips ? I18n.t('AUTHORIZED_FOR_PIMRA') : undefined}
      refuseText={I18n.t('CANCEL')}
      allow={() => callback()}
      refuse={refuse}
    />
  )
}
