/*
 * Shows the state of a camera's storage card and switches recording to it on and off. Two objects
 * that live as long as the page hold the state: `StorageCard` knows the card, and
 * `LocalRecording`, which is given that card, knows the switch. Both are refreshed together, and
 * the rows are derived from the two on each render. From here the user reaches the recording
 * times, the list of recordings and formatting.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { createStyles } from '../../../core/look/createStyles'
import type { ScreenProps } from '../../../core/module'
import { I18n, writeNumber } from '../../../core/texts/I18n'
import { useFresh } from '../../../things/changes/useFresh'
import { toCurrent, useCurrentThing } from '../../../things/model/useCurrentThing'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { Spinner } from '../../../ui/small/Spinner'
import { QXText } from '../../../ui/text/QXText'
import type { CardRecord } from '../shared/checkoutSDCard'
import { NoAnswer } from '../shared/NoAnswer'
import { FormatRow } from './FormatRow'
import { LocalRecording } from './LocalRecording'
import { ownersOnly } from './ownersOnly'
import { StorageCard } from './StorageCard'

/** Writes a size that a camera reports as "29.72G" as "29.72 GB". */
const writeSize = (size: number | string) =>
  String(size).replace(/^([\d.]+)G$/, (_, number: string) => `${writeNumber(number)} GB`)

function CardRows({ card, isWaiting }: { card: CardRecord; isWaiting: boolean }) {
  const styles = cardStyles.use()
  // The dash stands in only for an undefined `status`; an empty string would be shown as it is.
  const { status = '-', total, free, lessSizeText, errorText } = card
  const state = isWaiting ? (
    <Spinner accessibilityLabel={I18n.t('LOADING')} />
  ) : (
    <QXText role="value" style={errorText && styles.fault}>
      {status}
    </QXText>
  )
  return (
    <Group>
      <Row name={I18n.t('TFCARD_STATUS')} description={lessSizeText} control={state} />
      <Row name={I18n.t('TFCARD_TOTAL_SIZE')} value={writeSize(total)} />
      <Row name={I18n.t('TFCARD_REMAIN_SIZE')} value={writeSize(free)} />
    </Group>
  )
}

/** Settings for recording to the camera's storage card. */
export default observer(function IOTCameraLocalRecordSettingScreen(
  props: ScreenProps<'IOTCameraLocalRecordSettingScreen'>,
) {
  const { navigation, route } = props
  const { did, sdStatus, setSdStatus } = route.params
  const thing = useCurrentThing(route.params.thing, navigation)
  // The initializer runs on the first render only, so there is one `StorageCard` per visit,
  // starting with the card the route brought along. `getThing` looks the thing up when it is
  // called; handing over `thing` itself would tie the storage to the one from the first render.
  const [storage] = useState(
    () => new StorageCard({ did, card: sdStatus, onCard: setSdStatus, getThing: () => toCurrent(thing) }),
  )
  // Must come after `storage`, and must get the same object that the rows read, so that both judge
  // by one card.
  const [recording] = useState(() => new LocalRecording(did, storage))
  // changes by other phones, and a removed card, aren't reported
  useFresh(storage.refresh)
  useFresh(recording.refresh)
  // Either object may be the silent one, so both ask again.
  const retry = () => {
    void storage.retry()
    void recording.retry()
  }
  const { card, isUsable } = storage
  // Without a usable card the switch shows off, even if the camera still has recording turned on.
  const isRecord = isUsable && recording.isRecord
  const isSilent = storage.isSilent || recording.hasFailed
  const disabledForGuests = ownersOnly(thing)
  // The switch is busy until its value can be set, but not once the camera is silent, or it would
  // seem to load beside the notice that there is no answer. The recording mode can be opened only
  // while recording is off. The note about this is left out for users who can't change the switch
  // anyway.
  return (
    <Page navigation={navigation} title={I18n.t('IOT_CAMERA_LOCAL_RECORD_SWITCH_TITLE')}>
      {isSilent && <NoAnswer onRetry={retry} />}
      <CardRows card={card} isWaiting={storage.isWaiting} />
      <Group note={isRecord && !disabledForGuests && I18n.t('CAMERA_MODE_RESTS')}>
        <Row
          name={I18n.t('IOT_CAMERA_LOCAL_RECORD_SWITCH_TITLE')}
          on={isRecord}
          busy={!recording.canSet && !isSilent}
          onToggle={recording.record}
          {...disabledForGuests}
        />
        {DeviceFunctionCreator.isSupportLocalRecordMode(thing) && (
          <Row
            name={I18n.t('RECORD_MODE')}
            disabled={!isUsable || isRecord}
            onPress={() => navigation.push('IOTCameraRECModeScreen', { did })}
            {...disabledForGuests}
          />
        )}
      </Group>
      <Group>
        <Row
          name={I18n.t('IOT_CAMERA_LOCAL_RECORD_BTN_TITLE')}
          disabled={!isUsable}
          onPress={() => navigation.push('IOTCameraRecordListScreen', { did })}
        />
        <FormatRow {...{ navigation, thing, storage }} />
      </Group>
    </Page>
  )
})

const cardStyles = createStyles((colors) => ({
  fault: { color: colors.errorTextColor },
}))
