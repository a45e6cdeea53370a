/*
 * Shows the naming page of a single device and saves what the user changed in it. `useStart`
 * supplies the values the page opens with, `FinishPage` collects the name and place, and `finish`
 * sends them to the cloud and then closes the page. The icon row is a child of `FinishPage` with
 * its own state, and its choice takes no part in `finish`. The page is closed from code only while
 * it has the focus, so a late reply can't close a page the user has opened since.
 */
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { closeAll } from '../../../core/navigation/navigation'
import { hasRoute } from '../../../core/registry'
import { I18n } from '../../../core/texts/I18n'
import { WidgetIconTypes } from '../../../connectivity/devices/iconTypes'
import { tellCloudFailure } from '../../../things/changes/stored'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { isSupportChannelSplit } from '../../../things/split/SplitChannelStore'
import { getDeviceIconName } from '../../../things/templates/pictures'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { Row } from '../../../ui/page/Row'
import { toast } from '../../../ui/toasts/ToastUtil'
import FinishPage, { type Changed } from './FinishPage'
import type { Place } from './place'
import { getFields, isNameUsable, isOnline, loadHome, saveDevice } from './saveDevice'
import { useStart } from './useStart'

/**
 * The row for the icon is rendered only if this route is registered.
 */
const iconChooser = 'PairShowIconTypeScreen'

function IconRow({ deviceid, navigation }: Pick<ScreenProps, 'navigation'> & { deviceid: string }) {
  const thing = ThingsStore.findDeviceEntityById(deviceid)
  // A local copy of the icon, which the chooser changes through `setValue`, so the row shows the
  // new picture at once. It is `undefined` for a device that isn't in the store or has no icon
  // tag, and the row's value is then empty.
  const [icon, setIcon] = useState<number | string | undefined>(thing?.tags.deviceIconType)
  // Both are required: the device is split into channels and supports it. This one flag picks the
  // lookup of pictures, the route and the `type` param, which have to agree.
  const isSplit = Boolean(thing?.isSplitChannelDevice && isSupportChannelSplit(thing))
  const supportIconTypeArr =
    thing && WidgetIconTypes[isSplit ? 'getIfSupportMutileIconType' : 'getIfSupportIconType'](thing.uiid)
  if (thing && !supportIconTypeArr) return null // its type has only one picture
  const open = () => {
    if (!thing) return toast('operat_fail_retry')
    navigation.navigate(isSplit ? 'PairShowIconTypesSelectChannelScreen' : iconChooser, {
      thing,
      supportIconTypeArr,
      setValue: setIcon,
      onPressSave: () => undefined,
      type: isSplit ? 'mutileChannel' : 'singleChannel',
    })
  }
  return (
    <Row name={I18n.t('PAIR_ICON')} value={icon === undefined ? '' : getDeviceIconName(icon).name} onPress={open} />
  )
}

/** Asks for the name, room and icon of a device behind a hub. */
export default function MatterSubDeviceRenameScreen(props: ScreenProps<'MatterSubDeviceRenameScreen'>) {
  const { navigation, route } = props
  const { deviceid, defaultName, isSubDevice } = route.params
  const start = useStart(deviceid, defaultName)
  const close = () => {
    loadHome()
    if (navigation.isFocused()) closeAll(navigation)
  }
  const finish = async (name: string, place: Place, changed: Changed): Promise<void> => {
    if (!isOnline() || !isNameUsable(name)) return
    // With nothing changed there is no request; the home is loaded and the page closes.
    if (!changed.name && !changed.place) return close()
    const fields = getFields(deviceid, name, place, start.place)
    const reply = await saveDevice('UPDATE_DEVICE_INFO', fields, changed, navigation.isFocused)
    // This must come before the next check, since `undefined` and `false` are both falsy and only
    // `false` is to be told as a cloud failure.
    if (reply === undefined) return
    if (!reply) return tellCloudFailure(reply)
    // The cloud has answered but refused. The page stays open under the dialog and closes when the
    // user confirms.
    if (reply.error !== 0)
      return void DialogUtil.createNormalDialog({ desc: I18n.t('RENAME_FAIL'), confirmCallBack: close })
    if (!navigation.isFocused()) return // the user has gone back while it was being saved
    if (isSubDevice) navigation.goBack()
    else closeAll(navigation)
  }
  return (
    <FinishPage start={start} navigation={navigation} onFinish={finish}>
      {hasRoute(iconChooser) && <IconRow deviceid={deviceid} navigation={navigation} />}
    </FinishPage>
  )
}
