/*
 * Shows who has one device and lets the user end a share by swiping its row. The receivers come
 * from DeviceShareStore, which is read anew when the page opens, and as the page is an observer,
 * it redraws when they change. A press on a row opens the share itself.
 */
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { PersonRow } from '../../../things/sharing/PersonRow'
import { MainButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { useOpenRow } from '../../../ui/rows/SwipeRow'
import { EmptyState } from '../../../ui/small/EmptyState'
import { DeviceShareStore, getReceivers } from './DeviceShareStore'
import { endShares } from './manage'

/** Lists the people with whom a device is shared. The button shares it with another person. */
export default observer(function ShareDeviceToUserListScreen(props: ScreenProps<'ShareDeviceToUserListScreen'>) {
  const { navigation, route } = props
  const thing = useCurrentThing(route.params.thing, navigation)
  const { deviceid, name } = thing
  // Shared by all rows: each reports through onOpen when it is swiped open, and `end` closes the
  // open one.
  const rows = useOpenRow()
  useEffect(() => void DeviceShareStore.read(), []) // another phone may have changed them
  const receivers = getReceivers(deviceid)
  // The row closes whether or not the share has ended, so that it isn't left open after a failure.
  const end = async (person: (typeof receivers)[number]) => {
    const hasEnded = await endShares({ deviceids: [deviceid], person })
    rows.close()
    // Asks the store again, as `receivers` still holds the list from the render before the
    // request. Of two people, ending one leaves a length of 1 and the page stays; ending the other
    // gives 0 and it closes.
    if (hasEnded && !getReceivers(deviceid).length) navigation.goBack()
  }
  return (
    <Page
      navigation={navigation}
      title={I18n.t('FEEDBACK_SUBOPTION_12')}
      bottom={
        <MainButton
          name={I18n.t('SHARE_ANOTHER')}
          onPress={() => navigation.push('AddDeviceShareAccessScreen', { thing })}
        />
      }
    >
      {receivers.length ? (
        <Group title={name}>
          {receivers.map((person) => (
            <PersonRow
              key={person['apikey']}
              person={person}
              endless={I18n.t('SHARE_FOREVER')}
              onPress={() => navigation.push('DeviceShareManage', { deviceid, apikey: person['apikey'] })}
              onRemove={() => void end(person)}
              onOpen={rows.onOpen}
            />
          ))}
        </Group>
      ) : (
        <EmptyState title={I18n.t('SHARE_OVER')} />
      )}
    </Page>
  )
})
