/*
 * Lists the groups of meters and leads to the screen on which one is added or edited. The groups
 * are loaded into the shared store and read from there, so this observer redraws when another
 * screen or a deletion changes them. Coming back to the screen loads them again.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { useReturn } from '../../../core/navigation/useReturn'
import { I18n } from '../../../core/texts/I18n'
import { AddButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { useLoaded } from '../../../ui/page/useLoaded'
import { SwipeButton, SwipeRow, useOpenRow } from '../../../ui/rows/SwipeRow'
import { ErrorState } from '../../../ui/small/EmptyState'
import { Spinner } from '../../../ui/small/Spinner'
import { toast } from '../../../ui/toasts/ToastUtil'
import { getGroupName, isAll, loadGroups } from '../core/energy'
import { smartCenterStore } from '../core/smartCenterStore'
import { askAndDelete } from './askAndDelete'
import { isFull } from './groups'
import { useMeters } from './useMeters'

/** The user's groups of meters. */
export default observer(function GroupListSettingScreen({ navigation }: ScreenProps<'GroupListSettingScreen'>) {
  useHeader(navigation, I18n.t('DEVICE_CONSUMPTION_GROUP_SETTINGS'))
  const { hasFailed, retry, refresh } = useLoaded('groups', loadGroups)
  useReturn(navigation, refresh)
  const rows = useOpenRow()
  const { findMembers } = useMeters()
  const { groupList, groupLimit } = smartCenterStore.home.groupData
  // The group of all meters has a fixed row of its own, which can be neither opened nor swiped, so
  // it is taken out here.
  const own = groupList.filter((group) => !isAll(group))
  // The limit is checked at the press, so it goes by the number of groups at that moment.
  const add = () =>
    isFull()
      ? toast('DEVICE_CONSUMPTION_GROUP_FULL', { count: groupLimit })
      : navigation.navigate('AddEditDeviceGroupScreen', {})
  // Spinner and error appear just while the store holds no groups. If a later reload fails, the
  // list already known stays on screen.
  if (!groupList.length)
    return <Page>{hasFailed ? <ErrorState onRetry={retry} /> : <Spinner style={{ flexGrow: 1 }} />}</Page>
  return (
    <Page bottom={<AddButton name={I18n.t('DEVICE_CONSUMPTION_GROUP_ADD')} onPress={add} />}>
      <Group note={I18n.t('DEVICE_CONSUMPTION_GROUP_NOTE')}>
        <Row name={I18n.t('DEVICE_CONSUMPTION_ALL')} />
        {own.map((group) => (
          <SwipeRow
            key={group.id}
            slideCallback={rows.onOpen}
            renderRightActions={() => (
              <SwipeButton
                danger
                name={I18n.t('DELETE')}
                of={getGroupName(group)}
                onPress={() => {
                  // Closes the swiped row before the question appears, so it does not stay open if
                  // the user declines.
                  rows.close()
                  void askAndDelete(group)
                }}
              />
            )}
          >
            <Row
              name={getGroupName(group)}
              description={I18n.t('DEVICE_CONSUMPTION_MEMBERS', { count: findMembers(group.devices).length })}
              onPress={() => navigation.navigate('AddEditDeviceGroupScreen', { id: group.id })}
            />
          </SwipeRow>
        ))}
      </Group>
    </Page>
  )
})
