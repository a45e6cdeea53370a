/*
 * Looks up one question about routers in the FAQ content and shows it as a row that opens its link
 * in a web view.
 */
import { CMSManager } from '../../../connectivity/content/CMSManager'
import type { ScreenNavigation } from '../../../core/module'
import { hasRoute } from '../../../core/registry'
import { I18n } from '../../../core/texts/I18n'
import { Group } from '../../../ui/page/Group'
import { useLoaded } from '../../../ui/page/useLoaded'
import { Row } from '../../../ui/page/Row'

interface Help {
  questionTypeKey?: string
  question?: { title: string; link: string }[]
}

async function loadHelp() {
  const content: { qa?: Help[] } | null = await CMSManager.getData({ type: 'FAQ' })
  // An entry with the right key but no questions is passed over, so a later one with the same key
  // can still be found. Of its questions only the first is used.
  return content?.qa?.find((one) => one.questionTypeKey === 'WIFI_BRAND_FAQ' && one.question?.length)?.question?.[0]
}

/** A row that opens the help page about routers with which devices work, if the content service has one. */
export function BrandHelp({ navigation }: { navigation: ScreenNavigation }) {
  const { value: help } = useLoaded('WIFI_BRAND_FAQ', loadHelp)
  // Nothing is drawn while the content loads, if there is no such question, or if the web view
  // isn't registered.
  if (!help || !hasRoute('FaqWebView')) return null
  const open = () => navigation.navigate('FaqWebView', { webUrl: { uri: help.link }, title: help.title })
  return (
    <Group>
      <Row name={I18n.t('ADD_DEVICE_ONLY_SUPPORT_WIFI')} onPress={open} />
    </Group>
  )
}
