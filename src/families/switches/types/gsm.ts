import { oneChannelItemsWithQuietRow, onOffTimers } from '../parts'
import { switchType } from '../switchType'

/** A switch with a SIM card, for places without Wi-Fi. */
export const gsm = switchType({
  uiid: 24,
  name: '单通道协议GSM开关-default',
  printName: 'uiid_24_template',
  screen: 'Uiid24_SingleChannel_DetailScreen',
  device: { wave: ['gsm'] },
  features: ['PULSE', 'START_UP', 'PUSH_NOTIFY', 'SHOW_ON_THE_APPLE_WATCH', 'ICCID_ABILITY'],
  parts: {
    listItemTemplate: oneChannelItemsWithQuietRow,
    timerTemplate: { ...onOffTimers, forbiddenDuration: true },
  },
})
