import { Clock, MessageSquare, Power, PowerOff, RefreshCw, Repeat, Settings, Timer } from '../../ui/icons'

/** The pictures that devices' pages share. */
export const DEVICE_LIST_IMG = {
  SINGLE_CHANNEL_SOCKET_TIMING: Clock,
  SINGLE_CHANNEL_SOCKET_DELAYED: Timer,
  SINGLE_CHANNEL_SOCKET_CYCLE_TIMING: Repeat,
  SINGLE_CHANNEL_SOCKET_SET: Settings,
  SINGLE_CHANNEL_SOCKET_RETRY: RefreshCw,
  SINGLE_CHANNEL_SOCKET_FEEDBACK: MessageSquare,
  Multi_CHANNEL_SOCKET_ALL_ON: Power,
  Multi_CHANNEL_SOCKET_ALL_OFF: PowerOff,
}
