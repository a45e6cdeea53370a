/*
 * Lists the devices that the user has lent and those received from others, in two tabs. The lists,
 * the tab and the chosen home live in `DeviceShareStore`; this screen starts the reading and
 * observes the results. Until the store has read everything, the lent tab falls back to the
 * devices of the current home, so it can show rows while the full list is loading or has failed.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useLayoutEffect } from 'react'
import { isNoticeOpen, readClosedNotices } from '../../../connectivity/content/closedNotices'
import { directionalPushManager } from '../../../connectivity/content/directionalPush'
import type { DirectionalNotice } from '../../../connectivity/http/requests/region'
import type { ScreenProps } from '../../../core/module'
import { useFocused } from '../../../core/navigation/useFocused'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { I18n } from '../../../core/texts/I18n'
import { isolate } from '../../../core/texts/isolate'
import { writeList } from '../../../core/util/words'
import { getThingPicture } from '../../../things/cards/parts'
import { toast } from '../../../ui/toasts/ToastUtil'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { toNotice } from '../../../things/notices/notice'
import { NoticeBar } from '../../../things/notices/NoticeBar'
import { describeEnd, getEnd, getPersonName } from '../../../things/sharing/people'
import type { Params } from '../../../things/templates/template'
import { Megaphone } from '../../../ui/icons'
import { TabBar } from '../../../ui/lists/TabBar'
import { AddButton } from '../../../ui/page/Buttons'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { RowList } from '../../../ui/page/RowList'
import { EmptyState, ErrorState } from '../../../ui/small/EmptyState'
import { allHomes, byName, DeviceShareStore, getOwnThings } from './DeviceShareStore'
import { HomeFilter } from './HomeFilter'
import { ListHead } from './ListHead'
import { ListState } from './ListState'

/** The tab with the devices that others share. */
const received = 1

/**
 * Takes the first of phone number, email and nickname that isn't empty. Without any of them the
 * result is empty too, and the row gets no sentence with a gap in it.
 */
function describeOwner({ sharedBy }: Thing): string | undefined {
  const { phoneNumber, email, nickname }: Params = sharedBy ?? {}
  const name = phoneNumber || email || nickname
  return name && I18n.t('SHARED_WITH_YOU', { name: isolate(name) })
}
const describeReceivers = ({ shareToUsers = [] }: Thing): string =>
  I18n.t('SHARE_WITH', { names: writeList(shareToUsers.map(getPersonName)) })

function getEmptyText(isReceived: boolean) {
  if (isReceived) return I18n.t('WITHOUT_DEVICE_SHARE_FOR_YOU')
  // `homeId` falls back to all homes if the chosen one no longer exists, so the text about a
  // single home appears just for a home that is really filtering the list.
  return I18n.t(DeviceShareStore.homeId === allHomes ? 'WITHOUT_DEVICE_SHARE_NOW' : 'WITHOUT_DEVICE_UNDER_HOME')
}

/** The devices that the user shares, in the chosen home or in all. */
const listLent = (): Thing[] =>
  DeviceShareStore.pickShown(getOwnThings())
    .filter(({ shareToUsers }) => shareToUsers?.length)
    .sort(byName)

/** What the user shares with others, and what others share with the user. */
export default observer(function DevicesShareScreen({ navigation, route }: ScreenProps<'DevicesShareScreen'>) {
  const { isNetConnected } = netWorkStore.network
  const { tabIndex } = route.params ?? {}
  // A layout effect runs before the screen is painted, so the tab that was used last doesn't flash
  // up. It runs again just when the parameter changes, which leaves the user's own tab presses
  // alone.
  useLayoutEffect(() => DeviceShareStore.changeTabIndex(tabIndex ?? 0), [tabIndex])
  useEffect(() => void readClosedNotices(), [])
  const isFocused = useFocused(navigation)
  // Reading the list here makes this observer render again when it is replaced, and the effect
  // below then loads the shares anew.
  const { thingsList } = ThingsStore // replaced with each change that the cloud reports
  // Loads on gaining focus, when the connection returns and when the things change. Rows stay
  // visible meanwhile, since a store that is `read` keeps that state, and a load that is already
  // running is joined.
  useEffect(() => {
    if (!isFocused) return
    if (isNetConnected) void DeviceShareStore.beginFetch(navigation)
    else toast('NETWORK_DISABLE')
  }, [isNetConnected, isFocused, thingsList, navigation])

  const isReceived = DeviceShareStore.tabIndex === received
  // Without a connection nothing is being loaded, so the state `new` alone must not show the
  // loading note.
  const isReading = DeviceShareStore.state === 'new' && isNetConnected
  const things = isReceived ? DeviceShareStore.receivedList : listLent()
  const { deviceShareList } = directionalPushManager
  const hasNotice = isNoticeOpen(deviceShareList)
  // Rows are present but come from the current home alone. For example, with two lent devices
  // there and the state `failed`, both are shown below an error with a retry button. With no rows,
  // the list's `empty` part is used instead.
  const isPartial = things.length > 0 && !isReading && DeviceShareStore.state !== 'read'
  const shareMore = () =>
    navigation.push(currentUserStore.isAnonyMousLogin ? 'PerfectUserInfoIntroduceScreen' : 'ShareDevicesScreen')

  // The list is keyed by the tab, so React builds a new one on each switch and no list state, such
  // as a scroll position, carries over.
  return (
    <Page
      navigation={navigation}
      title={I18n.t('FEEDBACK_SUBOPTION_12')}
      scrolls={false}
      bottom={!isReceived && <AddButton name={I18n.t('SHARE_NEW')} onPress={shareMore} />}
    >
      {hasNotice && <NoticeBar notice={toNotice(navigation, Megaphone, deviceShareList as DirectionalNotice)} />}
      <TabBar
        tabList={[{ title: I18n.t('DEVICE_SHARED') }, { title: I18n.t('DEVICE_RECEIVED') }]}
        page={DeviceShareStore.tabIndex}
        onPress={(index) => DeviceShareStore.changeTabIndex(index)}
      />
      <RowList
        key={DeviceShareStore.tabIndex}
        data={things}
        getKey={({ deviceid }) => deviceid}
        header={
          !isReceived && (
            <ListHead>
              <HomeFilter />
              {isPartial && <ErrorState onRetry={() => void DeviceShareStore.beginFetch(navigation)} />}
            </ListHead>
          )
        }
        note={isReading ? I18n.t('LOADING') : undefined}
        renderRow={(thing) => <ThingRow thing={thing} open={isReceived ? undefined : navigation.push} />}
        empty={
          <ListState navigation={navigation}>
            <EmptyState title={getEmptyText(isReceived)} />
          </ListState>
        }
      />
    </Page>
  )
})

/**
 * Shows either the owner or the receivers, depending on `sharedBy`. An observer of its own, so a
 * change to one device can redraw its row without the whole list.
 */
const ThingRow = observer(function ThingRow({
  thing,
  open,
}: {
  thing: Thing
  /**
   * Left out for received devices, whose rows then do nothing when pressed.
   */
  open?(name: string, params: object): void
}) {
  // Just a received device has one end to show. For a lent one the terms belong to each receiver,
  // so the row can't name a single date.
  const end = thing.sharedBy && getEnd(thing.sharedBy)
  return (
    <Row
      icon={getThingPicture(thing)}
      name={thing.name}
      description={thing.sharedBy ? describeOwner(thing) : describeReceivers(thing)}
      value={end ? describeEnd(end) : undefined}
      onPress={open && (() => open('ShareDeviceToUserListScreen', { thing }))}
    />
  )
})
