import { handleAdvertising } from '../../../../connectivity/bluetooth/advertisingTransport'
import { LogUtil } from '../../../../core/log/LogUtil'
import { type DragSender, useDragSender } from '../../../../things/kits/pacer/DragSender'
import { defaultPace } from '../../../../things/kits/pacer/Pacer'
import type { Params } from '../../../../things/templates/template'
import type { Rgb } from '../../../../ui/colour/colour'
import { distance, getShown, join, type Setting } from '../../shared/settings'
import type { LISTENING_LIGHT_PROTOCOL } from '../protocols/LISTENING_LIGHT_PROTOCOL'
import { checkBlueToothState } from './bluetooth'
import { getLamps } from './sendCommand'

export interface LampSetting extends Setting {
  /** The exact colour that the user has chosen; `value` is the full colour that the lamp can show. */
  box?: Rgb
}

/** Milliseconds for which values are sent while the finger moves; the last one is sent for longer. */
const liveTime = 100

/** Sends the lamp's wake command, half a second before a change. */
async function wake(lamp: LISTENING_LIGHT_PROTOCOL): Promise<void> {
  const { wakeCommand, thing } = lamp
  if (!wakeCommand || thing.online) return
  const pressedAt = Date.now()
  for (const one of getLamps(lamp)) {
    const { error } = await handleAdvertising({ params: one.toggleIndex(wakeCommand), pressedAt })
    LogUtil.info('wake ', one.thing.deviceid, ' ', error)
  }
}

/** `held` is the user's present change: its other values are sent along, because a frame can need all of them. */
function getParams(lamp: LISTENING_LIGHT_PROTOCOL, setting: LampSetting, held?: LampSetting): Params {
  const tabs = lamp.getTabs()
  return tabs[setting.tab]!.toParams(setting, getShown(tabs, setting.tab, { ...held, ...setting }))
}

/** The change that the user is making, and a function that sends a new value. */
export interface LampDrag {
  drag: DragSender<LampSetting>
  set(setting: LampSetting, isLast: boolean): void
}

/** Sends the values of the page's controls to a lamp while the user moves them. */
export function useLampDrag(lamp: LISTENING_LIGHT_PROTOCOL): LampDrag {
  const { thing, pace = defaultPace } = lamp
  const drag: DragSender<LampSetting> = useDragSender<LampSetting>({
    thing,
    pace,
    distance,
    join: (before, next) => ({ ...join(before, next), box: next.box }),
    toParams(setting, isLast): Params {
      const params = getParams(lamp, setting, drag.held)
      return params['isProtocol'] && !isLast ? { ...params, timeout: liveTime } : params
    },
    onSettled: (sent) => sent?.box && lamp.last.save({ boxColor: sent.box }),
  })
  const set = (setting: LampSetting, isLast: boolean) => {
    if (!isLast) return drag.move(setting)
    void checkBlueToothState()
    void wake(lamp)
    drag.end(setting)
  }
  return { drag, set }
}
