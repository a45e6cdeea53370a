/*
 * Finds the help article on failed pairing in the CMS's FAQ data. Missing data, a missing list or
 * an entry without questions gives undefined instead of an error.
 */
import { CMSManager } from '../../../connectivity/content/CMSManager'
import { useLoaded } from '../../../ui/page/useLoaded'
import type { FaqItem } from './PairErrorFaqScreen'

const aboutPairing = 'PAIR_FAIL_FAQ'

/** The help articles about devices that can't be added. */
export const useHelp = (): FaqItem | undefined =>
  useLoaded(aboutPairing, async () => {
    const content = (await CMSManager.getData({ type: 'FAQ' })) as { qa?: FaqItem[] } | null
    return content?.qa?.find(({ questionTypeKey, question }) => questionTypeKey === aboutPairing && question?.length)
  }).value
