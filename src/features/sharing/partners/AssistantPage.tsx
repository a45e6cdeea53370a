import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import type { Linkable } from '../../../connectivity/partners/partnerLinks'
import type { ScreenNavigation } from '../../../core/module'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { MainButton, QuietButton } from '../../../ui/page/Buttons'
import { useHeader } from '../../../ui/page/Page'
import { useOnce } from '../../../ui/touch/useOnce'
import { asksGuest } from './linkAccount'
import { type FootLink, LinkPage } from './LinkPage'
import { partners } from './partners'
import { useLinkState } from './useLinkState'

interface Props {
  navigation: ScreenNavigation
  assistant: Linkable
  /** 1: linked, as far as the opener knows. */
  state?: number
  title: string
  /** What the link is for, before and after linking. */
  desc: TextKey
  linkedDesc: TextKey
  linkText: TextKey
  link(): Promise<unknown>
  /** Asked before a new link takes the place of the old one. */
  mayLinkAgain?(): Promise<boolean>
  openHelp(): unknown
  unlink?(): unknown
  /** Shown until the assistant is linked. */
  children?: ReactNode
}

/** A page that links a voice assistant, or ends the link. */
export const AssistantPage = observer(function AssistantPage(props: Props) {
  const { navigation, assistant, title, desc, linkedDesc, linkText, openHelp, unlink, children } = props
  const isLinked = useLinkState(navigation, assistant, props.state === 1)
  const { mark, name } = partners[assistant]
  const [isBusy, link] = useOnce(async () => {
    if (!asksGuest(navigation)) await props.link()
  })
  const linkAgain = async () => {
    if ((await props.mayLinkAgain?.()) ?? true) await link()
  }
  useHeader(navigation, title, isLinked ? I18n.t('RE_BIND') : undefined, linkAgain)
  const links: (FootLink | false | undefined)[] = [
    [I18n.t('USE_HELP'), openHelp],
    isLinked && unlink && [I18n.t('UN_BIND'), unlink],
  ]
  if (isLinked)
    return (
      <LinkPage
        mark={mark}
        state="linked"
        heading={I18n.t('ACCOUNT_LINKED')}
        desc={I18n.t(linkedDesc)}
        button={<QuietButton name={I18n.t('BACK')} onPress={() => navigation.goBack()} />}
        links={links}
      />
    )
  return (
    <LinkPage
      mark={mark}
      state="open"
      heading={I18n.t(name)}
      desc={I18n.t(desc)}
      button={<MainButton name={I18n.t(linkText)} busy={isBusy} onPress={link} />}
      links={links}
    >
      {children}
    </LinkPage>
  )
})
