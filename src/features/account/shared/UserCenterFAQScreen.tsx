/*
 * Shows the questions from the route's params in one group per subject, followed by a group of
 * help rows. A press on a question opens its link in the app's browser screen.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { isRecord, toList } from '../../../core/util/outside'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { useHelpRows } from './useHelpRows'

interface Question {
  title: string
  /**
   * Serves as the page to open and as the row's key, so it must be unique within a subject.
   */
  link: string
}
/** The questions of the content service, by subject. */
export interface FAQContent {
  /**
   * `question` may be missing, and its entries come from outside. The page passes them through
   * `toList` and gives no row to an entry that `isRecord` refuses.
   */
  qa: { questionTypeKey: string; questionType: string; question?: Question[] }[]
}

/** The page of common questions. */
export default observer(function UserCenterFAQScreen({ navigation, route }: ScreenProps<'UserCenterFAQScreen'>) {
  const { faqCMS, title } = route.params
  useHeader(navigation, title)
  const helpRows = useHelpRows('questions', navigation)
  const open = (question: Question) =>
    navigation.navigate('SystemBrowserScreen', {
      webUrl: { uri: question.link },
      title: question.title,
      cmsType: 'OrvaneSupportCms',
    })
  return (
    <Page>
      {faqCMS.qa.map(({ questionTypeKey, questionType, question }) => (
        <Group key={questionTypeKey} title={questionType}>
          {toList<Question>(question)
            .filter(isRecord)
            .map((entry) => (
              <Row key={entry.link} name={entry.title} onPress={() => open(entry)} />
            ))}
        </Group>
      ))}
      <Group>{helpRows}</Group>
    </Page>
  )
})
