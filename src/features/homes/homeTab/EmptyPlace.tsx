/*
 * Finds the reason why a list has no devices by testing the possible causes in a fixed order,
 * where the first match wins. Failed or partial loading comes first, then devices that are merely
 * hidden, then a home with nothing in it, and last a single empty room. `EmptyPlace` makes this
 * choice and hands the case of the whole home to `EmptyHome`, which tells apart no home, an ended
 * stay, a member and an owner. Both observe the stores, so the answer changes with the data.
 */
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { hasNoHome, NoHome } from '../../../things/cards/NoHome'
import { freshness } from '../../../things/model/freshness'
import { homeStore } from '../../../things/model/HomeStore'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { hasStayEnded } from '../../../things/sharing/watchEnds'
import { Sofa, UserPlus } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import { EmptyState, ErrorState } from '../../../ui/small/EmptyState'
import { keepOnPhone } from '../../../ui/toasts/keepOnPhone'
import { getWaysToAdd, goAddDevice, mayAdd } from './addDevice'
import { allThingsTab, getCandidates, hasHiddenThings } from './homeThings'

/**
 * `roomId` can also be `allThingsTab`, which stands for the whole home and not for a room.
 */
export interface EmptyProps {
  roomId: string
  navigation: ScreenNavigation
}

/** Shown in a home without devices: leads to adding one, and to what else can be set up. */
const EmptyHome = observer(function EmptyHome({ navigation }: Pick<EmptyProps, 'navigation'>) {
  const styles = emptyStyles.use()
  const { id: homeId, roomList, members } = homeStore.currentHome
  // These early returns go from the special to the general. An ended stay is tested before
  // membership, so it gets its own text and not the one for members. What follows them is for the
  // owner, who may add devices, rooms and people.
  if (hasNoHome()) return <NoHome navigation={navigation} />
  if (hasStayEnded()) return <EmptyState drawing="noDevices" title={I18n.t('HOME_SHARE_ENDED')} />
  if (homeStore.isCurrentHomeMember())
    return <EmptyState drawing="noDevices" title={I18n.t('NOT_HAVE_THING')} desc={I18n.t('HOME_EMPTY_MEMBER')} />
  // With no way to add, the description changes and the button is left out: spreading `false` adds
  // no props.
  const canAdd = getWaysToAdd(navigation).length > 0
  return (
    <View>
      <EmptyState
        drawing="noDevices"
        title={I18n.t('HOME_EMPTY')}
        desc={I18n.t(canAdd ? 'HOME_EMPTY_ADD' : 'HOME_EMPTY_TEXT')}
        {...(canAdd && { buttonText: I18n.t('ADD'), onPress: () => mayAdd() && void goAddDevice(navigation) })}
      />
      <View style={styles.ways}>
        <Group title={I18n.t('HOME_EMPTY_MEANWHILE')}>
          {!roomList?.length && (
            <Row
              icon={Sofa}
              name={I18n.t('HOME_EMPTY_ROOMS')}
              onPress={() => navigation.push('RoomManageScreen', { homeId })}
            />
          )}
          {!members?.length && (
            <Row
              icon={UserPlus}
              name={I18n.t('HOME_EMPTY_PEOPLE')}
              onPress={() => navigation.push('HomeEditScreen', { homeId })}
            />
          )}
        </Group>
      </View>
    </View>
  )
})

/** Shown when a home or room has no devices: says why. */
export const EmptyPlace = observer(function EmptyPlace({ roomId, navigation }: EmptyProps) {
  // Must come before the tests below, because after a failed load an empty list doesn't prove that
  // there are no devices.
  if (freshness.state === 'failed') return <ErrorState onRetry={() => void freshness.tryAgain()} />
  // For the same reason, a list that isn't complete yet gets a neutral text and not “no devices”.
  if (!ThingsStore.isShownWhole) return <EmptyState drawing="empty" title={I18n.t('HOME_PARTLY_LOADED')} />
  // Here devices exist but are filtered out, so the button turns the filter off instead of leading
  // to adding one.
  if (hasHiddenThings(roomId))
    return (
      <EmptyState
        drawing="offline"
        title={I18n.t('HOME_ALL_HIDDEN')}
        buttonText={I18n.t('HOME_SHOW_OFFLINE')}
        onPress={() => void keepOnPhone(() => homeStore.saveIsHideOfflineThing(false))}
      />
    )
  // A room is called empty only if the home has something to move into it. With three candidates a
  // room tab goes on to the text below; with none it shows the same as the tab of the whole home.
  if (roomId === allThingsTab || !getCandidates().length) return <EmptyHome navigation={navigation} />
  // A member sees just the title, since the description and the button to move devices are added
  // for the owner alone.
  const isOwner = !homeStore.isCurrentHomeMember()
  const { id: homeId } = homeStore.currentHome
  return (
    <EmptyState
      icon={Sofa}
      title={I18n.t('ROOM_EMPTY')}
      {...(isOwner && {
        desc: I18n.t('ROOM_EMPTY_TEXT'),
        buttonText: I18n.t('MOVE_DEVICE'),
        onPress: () => navigation.push('RoomDeviceManageScreen', { homeId, roomId }),
      })}
    />
  )
})

const emptyStyles = createStyles(() => ({
  ways: { paddingHorizontal: HorizontalSize(28), paddingBottom: HorizontalSize(20) },
}))
