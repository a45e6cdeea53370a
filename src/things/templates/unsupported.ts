import { getMultiChannelActionStr } from '../history/switchRecords'
import { PROTOCOL } from '../protocol/PROTOCOL'
import { fresh } from './creators'
import { UnknownPicture } from './pictures'
import type { DeviceTemplate } from './template'

const maxChannels = 4

/** The record for all device types that neither the app nor a plug-in knows. */
export const un_support_template: { default: DeviceTemplate } = {
  default: {
    name: 'unsupported',
    device: { size: 1, wave: ['wifi'] },
    icon: UnknownPicture,
    // `src/start` puts `unsupportedItems` here, as cards import the types
    listItemTemplate: { listItemComponent: () => null, standaloneRowListItemComponent: () => null },
    // it can be deleted, whether it answers or not
    detailTemplate: {
      name: 'Uiid_Unsupport_DetailScreen',
      screenProps: { isCameraBindAble: false, hiddenDeviceMask: true },
    },
    settingTemplate: {
      modifyScreen: 'ModifyNameScreen',
      operateRecordTemplate: {
        getActionDescStr: (record, tags) => getMultiChannelActionStr(record, maxChannels, tags),
      },
    },
    timerTemplate: {},
    protocolTemplate: { creator: fresh(PROTOCOL) },
  },
}
