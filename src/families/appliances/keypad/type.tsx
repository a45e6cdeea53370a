/*
 * Describes the keypad as a device type, joining its protocol, page, picture, list forms and
 * settings. Its own texts sit inside functions, so they are looked up when asked for and not while
 * the module loads.
 */
import { I18n } from '../../../core/texts/I18n'
import { QXDeviceCard } from '../../../things/cards/cards'
import { ToggleRowListItemComponent } from '../../../things/cards/rows'
import { deviceType } from '../../../things/kits/deviceType'
import { listItems } from '../../../things/kits/lists'
import { KeypadPicture } from '../pictures'
import { KEYBOARD_PROTOCOL } from './protocol'

export default deviceType({
  uiid: 156,
  name: 'Keypad',
  page: 'Uiid156_Keyboard_DetailScreen',
  pageProps: { getCustomMaskDescs: () => [I18n.t('KEYBOARDOFFLINETIPS')] },
  protocol: KEYBOARD_PROTOCOL,
  icon: KeypadPicture,
  device: { mdnsSupport: false },
  list: listItems(
    (thing, navigation) => <QXDeviceCard {...{ thing, navigation }} />,
    (thing, navigation) => <ToggleRowListItemComponent {...{ thing, navigation }} />,
  ),
  settings: {
    hiddenOTAComp: true,
    sharedForbidden: true,
    hiddenInShareableList: () => true,
    // As a plain string this would keep the language that was set at load time.
    deleteDeviceTitle: () => I18n.t('DELETE_KEYBOARD_DATA_WILL_REMOVE'),
  },
})
