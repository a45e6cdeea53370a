import { I18n } from '../../../core/texts/I18n'
import { MessageCircle, Send, Users } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import { type CardWay, SHARE_TYPE } from './cards'

/** The chat apps in which a card can be sent. */
export const cardWays = [
  { id: SHARE_TYPE.WE_CHAT, name: 'WeChat', icon: MessageCircle },
  { id: SHARE_TYPE.WHATSAPP, name: 'WhatsApp', icon: Send },
] as const

/** Shares by a card in a chat app, without knowing the receiver's account. */
export function CardWays({ onPress, onSeveral }: { onPress(way: CardWay): void; onSeveral?(): void }) {
  return (
    <Group title={I18n.t('SHARE_BY_CARD')}>
      {cardWays.map(({ id, ...way }) => (
        <Row key={id} {...way} arrow={false} onPress={() => onPress(id)} />
      ))}
      {onSeveral && <Row icon={Users} name={I18n.t('SHARE_FOR_SEVERAL')} onPress={onSeveral} />}
    </Group>
  )
}
