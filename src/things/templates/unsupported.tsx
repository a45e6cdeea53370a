/*
 * Describes a device of unknown type with one channel, Wi-Fi, a details screen, a screen for its
 * name and `PROTOCOL`. Its timer template is empty, so such a device has no timer actions.
 */
import { I18n } from '../../core/texts/I18n'
import { QXText } from '../../ui/text/QXText'
import type { Thing } from '../model/Thing'
import { PROTOCOL } from '../protocol/PROTOCOL'
import { fresh } from './creators'
import type { DeviceTemplate } from './template'

/**
 * Serves both row layouts; in English a row reads "Lamp-Not supported yet".
 */
const nameOnly = ({ name }: Thing) => (
  <QXText numberOfLines={1}>
    {name}-{I18n.t('DEVICE_NOT_SUPPORT_TITLE')}
  </QXText>
)

/** Stands in for device types that neither the app nor a plug-in knows. */
export const un_support_template: { default: DeviceTemplate } = {
  default: {
    name: 'unsupported',
    device: { size: 1, wave: ['wifi'] },
    listItemTemplate: { listItemComponent: nameOnly, standaloneRowListItemComponent: nameOnly },
    detailTemplate: { name: 'Uiid_Unsupport_DetailScreen', screenProps: { isCameraBindAble: false } },
    settingTemplate: { modifyScreen: 'ModifyNameScreen' },
    timerTemplate: {},
    protocolTemplate: { creator: fresh(PROTOCOL) },
  },
}
