import { I18n } from '../../core/texts/I18n'
import { DeviceHelper } from '../../things/model/DeviceHelper'
import type { Thing } from '../../things/model/Thing'
import type { Operation } from '../../things/timers/DeviceTimer'
import { chooseInSheet } from '../../things/scenes/pickers/chooseInSheet'

/** Some families name channels beyond those of the type in the operation. */
export const getChannelName = (thing: Thing, operation: Operation, outlet: number): string =>
  operation?.outletNames?.[outlet] ?? DeviceHelper.getDeviceChannelName(thing, outlet)

export const chooseChannel = (
  thing: Thing,
  operation: Operation,
  outlets: readonly number[],
  chosen: number,
): Promise<number | undefined> =>
  chooseInSheet({
    title: I18n.t('channel'),
    options: outlets.map((value) => ({ value, name: getChannelName(thing, operation, value) })),
    chosen,
  })
