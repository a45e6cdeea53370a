import { getMultiChannelActionStr } from '../history/switchRecords'
import { PROTOCOL } from '../protocol/PROTOCOL'
import { fresh } from './creators'
import { UnknownPicture } from './pictures'
import type { DeviceTemplate } from './template'

const mostChannels = 4

/** Stands in for device types that neither the app nor a plug-in knows. */
export const un_support_template: { default: DeviceTemplate } = {
  default: {
    name: 'unsupported',
    device: { size: 1, wave: ['wifi'] },
    icon: UnknownPicture,
    // `unsupportedItems` take their place: cards know the types, not the other way round
    listItemTemplate: { listItemComponent: () => null, standaloneRowListItemComponent: () => null },
    // it can be deleted, whether it answers or not
    detailTemplate: {
      name: 'Uiid_Unsupport_DetailScreen',
      screenProps: { isCameraBindAble: false, hiddenDeviceMask: true },
    },
    settingTemplate: {
      modifyScreen: 'ModifyNameScreen',
      operateRecordTemplate: {
        getActionDescStr: (record, tags) => getMultiChannelActionStr(record, mostChannels, tags),
      },
    },
    timerTemplate: {},
    protocolTemplate: { creator: fresh(PROTOCOL) },
  },
}
