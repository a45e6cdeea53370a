import { useState } from 'react'
import { I18n } from '../../../core/texts/I18n'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'

const questions = [
  { ask: 'CAMERA_GATEWAY_ASK_ADD', tell: 'CAMERA_GATEWAY_TELL_ADD' },
  { ask: 'CAMERA_GATEWAY_ASK_DARK', tell: 'CAMERA_GATEWAY_TELL_DARK' },
  { ask: 'CAMERA_GATEWAY_ASK_SLOW', tell: 'CAMERA_GATEWAY_TELL_SLOW' },
] as const

/** Frequent questions about a gateway's cameras. A press opens the answer. */
export function Questions() {
  const [open, setOpen] = useState<string>()
  return (
    <Group title={I18n.t('CAMERA_GATEWAY_FAQ_QUESTION')}>
      {questions.map(({ ask, tell }) => (
        <Row
          key={ask}
          name={I18n.t(ask)}
          description={open === ask ? I18n.t(tell) : undefined}
          arrow={open !== ask}
          onPress={() => setOpen(open === ask ? undefined : ask)}
        />
      ))}
    </Group>
  )
}
