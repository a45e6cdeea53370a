import { I18n } from '../../../core/texts/I18n'
import { StatusDeviceCard } from '../../../things/cards/cards'
import { SwitchRowListItemComponent } from '../../../things/cards/rows'
import { deviceType } from '../../../things/kits/deviceType'
import { inHub, type Item, listItems } from '../../../things/kits/lists'
import { later } from '../../../things/templates/later'
import { PanelPicture } from '../../../things/templates/pictures'
import { PIMRA_APP_PROTOCOL } from './protocol'

declare module '../../../things/templates/template' {
  interface SettingTemplate {
    /** Whether the device can be called. Its settings then open the list of calls. */
    callRecord?: boolean
  }
}

/** The state while the tablet is online. While it is offline, card and row say so themselves. */
const status = { getStatusText: () => I18n.t('ONLINE') }
const row: Item = (thing, navigation) => <SwitchRowListItemComponent {...{ thing, navigation, ...status }} />

/** A tablet on the wall that shows the home. */
export default deviceType({
  uiid: 223,
  name: 'Tablet dashboard',
  page: 'Uiid223_Pimra_App_DetailScreen',
  pageProps: {
    getCustomMaskDescs: () => [I18n.t('CHECK_PIMRA_IS_LOGIN_STATUS'), I18n.t('DEVICE_MASK_SCREEN_DESC_2')],
  },
  protocol: PIMRA_APP_PROTOCOL,
  icon: PanelPicture,
  device: { foreverHighlight: true, requestPriority: { wifi: 10 } },
  list: listItems((thing, navigation) => <StatusDeviceCard {...{ thing, navigation, ...status }} />, row),
  settings: {
    sharedForbidden: true,
    hiddenOTAComp: true,
    callRecord: true,
    customDeleteDialog: (_, onDelete, losses) =>
      void import('../../../ui/dialogs/askToDelete')
        .then(({ askToDelete }) => askToDelete({ desc: [I18n.t('DELETE_PIMRA_TIPS'), ...losses].join('\n\n') }))
        .then((isSure) => isSure && onDelete()),
  },
  scenes: later(async () => (await import('./scenes')).tabletScenes),
  features: ['VOICE_CALL', 'PIMRA_BATTERY', 'LIVE_VIDEO'],
  more: { supportServerParams: true, ...inHub(row) },
})
