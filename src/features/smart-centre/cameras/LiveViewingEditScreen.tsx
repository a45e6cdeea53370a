/*
 * Lets the user pick and order the cameras of the live view, with ShownPage doing the listing and
 * editing. The saved record holds only ids; the functions given here split it into shown and
 * hidden cameras, describe each entry and put an edited list back into a record. While the home is
 * only partly loaded, entries without a known device are kept at the end, so that saving doesn't
 * drop them.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenNavigation, ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { openThing } from '../../../things/cards/openThing'
import { getThingPicture } from '../../../things/cards/parts'
import type { Entry } from '../../../things/changes/mergeEdits'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { wholeHome } from '../../../things/model/wholeHome'
import { camerasOfHome } from '../core/homeRecord'
import { getRoomName } from '../core/rooms'
import { ShownPage } from '../core/ShownPage'
import { smartCenterStore } from '../core/smartCenterStore'
import { useModuleHeader } from '../core/useModuleHeader'

/**
 * Entry ids need not be strings, hence the conversion. The result is empty for a device that isn't
 * known.
 */
const findCamera = ({ id }: Entry) => ThingsStore.findDeviceEntityById(String(id))

/** Sets the page's header while the list isn't being edited; an edited list sets its own. */
function Header({ navigation }: { navigation: ScreenNavigation }) {
  // A hook can't be called conditionally, so it sits in a component that draws nothing and can be
  // mounted or left out.
  useModuleHeader(navigation, 'LiveViewing')
  return null
}

/** Lets the user choose which cameras the smart centre's live view shows, and in which order. */
export default observer(function LiveViewingEditScreen({ navigation }: ScreenProps<'LiveViewingEditScreen'>) {
  return (
    <ShownPage
      navigation={navigation}
      title={I18n.t('SMART_CENTER_MODULE_LIVE_VIEW')}
      header={<Header navigation={navigation} />}
      open={camerasOfHome}
      editText={I18n.t('SMART_SET_LIVE_VIEWING')}
      divide={(record) => {
        // With a record of A, B and C where B isn't found, the page lists A and C; if the user
        // swaps them in a partly loaded home, C, A, B is saved.
        const shown = record.filter(findCamera)
        const others = smartCenterStore.supportedCameras.filter(
          ({ deviceid }) => !shown.some(({ id }) => id === deviceid),
        )
        return { shown, hidden: others.map(({ deviceid }) => ({ id: deviceid })) }
      }}
      arrange={(record, shown) => (wholeHome() ? shown : [...shown, ...record.filter((one) => !findCamera(one))])}
      limit={{ count: smartCenterStore.MAX_COUNT_OF_LIVE_VIEWING, tip: 'MAX_COUNT_OF_LIVE_VIEWING_TIP' }}
      describe={(entry) => {
        const thing = findCamera(entry)
        return {
          id: String(entry.id),
          name: thing?.name ?? '',
          description: thing && getRoomName(thing),
          icon: thing && getThingPicture(thing),
        }
      }}
      onPress={(entry) => {
        const thing = findCamera(entry)
        if (thing) openThing(navigation, thing)
      }}
      parts={{
        shown: {
          title: I18n.t('SMART_CENTER_MODULE_LIVE_VIEW_SHOWN'),
          empty: I18n.t('SMART_CENTER_MODULE_LIVE_VIEW_NOT_SET_YET'),
        },
        hidden: {
          title: I18n.t('SMART_CENTER_MODULE_LIVE_VIEW_NOT_SHOWN'),
          empty: I18n.t(wholeHome() ? 'SMART_CENTER_MODULE_LIVE_VIEW_NO_DEVICES' : 'HOME_PARTLY_LOADED'),
        },
      }}
    />
  )
})
