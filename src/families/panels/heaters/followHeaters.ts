/*
 * Works through the remembered `heaterOff` entries once their heaters can be judged and reached.
 * An entry from the present connection is finished without a question; one from an earlier
 * connection, or a late one, goes to the user first.
 */
import { WsManager } from '../../../connectivity/socket/WsManager'
import { due } from '../../../core/due/due'
import { I18n } from '../../../core/texts/I18n'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import { freshness } from '../../../things/model/freshness'
import { homeStore } from '../../../things/model/HomeStore'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { findStillOn, type HeaterOff, isDue, switchOff, turnOffUncontrolled } from './switchOff'

const askToTurnOff = ({ name }: Thing): Promise<boolean> =>
  DialogUtil.askWarnDialog({
    title: I18n.t('HEATER_STILL_ON', { name }),
    desc: I18n.t('HEATER_STILL_ON_DESC'),
    cancelText: I18n.t('HEATER_LEAVE_ON'),
    confirmText: I18n.t('HEATER_TURN_OFF'),
  })

async function askAndTurnOff(detail: HeaterOff): Promise<boolean> {
  const found = await findStillOn(detail)
  // Asks only if something is still on, and turns off just what was found in `left`.
  if (found && (await askToTurnOff(found.device))) await switchOff(detail.heater, found.left)
  return true // if it can't be turned off now, `switchOff` has remembered it anew
}

/**
 * Turns off heaters that are still on, or asks the user first: see `switchOff.ts`. Returns how to stop.
 */
export const followHeaters = (): (() => void) =>
  due.follow('heaterOff', {
    canFinish({ detail }) {
      // Another home's entry waits until that home is open, and states count only once all have
      // been heard.
      if (homeStore.currentHome.id !== detail.home || !freshness.hasHeardAll || !isDue(detail)) return false
      const device = ThingsStore.findDeviceEntityById(detail.heater)
      // A heater that is gone can finish, too, or its entry would wait forever.
      return !device || DeviceHelper.isOnline(device)
    },
    // A changed `readySince` means the connection broke in between.
    finish: ({ detail }) =>
      (detail.connectedSince === WsManager.readySince ? turnOffUncontrolled : askAndTurnOff)(detail),
    late: ({ detail }) => askAndTurnOff(detail),
  })
