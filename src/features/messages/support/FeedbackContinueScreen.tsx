import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { MainButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { useFault } from '../../../ui/rows/useFault'
import { AttachmentRow } from './AttachmentRow'
import { type FeedbackAttachment, uploadAttachments } from './attachments'
import { desk } from './desk'
import { LogRow } from './LogRow'
import { sendLogBehind } from './sendRequest'
import { tickets } from './tickets'
import { showSent, useSending } from './useSending'
import { WordsBox } from './WordsBox'

/** One more word on a request. */
export default function FeedbackContinueScreen({ navigation, route }: ScreenProps<'FeedbackContinueScreen'>) {
  const { requestId, routeKey } = route.params
  const [feedbackContent, setFeedbackContent] = useState('')
  const [images, setImages] = useState<readonly FeedbackAttachment[]>([])
  const [isUploadLog, setUploadLog] = useState(false)
  const fault = useFault()
  const [isSending, send] = useSending()

  const submit = async () => {
    if (!feedbackContent.trim()) return fault.tell(I18n.t('PLEASE_FILL_OUT_REQUIRED_FIELDS'))
    const isSent = await send(async (wish) => {
      const uploads = await uploadAttachments(images)
      const { id } = await desk.addComment(wish, requestId, feedbackContent, uploads)
      // what follows is the phone's own, and says nothing of whether the desk has it
      await tickets.setEnded(requestId, false)
      await tickets.setSameOrderMsg(requestId, id)
    })
    if (!isSent) return
    if (isUploadLog) sendLogBehind('', feedbackContent)
    showSent(navigation, { routeKey })
  }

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
