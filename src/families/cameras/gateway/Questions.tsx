/*
 * Lists fixed questions as rows and shows an answer in the row that was pressed. The open
 * question's text key is the only state, so opening one closes another.
 */
import { useState } from 'react'
import { I18n } from '../../../core/texts/I18n'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'

const questions = [
  { question: 'CAMERA_GATEWAY_ASK_ADD', answer: 'CAMERA_GATEWAY_TELL_ADD' },
  { question: 'CAMERA_GATEWAY_ASK_DARK', answer: 'CAMERA_GATEWAY_TELL_DARK' },
  { question: 'CAMERA_GATEWAY_ASK_SLOW', answer: 'CAMERA_GATEWAY_TELL_SLOW' },
] as const

/** Frequent questions about a gateway's cameras. A press opens the answer. */
export function Questions() {
  // Undefined while all answers are closed; pressing the open question brings it back to that.
  const [open, setOpen] = useState<string>()
  return (
    <Group title={I18n.t('CAMERA_GATEWAY_FAQ_QUESTION')}>
      {questions.map(({ question, answer }) => (
        <Row
          key={question}
          name={I18n.t(question)}
          description={open === question ? I18n.t(answer) : undefined}
          arrow={open !== question}
          onPress={() => setOpen(open === question ? undefined : question)}
        />
      ))}
    </Group>
  )
}
