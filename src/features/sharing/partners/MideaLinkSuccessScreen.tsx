/*
 * Draws the page of one linked partner from the `partners` entry for the `type` in the route, so a
 * single screen serves them all. If the route carries `unBindEzvizAccount`, that function both
 * ends the link and links again; otherwise `useUnlink` supplies the two actions. Both the header
 * action and the links below the button come from this one choice, so they can't disagree.
 */
import { observer } from 'mobx-react-lite'
import { isSupplier } from '../../../connectivity/partners/accounts'
import { partnerLinks } from '../../../connectivity/partners/partnerLinks'
import { type Partner, PLATFORM_TYPE } from '../../../connectivity/partners/ThirdPartyHttp'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { MainButton, QuietButton } from '../../../ui/page/Buttons'
import { useHeader } from '../../../ui/page/Page'
import { openHelp, useHelpLink } from './help'
import { addThirdDevice, canAddDevices } from './linkAccount'
import { LinkPage } from './LinkPage'
import { getName, partners } from './partners'
import { useUnlink } from './useUnlink'

type Props = ScreenProps<'MideaLinkSuccessScreen'>
const { HUE, SMART_THINGS } = PLATFORM_TYPE

/** Whether the user has linked Hue, but not added its lamps yet. */
const isUnfinished = (type: Partner): boolean => type === HUE && !partnerLinks.get(type).isFinished

/** The page of any linked partner: leads to its devices and its help, and ends the link. */
export default observer(function MideaLinkSuccessScreen(props: Props) {
  const { navigation, route } = props
  const { type, unBindEzvizAccount } = route.params
  const { mark, desc, help } = partners[type]
  const name = getName(type)
  // Called even when the route brings its own function, since React needs the same hooks in the
  // same order at each render.
  const own = useUnlink(type, navigation)
  // The second argument tells the two uses apart: `false` ends the link, `true` links again.
  const unlink = unBindEzvizAccount ? () => unBindEzvizAccount(navigation, false) : own.unlink
  const linkAgain = unBindEzvizAccount ? () => unBindEzvizAccount(navigation, true) : own.linkAgain
  // SmartThings gets neither the header action nor the entry for unlinking, which leaves it at
  // most the help.
  const canSwitch = type !== SMART_THINGS
  useHeader(navigation, name, canSwitch ? I18n.t('RE_BIND') : undefined, linkAgain)
  // Undefined until an address is known; the first entry of `links` is then undefined too, and no
  // help is offered.
  const helpLink = useHelpLink(help)
  return (
    <LinkPage
      mark={mark}
      state="linked"
      heading={I18n.t('ACCOUNT_LINKED')}
      desc={I18n.t(isUnfinished(type) ? 'PARTNER_UNFINISHED' : desc)}
      button={
        isSupplier(type) ? (
          canAddDevices() && (
            <MainButton name={I18n.t('PARTNER_ADD_DEVICES')} onPress={() => addThirdDevice(navigation, type)} />
          )
        ) : (
          <QuietButton name={I18n.t('BACK')} onPress={() => navigation.goBack()} />
        )
      }
      links={[
        helpLink && [I18n.t('USE_HELP'), () => openHelp(navigation, name, helpLink)],
        canSwitch && [I18n.t('UN_BIND'), unlink],
      ]}
    />
  )
})
