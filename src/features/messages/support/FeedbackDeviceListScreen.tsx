/*
 * Lists the user's devices and hands the chosen one to the screen that opened this list. The
 * result travels through the `submitSelectedDevice` callback in the route's parameters, after
 * which this screen closes itself. Without devices the list shows a notice instead.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { NoDevices } from '../../../things/cards/NoDevices'
import { getThingPicture } from '../../../things/cards/parts'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { RowList } from '../../../ui/page/RowList'

/** Chooses the device that a request is about. */
export default observer(function FeedbackDeviceListScreen({
  navigation,
  route,
}: ScreenProps<'FeedbackDeviceListScreen'>) {
  const { submitSelectedDevice } = route.params
  const choose = ({ name, deviceid, uiid, fwVersion }: Thing) => {
    // Only the name and three identifying fields are handed over, not the live `Thing`, so the
    // form holds a plain record. `NewFeedBackScreen` passes its state setter here.
    submitSelectedDevice({ name, serverThing: { deviceid, uiid, fwVersion } })
    navigation.goBack()
  }
  return (
    <Page navigation={navigation} title={I18n.t('RELATED_DEVICE')} scrolls={false}>
      <RowList
        data={ThingsStore.getDevices()}
        getKey={({ deviceid }) => deviceid}
        renderRow={(thing) => (
          <Row icon={getThingPicture(thing)} name={thing.name} arrow={false} onPress={() => choose(thing)} />
        )}
        empty={<NoDevices title={I18n.t('FEEDBACK_NO_DEVICES')} />}
      />
    </Page>
  )
})
