import { useEffect, useState } from 'react'
import { CMSManager } from '../../../connectivity/content/CMSManager'
import type { FaqItem } from './PairErrorFaqScreen'

const aboutPairing = 'PAIR_FAIL_FAQ'
/** What the service knows of devices that don't let themselves be added. */
export function useHelp(): FaqItem | undefined {
  const [help, setHelp] = useState<FaqItem>()
  useEffect(() => {
    let isWanted = true
    void Promise.resolve(CMSManager.getData({ type: 'FAQ' }))
      .then((content: { qa?: FaqItem[] } | null) => {
        if (isWanted) setHelp(content?.qa?.find(({ questionTypeKey }) => questionTypeKey === aboutPairing))
      })
      .catch(() => undefined)
    return () => void (isWanted = false)
  }, [])
  return help
}
