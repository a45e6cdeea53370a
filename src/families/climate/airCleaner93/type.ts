/*
 * Describes the air cleaner with uiid 93 to the program, joining its protocol and picture with the
 * shared list, timer and widget parts for simple switches.
 */
import { deviceType } from '../../../things/kits/deviceType'
import { oneChannelItems } from '../../../things/kits/lists'
import { oneSwitch } from '../../../things/kits/onWidgets'
import { onOffTimers } from '../../../things/kits/timers'
import { AirCleanerPicture } from '../appliance/pictures'
import { AIR_CLEANER_93_PROTOCOL } from './protocol'

/**
 * Only these four parts of the shared timers are taken over; `outletAble` is set to false beside
 * them.
 */
const { operation, operationComponent, listItemDescription, timerScreenDescription } = onOffTimers

export default deviceType({
  uiid: 93,
  name: '航天宏达空气净化器-default',
  page: 'Uiid93_AirCleaner_DetailScreen',
  protocol: AIR_CLEANER_93_PROTOCOL,
  icon: AirCleanerPicture,
  list: oneChannelItems,
  features: ['S_LED'],
  timers: {
    operation,
    operationComponent,
    listItemDescription,
    timerScreenDescription,
    outletAble: false,
  },
  more: oneSwitch,
})
