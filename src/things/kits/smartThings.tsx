import type { WsError } from '../../connectivity/socket/wsErrors'
import { ERROR_CODE_V2_MAP } from '../../core/errors/codes'
import { toast } from '../../ui/toasts/ToastUtil'
import { QXDeviceCard } from '../cards/cards'
import { StandaloneRowListItemComponent } from '../cards/rows'
import { listItems } from './lists'

// Devices that this partner's cloud drives for ours.

/** What one of a device's capabilities is asked to do. */
export interface Order {
  component: 'main'
  capability: string
  command: string
  arguments: unknown[]
}
export const order = (capability: string, command: string, ...args: unknown[]): Order => ({
  component: 'main',
  capability,
  command,
  arguments: args,
})

/** How commands end that the partner refuses. */
export const smartThingsError: Record<string, WsError> = {
  LINK_EXPIRED: {
    error: ERROR_CODE_V2_MAP.ERROR_CODE_V2_MAP_ACCESS_TOKEN_ERROR,
    msg: 'the partner no longer takes the link',
    defaultHandler: () => toast('SMARTTHINGS_INVALID_RELINK'),
  },
}

/** The partner tells how a device stands only when asked, so a list has nothing to turn over. */
export const statelessItems = listItems(
  (thing, navigation) => <QXDeviceCard {...{ thing, navigation }} toggleAble isStateless />,
  (thing, navigation) => <StandaloneRowListItemComponent {...{ thing, navigation }} toggleAble isStateless />,
)
