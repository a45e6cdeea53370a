/*
 * Shows the device that leads a group apart from the others, which the user can tick. Ticks are
 * kept as a map of choices laid over the current membership, and `getRows` merges the two at each
 * render. Saving takes one of two ways: an existing group gets the choices through
 * `changeMembers`, while a single device first leads to a page for the name, from which
 * `createGroup` is called with the ticked ids.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import type { ScreenProps } from '../../../core/module'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { I18n } from '../../../core/texts/I18n'
import { getThingPicture } from '../../../things/cards/parts'
import { toast } from '../../../ui/toasts/ToastUtil'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { wholeHome } from '../../../things/model/wholeHome'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row, type RowProps } from '../../../ui/page/Row'
import { RowList } from '../../../ui/page/RowList'
import { QXText } from '../../../ui/text/QXText'
import { changeMembers, createGroup, findMainDevice, getRows, hasGroup, type MemberRow } from './groupMembers'

type Choice = RowProps & { id: string }

/** Makes a group of a device and others of its type, or changes the members of a group. */
export default observer(function GroupDeviceManageScreen({
  navigation,
  route,
}: ScreenProps<'GroupDeviceManageScreen'>) {
  const thing = useCurrentThing(route.params.thing, navigation)
  // by id, and only what the user has changed: devices come and go while the page is open
  const [choices, setChoices] = useState<ReadonlyMap<string, boolean>>(new Map())
  const styles = groupStyles.use()
  const main = findMainDevice(thing)
  // `getRows` puts the main device first if it finds one. It is taken off here, so it can't be
  // unticked and isn't counted in `ids`.
  const [first, ...others] = getRows(thing, choices)
  // With an empty map of choices, `getRows` tells the membership as it is now. A device that is
  // ticked and then unticked has a choice of false, equal to its value here, and so doesn't count
  // as a change.
  const before = new Map(getRows(thing, new Map()).map(({ deviceid, selected }) => [deviceid, selected]))
  const ids = others.filter(({ selected }) => selected).map(({ deviceid }) => deviceid)
  // A function, as the page for the name gets it as `isKept` and may call it later: the groups are
  // then looked up anew, for the `ids` of the render that opened that page.
  const isSaved = () => !thing.groupThing && hasGroup(thing, ids)
  const isChanged = !isSaved() && others.some(({ deviceid, selected }) => selected !== before.get(deviceid))
  const isAll = others.every(({ selected }) => selected)
  // Later entries of a Map win, so the new choices replace older ones for the same id: a ticked
  // `a`, followed by `choose([a, b], false)`, leaves both false. Starting from the previous state
  // keeps quick presses from losing each other.
  const choose = (rows: readonly MemberRow[], selected: boolean) =>
    setChoices((before) => new Map([...before, ...rows.map(({ deviceid }) => [deviceid, selected] as const)]))

  // each try on the page for the name passes the same `ids`: by them `createGroup` knows that it is the same group
  const askName = () =>
    navigation.push('ModifyNameScreen', {
      name: '',
      title: I18n.t('GROUP_NAME'),
      async onUserInputChange(name: string) {
        // A single device leads itself, so `main` is normally the device. If no group is made, no
        // page is popped and the result is passed back as false.
        const isMade = await createGroup(main ?? thing, name, ids)
        if (isMade) navigation.pop(2) // the page for the name, and this one
        return isMade
      },
      isKept: isSaved,
    })
  const save = () => {
    // Without a network neither way is begun, so the user isn't asked for a name in vain.
    if (!netWorkStore.network.isNetConnected) return toast('CURRENT_NETWORK_NOT_USABLE')
    return thing.groupThing ? changeMembers(thing, choices) : askName()
  }
  const all: Choice = {
    id: 'all',
    name: I18n.t('GROUP_ALL'),
    picked: isAll,
    // Ticks all others unless they are all ticked already, in which case it unticks them: with two
    // of three ticked, a press ticks the third.
    onPress: () => choose(others, !isAll),
  }
  const toChoice = (row: MemberRow): Choice => ({
    id: row.deviceid,
    icon: getThingPicture(row.deviceEntity),
    name: row.deviceEntity.name,
    picked: row.selected,
    onPress: () => choose([row], !row.selected),
  })
  const { getCustomGroupDeviceManageTips } = thing.template.settingTemplate
  return (
    <Page
      scrolls={false}
      navigation={navigation}
      title={I18n.t('GROUP_DEVICES')}
      draft={{ isChanged, canSave: !thing.groupThing, save }}
    >
      <RowList
        data={[...(others.length > 1 ? [all] : []), ...others.map(toChoice)]}
        getKey={({ id }) => id}
        renderRow={({ id, ...row }) => <Row several {...row} />}
        header={
          <>
            <Group title={I18n.t('GROUP_LEADS')}>
              {first && <Row icon={getThingPicture(first.deviceEntity)} name={first.deviceEntity.name} />}
            </Group>
            <QXText role="note" accessibilityRole="header" style={styles.title}>
              {I18n.t('GROUP_OTHERS')}
            </QXText>
          </>
        }
        note={getCustomGroupDeviceManageTips?.() ?? I18n.t('DEVICE_GROUP_DESC_TEXT')}
        empty={
          <QXText role="value" style={styles.none}>
            {I18n.t(wholeHome() ? 'GROUP_NO_OTHERS' : 'HOME_PARTLY_LOADED')}
          </QXText>
        }
      />
    </Page>
  )
})

const groupStyles = createStyles(() => ({
  title: {
    marginTop: VerticalSize(36),
    marginBottom: VerticalSize(14),
    marginHorizontal: HorizontalSize(30),
    fontWeight: '500',
  },
  none: { marginHorizontal: HorizontalSize(58) },
}))
