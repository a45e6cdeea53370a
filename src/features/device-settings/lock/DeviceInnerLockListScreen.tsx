/*
 * Shows the lock groups of a device, each with a switch to enable it and a press that opens it for
 * editing. Groups have no id here: their list of outlets identifies them, both in the route params
 * and when a change is applied. Without groups, an empty state offers to add the first. The add
 * button appears only while enough channels are free.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { AddButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { EmptyState } from '../../../ui/small/EmptyState'
import { QXSwitch } from '../../../ui/touch/QXSwitch'
import { LeftTimers } from './LeftTimers'
import { changeGroups, getFreeChannels, getGroupName, getGroups, hasOutlets, minChannels } from './locks'
import { useDevice } from './useDevice'

/** Lists the groups of channels of which only one may be on. */
export default observer(function DeviceInnerLockListScreen({
  navigation,
  route,
}: ScreenProps<'DeviceInnerLockListScreen'>) {
  const { deviceid } = route.params
  const thing = useDevice(deviceid, navigation)
  useHeader(navigation, I18n.t('SELF_LOCK_TITLE'))
  // Returns after the hooks, which React needs in the same order on every render.
  if (!thing) return <Page />
  const groups = getGroups(thing)
  // Without `outlets` the page is opened for a new group, otherwise for the group with these
  // channels.
  const openGroup = (outlets?: number[]) => navigation.push('LockSelectOutletScreen', { deviceid, outlets })
  if (!groups.length)
    return (
      <Page>
        <EmptyState title={I18n.t('NO_LOCK_TIPS')} buttonText={I18n.t('ADD')} onPress={() => openGroup()} />
      </Page>
    )
  // The change is applied to the groups that `changeGroups` passes in, not to those drawn on the
  // page, and finds its group by outlets. The others are returned as they are. `locked` names the
  // channels that come under a lock, so it is empty when a group is disabled.
  const setEnabled = (outlets: number[], enabled: boolean) =>
    changeGroups(thing, (fresh) => fresh.map((group) => (hasOutlets(group, outlets) ? { ...group, enabled } : group)), {
      locked: enabled ? outlets : [],
    })
  // A group needs at least `minChannels` channels that are still free, otherwise there is nothing
  // to build it from.
  const canAdd = getFreeChannels(thing).length >= minChannels
  return (
    <Page bottom={canAdd && <AddButton onPress={() => openGroup()} />}>
      <Group note={I18n.t('LOCK_WHAT')}>
        {groups.map((group) => {
          const name = getGroupName(thing, group)
          // The switch has the group's name as its label, while the row around it is labelled as
          // the way to edit. A screen reader can thus tell the two actions apart.
          const aside = (
            <QXSwitch
              accessibilityLabel={name}
              iconStateOn={group.enabled}
              onStateChanged={(next) => setEnabled(group.outlets, next)}
            />
          )
          // Outlets joined as text, such as "0,1", make the key. It stays the same when the group
          // is switched.
          return (
            <Row
              key={String(group.outlets)}
              name={name}
              aside={aside}
              arrow={false}
              accessibilityLabel={I18n.t('LOCK_EDIT', { name })}
              onPress={() => openGroup(group.outlets)}
            />
          )
        })}
      </Group>
      <LeftTimers thing={thing} />
    </Page>
  )
})
