import { observer } from 'mobx-react-lite'
import { Fragment } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { QuietButton } from '../../../ui/page/Buttons'
import { EmptyState } from '../../../ui/small/EmptyState'
import { useDetail } from '../../detail/detailContext'
import { DeviceHelper } from '../../model/DeviceHelper'
import type { Thing } from '../../model/Thing'
import { addSubDevice, findSubDevices, mayAddSubDevice } from './subDevices'

/** How many a hub has, and how many of them answer: the words of its page. */
export function describeSubDevices(hub: Thing): { word: string; note?: string; isUsed: boolean } {
  const things = findSubDevices(hub)
  const online = things.filter((thing) => DeviceHelper.isOnline(thing)).length
  return {
    word: `${I18n.t('ADDED_DEVICES')} ${things.length}`,
    ...(things.length > 0 && { note: `${I18n.t('ONLINE_DEVICES')} ${online}` }),
    isUsed: online > 0,
  }
}

interface Props {
  /** How to get the first one. */
  desc?: string
  /** They come by a way of the hub's own. */
  findsThem?: boolean
}
/** The devices behind a hub on its page, and the way to bring more. */
export const SubDeviceList = observer(function SubDeviceList({ desc, findsThem }: Props) {
  const { thing, navigation } = useDetail()
  const styles = listStyles.use()
  const things = findSubDevices(thing)
  const mayAdd = !findsThem && mayAddSubDevice(thing)
  const add = () => addSubDevice(thing, navigation)
  if (!things.length)
    return (
      <EmptyState
        drawing="noDevices"
        title={I18n.t('NO_SUB_DEVICES')}
        desc={desc}
        {...(mayAdd && { buttonText: I18n.t('ADD'), onPress: add })}
      />
    )
  return (
    <View style={styles.list}>
      {things.map((device) => {
        const { standaloneRowListItemComponent: inHub, listItemTemplate } = device.template
        return (
          <Fragment key={device.deviceid}>
            {(inHub ?? listItemTemplate).standaloneRowListItemComponent(device, navigation)}
          </Fragment>
        )
      })}
      {mayAdd && <QuietButton name={I18n.t('ADD')} onPress={add} />}
    </View>
  )
})

const listStyles = createStyles(() => ({ list: { gap: HorizontalSize(20) } }))
