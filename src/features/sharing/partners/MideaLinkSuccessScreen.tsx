import { observer } from 'mobx-react-lite'
import { partnerLinks } from '../../../connectivity/partners/partnerLinks'
import { type Partner, PLATFORM_TYPE } from '../../../connectivity/partners/ThirdPartyHttp'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { toast } from '../../../things/model/askCloud'
import { MainButton, QuietButton } from '../../../ui/page/Buttons'
import { useHeader } from '../../../ui/page/Page'
import { ask } from './ask'
import { openHelp, useHelpLink } from './help'
import { addThirdDevice, canAddDevices, confirmUnbindPlatform } from './linkAccount'
import { LinkPage } from './LinkPage'
import { getBindAccoutParam, getName, partners } from './partners'

type Props = ScreenProps<'MideaLinkSuccessScreen'>
const { EXVIZ, HUE, SMART_THINGS, YEE_LIGHT } = PLATFORM_TYPE

function useUnlink({ navigation, route }: Props) {
  const { type, unBindEzvizAccount } = route.params
  const unlink = async () => {
    if (unBindEzvizAccount) return unBindEzvizAccount(navigation, false)
    const question = type === YEE_LIGHT ? 'UNLINKTIPS' : 'ONCE_UNLINK_ALL_DEVICE_BE_DELETE'
    if (!(await ask(I18n.t(question), { isDanger: true })) || !(await confirmUnbindPlatform(type))) return
    navigation.goBack()
    if (type === YEE_LIGHT) toast('UNLINK_YEELIGHT_SUCCESS')
  }
  /** Another account takes the place of this one, whose devices leave with it. */
  const linkAgain = async () => {
    if (unBindEzvizAccount) return unBindEzvizAccount(navigation, true)
    const question = type === HUE ? 'SWITCH_CAUSE_DEVICE_DELETE' : 'SWITCH_ANOTHER_ACCOUNT_RESULT'
    if (!(await ask(I18n.t(question), { isDanger: true })) || !(await confirmUnbindPlatform(type))) return
    navigation.replace('GotoLinkThirdPlatScreen', { ...getBindAccoutParam(type), startsAtOnce: type !== HUE })
  }
  return { unlink, linkAgain }
}

const isUnfinished = (type: Partner): boolean => type === HUE && !partnerLinks.get(type).isFinished

/** An account that is linked: its devices, its help, and the way out. */
export default observer(function MideaLinkSuccessScreen(props: Props) {
  const { navigation, route } = props
  const { type } = route.params
  const { mark, desc, help } = partners[type]
  const name = getName(type)
  const { unlink, linkAgain } = useUnlink(props)
  const canSwitch = type !== SMART_THINGS
  useHeader(navigation, name, canSwitch ? I18n.t('RE_BIND') : undefined, linkAgain)
  const helpLink = useHelpLink(help)
  const addDevices = () => addThirdDevice(navigation, type)
  return (
    <LinkPage
      mark={mark}
      state="linked"
      heading={I18n.t('ACCOUNT_LINKED')}
      desc={I18n.t(isUnfinished(type) ? 'PARTNER_UNFINISHED' : desc)}
      button={
        type === EXVIZ ? (
          <QuietButton name={I18n.t('BACK')} onPress={() => navigation.goBack()} />
        ) : (
          canAddDevices() && <MainButton name={I18n.t('PARTNER_ADD_DEVICES')} onPress={addDevices} />
        )
      }
      links={[
        helpLink && [I18n.t('USE_HELP'), () => openHelp(navigation, name, helpLink)],
        canSwitch && [I18n.t('UN_BIND'), unlink],
      ]}
    />
  )
})
