/*
 * Lists the devices, groups and scenes that fit the panel, and lets the user tick those that its
 * screen shows. Ticks are kept in `touched`, apart from the stored slots; comparing the two gives
 * what to add and what to remove. Saving applies only these differences to the newest slots, so
 * that changes from another phone survive. The types of devices and the scenes load separately,
 * and the list waits for the types but not for the scenes.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { getThingPicture } from '../../../things/cards/parts'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { SceneStore } from '../../../things/scenes/SceneStore'
import { isOwners } from '../../../things/settings/deviceRows'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { RowList } from '../../../ui/page/RowList'
import { EmptyState, ErrorState } from '../../../ui/small/EmptyState'
import { Spinner } from '../../../ui/small/Spinner'
import { toast } from '../../../ui/toasts/ToastUtil'
import type { Picture } from '../../../ui/touch/QXImage'
import { BIND_TYPE } from './bindable'
import { useBindable } from './SelectTaskDevice'
import { useScenes } from './useScenes'
import { arrangeWidgets, hasWidget, iconOfSceneEntity, isIdle, isSameWidget, slotsOf, type Widget } from './widgets'

/** A device, group or scene that the panel can show. */
interface Candidate extends Widget {
  name: string
  icon: Picture
  title?: TextKey
}

/**
 * A group is known by its `groupId`, not by a device id. Together with `ctype` the id makes up the
 * key of a row.
 */
const toCandidate = (one: Thing): Candidate => ({
  ctype: one.groupThing ? 'group' : 'device',
  id: one.groupThing ? one.groupId : one.deviceid,
  name: one.name,
  icon: getThingPicture(one),
})
/** Gives the first candidate a title, which the list shows above it. */
const withTitle = (title: TextKey, all: readonly Candidate[]): Candidate[] =>
  all.map((one, place) => (place ? one : { ...one, title }))

/** The devices, groups and scenes that the panel can show; none until the types of devices are known. */
function useCandidates(panel: Thing, uiids?: readonly number[]): Candidate[] {
  const { thingsList } = ThingsStore
  if (!uiids) return []
  // Leaves out the panel itself, even if its own type is among those that it can show.
  const things = thingsList.filter(
    (one) => uiids.includes(one.uiid) && isOwners(one) && one.deviceid !== panel.deviceid,
  )
  const scenes = SceneStore.getNormalSceneList(SceneStore.sceneList).map((scene): Candidate => ({
    ctype: 'scene',
    id: scene.id!,
    name: scene.name ?? '',
    icon: iconOfSceneEntity(scene),
  }))
  // Splits the things into two lists, first devices and then groups. `Boolean` is needed because a
  // thing without `groupThing` has to count as false.
  const [devices, groups] = [false, true].map((isGroup) =>
    things.filter(({ groupThing }) => Boolean(groupThing) === isGroup).map(toCandidate),
  ) as [Candidate[], Candidate[]]
  return [
    ...withTitle('WIDGETS_DEVICES', devices),
    ...withTitle('WIDGETS_GROUPS', groups),
    ...withTitle('WIDGETS_SCENES', scenes),
  ]
}

/** Chooses the devices, groups and scenes on the panel's screen. */
export default observer(function AddDisplayComponentScreen(props: ScreenProps<'AddDisplayComponentScreen'>) {
  const { navigation, route } = props
  const thing = useCurrentThing(route.params.thing, navigation)
  // Created once and kept for the life of the page, so that reading and saving go through the same
  // object.
  const [stored] = useState(() => slotsOf(thing))
  // Holds the last choice for each widget that was tapped, including those tapped back to their
  // stored state.
  const [touched, touch] = useState<readonly (Widget & { isOn: boolean })[]>([])
  const uiids = useBindable(thing, BIND_TYPE.BIND_WIDGET)
  const { hasFailed, retry } = useScenes()

  const slots = stored.getKnown()
  const isOnPage = (one: Widget) => slots.some((slot) => hasWidget(slot, one))
  // A tap wins over the stored slots; a widget that wasn't tapped follows them, even if they
  // change while the page is open.
  const isPicked = (one: Widget) => touched.find((other) => isSameWidget(other, one))?.isOn ?? isOnPage(one)
  // A widget ticked and then unticked again drops out here, so the draft doesn't count as changed.
  const changed = touched.filter((one) => one.isOn !== isOnPage(one))
  const added = changed.filter(({ isOn }) => isOn)
  const removed = changed.filter(({ isOn }) => !isOn)
  // Places left after saving: with two idle slots, one widget removed and two added, there is room
  // for 2 + 1 - 2 = 1 more.
  const room = slots.filter(isIdle).length + removed.length - added.length
  const tellFull = () => toast('WIDGETS_FULL', { count: slots.length })
  const toggleWidget = ({ ctype, id }: Widget) => {
    const isOn = !isPicked({ ctype, id })
    // Only ticking needs a place; unticking works on a full panel too, and frees one.
    if (isOn && room <= 0) return tellFull()
    // Replaces the earlier choice for the same widget, so `touched` has at most one entry for it.
    touch([...touched.filter((one) => !isSameWidget(one, { ctype, id })), { ctype, id, isOn }])
  }
  const save = async () => {
    // Drops `isOn`, which belongs to this page and not into a stored slot.
    const widgets = added.map(({ ctype, id }): Widget => ({ ctype, id }))
    let isFull = false
    // Works on the slots as they are at saving, which may differ from those shown. If one of the
    // new widgets finds no place there, `fresh` is returned as it was: either all changes are made
    // or none.
    const isDone = await stored.change((fresh) => {
      const next = arrangeWidgets(fresh, widgets, removed)
      isFull = widgets.some((one) => !next.some((slot) => hasWidget(slot, one))) // another phone has taken the last place
      return isFull ? fresh : next
    })
    if (isFull) tellFull()
    return isDone && !isFull
  }

  // A failure to load the scenes ends the loading, and devices and groups can still be chosen.
  // Without the types of devices it goes on, since the list is empty until then.
  const isLoading = !uiids || (!hasFailed && !SceneStore.isFinishRequest)
  return (
    <Page
      navigation={navigation}
      title={I18n.t('ADD_WIDGETS')}
      draft={{ isChanged: changed.length > 0, save }}
      scrolls={false}
    >
      <RowList
        data={useCandidates(thing, uiids)}
        getKey={({ ctype, id }) => `${ctype} ${id}`}
        getTitle={({ title }) => title && I18n.t(title)}
        renderRow={(one) => (
          <Row icon={one.icon} name={one.name} several picked={isPicked(one)} onPress={() => toggleWidget(one)} />
        )}
        extraData={[touched, slots]}
        header={hasFailed && <ErrorState onRetry={retry} />}
        note={isLoading ? I18n.t('LOADING') : undefined}
        empty={
          isLoading ? (
            <Spinner />
          ) : hasFailed ? undefined : (
            <EmptyState drawing="noDevices" title={I18n.t('WIDGETS_NONE')} desc={I18n.t('WIDGETS_NONE_DESC')} />
          )
        }
      />
    </Page>
  )
})
