/*
 * Ends the pairing of a bridge: it lists the devices behind it and opens the naming page for the
 * one that is tapped. The route brings the devices found when the page was opened and the number
 * still missing; both the button and going back close the whole pairing.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { closeAll } from '../../../core/navigation/navigation'
import { I18n } from '../../../core/texts/I18n'
import { findCurrent } from '../../../things/model/useCurrentThing'
import { getDeviceIcon } from '../../../things/templates/pictures'
import { MainButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { EmptyState } from '../../../ui/small/EmptyState'
import { PageHead } from '../PageHead'
import { useBack } from '../useBack'

/** The devices that a bridge has brought along; each can be given its name. Also says how many couldn't be added. */
export default observer(function MatterSubDeviceManagerScreen({
  navigation,
  route,
}: ScreenProps<'MatterSubDeviceManagerScreen'>) {
  // The opener passes the announced count minus the found one: 5 announced and 3 found give 2.
  // More found than announced gives a negative number, which the `> 0` below treats like none
  // missing.
  const { deviceList, missing = 0 } = route.params
  // A device for which `findCurrent` gives nothing becomes an empty array, so it drops out of the
  // list.
  const things = deviceList.flatMap((thing) => findCurrent(thing) ?? [])
  // Either false or the two texts. With no devices to show, the texts replace the plain empty
  // message; the note under the group uses them whether or not there are rows.
  const failure = missing > 0 && {
    title: I18n.t('MATTER_SOME_MISSING', { count: missing }),
    desc: I18n.t('MATTER_ADD_BRIDGE_AGAIN'),
  }
  const leave = () => void closeAll(navigation)
  useBack(navigation, leave, I18n.t('MATTER_SUB_DEVICE_LIST'))
  return (
    <Page bottom={<MainButton name={I18n.t('FINISH')} onPress={leave} />}>
      {things.length ? (
        <PageHead title={I18n.t('FOUND_DEVICE')} text={I18n.t('MATTER_SUB_DEVICE_TEXT')} />
      ) : (
        <EmptyState drawing="noDevices" {...(failure || { title: I18n.t('MATTER_NO_SUB_DEVICES') })} />
      )}
      <Group note={failure && `${failure.title}\n${failure.desc}`}>
        {things.map((thing) => (
          <Row
            key={thing.deviceid}
            icon={getDeviceIcon(thing.tags.deviceIconType ?? 'default', thing.icon)}
            name={thing.name}
            onPress={() =>
              navigation.navigate('MatterSubDeviceRenameScreen', {
                deviceid: thing.deviceid,
                defaultName: thing.name,
                isSubDevice: true,
              })
            }
          />
        ))}
      </Group>
    </Page>
  )
})
