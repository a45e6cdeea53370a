import { useEffect, useState } from 'react'
import { CMSManager } from '../../../connectivity/content/CMSManager'
import type { ScreenNavigation } from '../../../core/module'
import { hasRoute } from '../../../core/registry'
import { I18n } from '../../../core/texts/I18n'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'

interface Help {
  questionTypeKey?: string
  question?: { title: string; link: string }[]
}

/** Which routers devices get on with, as far as the service has an answer to that. */
export function BrandHelp({ navigation }: { navigation: ScreenNavigation }) {
  const [help, setHelp] = useState<{ title: string; link: string }>()
  useEffect(() => {
    let isWanted = true
    const take = (content: { qa?: Help[] } | null) => {
      const entry = content?.qa?.find((one) => one.questionTypeKey === 'WIFI_BRAND_FAQ' && one.question?.length)
      if (isWanted) setHelp(entry?.question?.[0])
    }
    void Promise.resolve(CMSManager.getData({ type: 'FAQ' })).then(take, () => undefined)
    return () => void (isWanted = false)
  }, [])
  if (!help || !hasRoute('FaqWebView')) return null
  const open = () => navigation.navigate('FaqWebView', { webUrl: { uri: help.link }, title: help.title })
  return (
    <Group>
      <Row name={I18n.t('ADD_DEVICE_ONLY_SUPPORT_WIFI')} onPress={open} />
    </Group>
  )
}
