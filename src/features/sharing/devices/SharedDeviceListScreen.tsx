/*
 * Shows the device names carried by a message, read straight from the route's parameters with no
 * store involved.
 */
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { toList, toText } from '../../../core/util/outside'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { RowList } from '../../../ui/page/RowList'
import { EmptyState } from '../../../ui/small/EmptyState'

/** Lists the devices that a message about a share names. */
export default function SharedDeviceListScreen({ navigation, route }: ScreenProps<'SharedDeviceListScreen'>) {
  // The message comes from outside, so no step of the path is taken for granted, and an entry may
  // be null or lack a name. Rows are therefore keyed by place, not by anything in the entry.
  const devices = toList<{ name?: unknown } | null>(route.params?.itemParams?.message?.deviceList)
  return (
    <Page navigation={navigation} title={I18n.t('HAS_SHARED_DEVICE')} scrolls={false}>
      <RowList
        data={devices.map((device, place) => ({ name: toText(device?.name), id: String(place) }))}
        getKey={({ id }) => id}
        renderRow={({ name }) => <Row name={name} />}
        empty={<EmptyState title={I18n.t('LIST_IS_EMPTY')} />}
      />
    </Page>
  )
}
