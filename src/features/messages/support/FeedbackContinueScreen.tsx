import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { MainButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { useOnce } from '../../../ui/touch/useOnce'
import { useFault } from '../../../ui/rows/useFault'
import { AttachmentRow } from './AttachmentRow'
import { type FeedbackAttachment, uploadAttachments } from './attachments'
import { desk } from './desk'
import { LogRow } from './LogRow'
import { sendLogBehind } from './sendRequest'
import { tickets } from './tickets'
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
    if (!feedbackContent.trim()) return fault.tell(I18n.t('PLEASE_FILL_OUT_REQUIRED_FIELDS'))
    return sendToSupport(async () => {
      const { id } = await desk.addComment(requestId, feedbackContent, await uploadAttachments(images))
      await tickets.setEnded(requestId, false)
      await tickets.setSameOrderMsg(requestId, id)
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
