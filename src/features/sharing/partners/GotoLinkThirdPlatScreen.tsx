/*
 * Runs the linking with one partner, started by the button or by the route itself, and sends the
 * user on according to the result. Success replaces this screen, so going back doesn't return to
 * it. A failure leaves it in place: SmartThings gets a failure screen on top, the others a dialog.
 * An expired link changes the description and, except for SmartThings, adds a way to unlink.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useRef } from 'react'
import { partnerLinks } from '../../../connectivity/partners/partnerLinks'
import { PLATFORM_TYPE } from '../../../connectivity/partners/ThirdPartyHttp'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { isolate } from '../../../core/texts/isolate'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { MainButton } from '../../../ui/page/Buttons'
import { Steps } from '../../../ui/page/Steps'
import { openHelp, useHelpLink } from './help'
import { useLinking } from './linkAccount'
import { LinkPage } from './LinkPage'
import { getBindAccoutParam, getName, partners } from './partners'
import { useUnlink } from './useUnlink'

type Props = ScreenProps<'GotoLinkThirdPlatScreen'>

/** Explains the link and opens the partner's sign-in page. If linking fails, the user can try again here. */
export default observer(function GotoLinkThirdPlatScreen({ navigation, route }: Props) {
  const { type, startsAtOnce } = route.params
  const { mark, desc, help, steps = [] } = partners[type]
  const name = getName(type)
  const isSmartThings = type === PLATFORM_TYPE.SMART_THINGS
  const { isBusy, link } = useLinking(type, navigation, (isLinked) => {
    if (isLinked) navigation.replace('MideaLinkSuccessScreen', getBindAccoutParam(type))
    else if (isSmartThings) navigation.navigate('SmartThingsLinkFailScreen')
    else
      DialogUtil.createErrorDialog({
        title: I18n.t(type === PLATFORM_TYPE.YEE_LIGHT ? 'FAIL_LINKED' : 'BIND_ERROR_WITH_RETRY'),
      })
  })
  // The ref holds the `link` of the first render. The effect can thus leave it out of its
  // dependencies; with it there, a later render that brings a new function would start the linking
  // again.
  const begin = useRef(link)
  useEffect(() => {
    if (startsAtOnce) void begin.current()
  }, [startsAtOnce])
  const { unlink } = useUnlink(type, navigation)
  const { isExpired } = partnerLinks.get(type)
  // While this is falsy, the help entry below is falsy too, and `LinkPage` leaves it out.
  const helpLink = useHelpLink(help)
  return (
    <LinkPage
      navigation={navigation}
      title={isSmartThings ? I18n.t('ACCOUNT_LINKING_SMARTTHINGS') : name}
      mark={mark}
      state="open"
      heading={I18n.t('PARTNER_TOGETHER', { name: isolate(name) })}
      desc={I18n.t(isExpired ? 'PARTNER_EXPIRED' : desc)}
      button={<MainButton name={I18n.t('PARTNER_LINK_WITH', { name })} busy={isBusy} onPress={link} />}
      links={[
        helpLink && [I18n.t('USE_HELP'), () => openHelp(navigation, name, helpLink)],
        isExpired && !isSmartThings && [I18n.t('UN_BIND'), unlink],
      ]}
    >
      <Steps steps={steps.map((step) => I18n.t(step, { name }))} />
    </LinkPage>
  )
})
