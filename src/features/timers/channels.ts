import { I18n } from '../../core/texts/I18n'
import { DeviceHelper } from '../../things/model/DeviceHelper'
import type { Thing } from '../../things/model/Thing'
import type { Operation } from '../../things/timers/DeviceTimer'
import { chooseInSheet } from '../../ui/lists/openSheet'

/** The name of a channel. Some devices have more channels than their type, and name them in the operation. */
export const getChannelName = (thing: Thing, operation: Operation, outlet: number): string =>
  operation?.outletNames?.[outlet] ?? DeviceHelper.getDeviceChannelName(thing, outlet)

/** Lets the user choose one of these channels; undefined if they cancel. */
export const chooseChannel = (
  thing: Thing,
  operation: Operation,
  outlets: readonly number[],
  chosen: number,
): Promise<number | undefined> =>
  chooseInSheet({
    title: I18n.t('channel'),
    choices: outlets.map((id) => ({ id, name: getChannelName(thing, operation, id) })),
    picked: chosen,
  })

/** The note that explains why some channels aren't offered; undefined if all are. */
export const getLockNote = ({ timerData }: Thing): string | undefined =>
  timerData.getFreeOutlets().length < timerData.getOutletIndexs().length ? I18n.t('LOCK_TIMERS_DESC') : undefined
