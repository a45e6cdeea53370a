/*
 * Collects a reply to an existing support request: text, attachments and the choice to add the
 * app's log. The form's state lives here and is handed down to the rows, which report changes
 * through their setters. A press on the button checks the text, adds the comment under `requestId`
 * and then passes `routeKey` on to `showSent`.
 */
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { MainButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { useOnce } from '../../../ui/touch/useOnce'
import { useFault } from '../../../ui/rows/useFault'
import { AttachmentRow } from './AttachmentRow'
import type { FeedbackAttachment } from './attachments'
import { LogRow } from './LogRow'
import { addComment, sendLogBehind } from './sendRequest'
import { sendToSupport, showSent } from './send'
import { WordsBox } from './WordsBox'

/** The form of a reply to the support desk. */
export default function FeedbackContinueScreen({ navigation, route }: ScreenProps<'FeedbackContinueScreen'>) {
  const { requestId, routeKey } = route.params
  const [feedbackContent, setFeedbackContent] = useState('')
  const [images, setImages] = useState<readonly FeedbackAttachment[]>([])
  const [isUploadLog, setUploadLog] = useState(false)
  const fault = useFault()

  const [isSending, submit] = useOnce(() => {
    // Text of spaces alone counts as empty, yet a valid reply is sent as typed, without trimming.
    if (!feedbackContent.trim()) return fault.tell(I18n.t('PLEASE_FILL_OUT_REQUIRED_FIELDS'))
    return sendToSupport(async () => {
      // The comment must get through first: if it fails, no log is sent and no success is shown.
      // The log isn't awaited, so it can't hold up the success page.
      await addComment(requestId, feedbackContent, { images })
      if (isUploadLog) sendLogBehind('', feedbackContent)
      showSent(navigation, { routeKey })
    })
  })

  return (
    <Page
      navigation={navigation}
      title={I18n.t('FEEDBACK_REPLY')}
      isChanged={Boolean(feedbackContent || images.length)}
      bottom={<MainButton name={I18n.t('APPLY_FOR_CANCELLATION')} busy={isSending} onPress={submit} />}
    >
      <Group>
        <WordsBox value={feedbackContent} onChange={setFeedbackContent} fault={fault} />
        <AttachmentRow title="UPLOAD_IMAGE_VIDEO" images={images} onChange={setImages} options={{ kind: 'mixed' }} />
        <LogRow isOn={isUploadLog} onChange={setUploadLog} />
      </Group>
    </Page>
  )
}
