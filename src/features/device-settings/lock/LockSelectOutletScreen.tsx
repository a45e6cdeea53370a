/*
 * Lets the user tick the channels of one lock group, and saves or removes that group through
 * changeGroups. The group has no id: the route's `outlets` identify it, and without them the page
 * makes a new group. The free channels are worked out again on each render, and the ticks are
 * filtered through them.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import { closePage } from '../../../ui/page/leaving'
import { DangerButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { EmptyState } from '../../../ui/small/EmptyState'
import { toast } from '../../../ui/toasts/ToastUtil'
import { changeGroups, getFreeChannels, getGroups, hasOutlets, minChannels, putGroup } from './locks'
import { useDevice } from './useDevice'

/** Chooses the channels of a lock group. Another phone may take some of them while the page is open. */
export default observer(function LockSelectOutletScreen({ navigation, route }: ScreenProps<'LockSelectOutletScreen'>) {
  const { deviceid, outlets: own } = route.params
  const thing = useDevice(deviceid, navigation)
  const [picked, setPicked] = useState<readonly number[]>(own ?? [])
  const free = thing ? getFreeChannels(thing, own) : []
  // A channel that another phone takes drops out here although it stays in `picked`, so it isn't
  // saved. The result is in the order of `free`, not of the taps.
  const chosen = free.filter((outlet) => picked.includes(outlet))
  const group = thing && getGroups(thing).find((known) => hasOutlets(known, own))
  const hasChoice = free.length >= minChannels

  const save = async () => {
    if (!thing) return undefined
    if (chosen.length < minChannels) return toast('LOCK_TOO_FEW')
    // A group stored with `enabled: false` doesn't lock its channels. The empty list makes
    // changeGroups send the groups without asking about timers, switching channels off or changing
    // scenes.
    const locked = group?.enabled === false ? [] : chosen
    return changeGroups(thing, putGroup(chosen, own), { locked })
  }
  const remove = async () => {
    if (await changeGroups(thing!, (groups) => groups.filter((known) => !hasOutlets(known, own)))) closePage(navigation)
  }
  // Both sides are filtered from `free`, so the order of taps doesn't count: ticking 2 and then 0
  // gives "0,2", the same as a stored 0 and 2. For a new group the right side is empty, so one
  // tick is already a change.
  const isChanged = String(chosen) !== String(free.filter((outlet) => own?.includes(outlet)))
  const draft = { isChanged, canSave: !own, save } // for a new group "Save" asks for channels
  const head = { navigation, title: I18n.t('INNER_LOCK_SETTING') }

  if (!thing) return <Page {...head} />
  if (!hasChoice)
    return (
      <Page {...head}>
        <EmptyState title={I18n.t('LOCK_NO_CHANNELS')} desc={I18n.t('LOCK_NO_CHANNELS_DESC')} />
      </Page>
    )
  const flip = (outlet: number) =>
    setPicked(picked.includes(outlet) ? picked.filter((other) => other !== outlet) : [...picked, outlet])
  return (
    <Page {...head} draft={draft} bottom={group && <DangerButton name={I18n.t('LOCK_REMOVE')} onPress={remove} />}>
      <Group note={I18n.t('LOCK_WHAT')}>
        {free.map((outlet) => (
          <Row
            key={outlet}
            name={DeviceHelper.getDeviceChannelName(thing, outlet)}
            several
            picked={chosen.includes(outlet)}
            onPress={() => flip(outlet)}
          />
        ))}
      </Group>
    </Page>
  )
})
