/*
 * Shows the FaqItem from the route params as a page headed by its subject, where a tap on a row
 * opens that article in FaqWebView.
 */
import { useEffect } from 'react'
import { PairUtils } from '../../../connectivity/pairing/PairUtils'
import type { ScreenProps } from '../../../core/module'
import { isRecord } from '../../../core/util/outside'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'

/** Help articles on one subject. */
export interface FaqItem {
  questionTypeKey?: string
  questionType: string
  /**
   * The link also serves as the key of the row, so it must be unique within a subject.
   */
  question: { title: string; link: string }[]
}

/** Lists the help articles on one subject, after a device couldn't be added. */
export default function PairErrorFaqScreen({ navigation, route }: ScreenProps<'PairErrorFaqScreen'>) {
  const { questionType, question } = route.params.FaqItem
  useHeader(navigation, questionType)
  // The effect returns what the registration returns, so that React can call it as the cleanup.
  useEffect(() => PairUtils.registerBackHandlerEvent(navigation, () => navigation.goBack()), [navigation])
  // Entries that fail isRecord are dropped before title and link are read from them.
  return (
    <Page>
      <Group>
        {question.filter(isRecord).map(({ title, link }) => (
          <Row
            key={link}
            name={title}
            onPress={() => navigation.navigate('FaqWebView', { webUrl: { uri: link }, title })}
          />
        ))}
      </Group>
    </Page>
  )
}
