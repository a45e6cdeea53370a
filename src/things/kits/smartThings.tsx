import type { WsError } from '../../connectivity/socket/wsErrors'
import { ERROR_CODE_V2_MAP } from '../../core/errors/codes'
import { toast } from '../../ui/toasts/ToastUtil'
import { QXDeviceCard } from '../cards/cards'
import { StandaloneRowListItemComponent } from '../cards/rows'
import { listItems } from './lists'

// For devices that are controlled through the cloud of the partner SmartThings.

/** A command to one of the device's capabilities. */
export interface SmartThingsCommand {
  component: 'main'
  capability: string
  command: string
  arguments: unknown[]
}
/** Creates a `SmartThingsCommand`. */
export const createCommand = (capability: string, command: string, ...args: unknown[]): SmartThingsCommand => ({
  component: 'main',
  capability,
  command,
  arguments: args,
})

/** The result of a command that the partner refuses. */
export const smartThingsError: Record<string, WsError> = {
  LINK_EXPIRED: {
    error: ERROR_CODE_V2_MAP.ERROR_CODE_V2_MAP_ACCESS_TOKEN_ERROR,
    msg: 'the partner no longer takes the link',
    defaultHandler: () => toast('SMARTTHINGS_INVALID_RELINK'),
  },
}

/** The entries of these devices in lists. They have no switch, as the partner reports a device's state only when asked. */
export const statelessItems = listItems(
  (thing, navigation) => <QXDeviceCard {...{ thing, navigation }} toggleAble isStateless />,
  (thing, navigation) => <StandaloneRowListItemComponent {...{ thing, navigation }} toggleAble isStateless />,
)
