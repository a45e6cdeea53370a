import { NavigationRouteContext } from '@react-navigation/native'
import { use, useEffect, useRef } from 'react'
import { partnerLinks } from '../../../connectivity/partners/partnerLinks'
import { type Partner, PLATFORM_TYPE } from '../../../connectivity/partners/ThirdPartyHttp'
import type { ScreenNavigation } from '../../../core/module'
import { closeFrom } from '../../../core/navigation/navigation'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import type { Thing } from '../../../things/model/Thing'
import { describeHangingScenes, findHangingScenes, loadHangingNames } from '../../../things/scenes/hangingScenes'
import { isOwners } from '../../../things/settings/deviceRows'
import { toast } from '../../../ui/toasts/ToastUtil'
import { askAboutLink } from './ask'
import { confirmUnbindPlatform } from './linkAccount'
import { getBindAccoutParam, getName, partners } from './partners'
import { useFreshLinks } from './useLinkState'

const { HUE, YEE_LIGHT } = PLATFORM_TYPE

/** Whether the user has this device through the partner's account. */
const isFromPartner = (device: Thing, type: Partner): boolean =>
  isOwners(device) && Boolean(partners[type].uiids?.includes(device.uiid))

/**
 * For the page of a linked partner: returns functions that end the link, or replace it by one with another account there. The
 * page also closes when the link is ended elsewhere, or after the user has stopped waiting. Observers only.
 */
export function useUnlink(type: Partner, navigation: ScreenNavigation) {
  const isOurs = useRef(false)
  const wasLinked = useRef(false)
  const page = use(NavigationRouteContext)?.key
  const { isLinked } = partnerLinks.get(type)
  useFreshLinks(navigation)
  useEffect(() => void loadHangingNames(), []) // for the question before unlinking
  useEffect(() => {
    if (wasLinked.current && !isLinked && !isOurs.current && currentUserStore.at) {
      closeFrom(navigation, page) // with the pages that the user has opened on top of it
      toast('PARTNER_GONE', { name: getName(type) })
    }
    wasLinked.current = isLinked
  }, [isLinked, navigation, page, type])

  const endLink = async (question: TextKey, confirm: TextKey): Promise<boolean> => {
    const scenes = findHangingScenes(({ device }) => Boolean(device && isFromPartner(device, type)))
    const desc = describeHangingScenes(scenes, false).join('\n')
    if (!(await askAboutLink(I18n.t(question), confirm, { desc, isDanger: true }))) return false
    isOurs.current = true
    return (isOurs.current = await confirmUnbindPlatform(type))
  }
  const unlink = async () => {
    if (!(await endLink(type === YEE_LIGHT ? 'UNLINKTIPS' : 'ONCE_UNLINK_ALL_DEVICE_BE_DELETE', 'UN_BIND'))) return
    navigation.goBack()
    if (type === YEE_LIGHT) toast('UNLINK_YEELIGHT_SUCCESS')
  }
  /** Links another account in place of this one, whose devices leave with it. */
  const linkAgain = async () => {
    if (!(await endLink(type === HUE ? 'SWITCH_CAUSE_DEVICE_DELETE' : 'SWITCH_ANOTHER_ACCOUNT_RESULT', 'PARTNER_LINK')))
      return
    navigation.replace('GotoLinkThirdPlatScreen', { ...getBindAccoutParam(type), startsAtOnce: type !== HUE })
  }
  return { unlink, linkAgain }
}
