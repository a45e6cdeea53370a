import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { getThingPicture } from '../../../things/cards/parts'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { SceneStore } from '../../../things/scenes/SceneStore'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { EmptyState, ErrorState } from '../../../ui/small/EmptyState'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import type { Picture } from '../../../ui/touch/QXImage'
import { BIND_TYPE } from './bindable'
import { useBindable } from './SelectTaskDevice'
import { useScenes } from './useScenes'
import { arrange, iconOfSceneEntity, isIdle, isSame, slotsOf, type Widget } from './widgets'

interface Candidate extends Widget {
  name: string
  icon: Picture
}

/** Devices, groups and scenes for the panel's screen, as far as it has room. */
export default observer(function AddDisplayComponentScreen(props: ScreenProps<'AddDisplayComponentScreen'>) {
  const { navigation, route } = props
  const thing = useCurrentThing(route.params.thing, navigation)
  const [stored] = useState(() => slotsOf(thing))
  const [touched, touch] = useState<readonly (Widget & { isOn: boolean })[]>([])
  const uiids = useBindable(thing, BIND_TYPE.BIND_WIDGET)
  const { hasFailed, retry } = useScenes()

  const slots = stored.known()
  const stands = (one: Widget) => slots.some((slot) => isSame(slot, one))
  const isPicked = (one: Widget) => touched.find((other) => isSame(other, one))?.isOn ?? stands(one)
  const changed = touched.filter((one) => one.isOn !== stands(one))
  const added = changed.filter(({ isOn }) => isOn)
  const removed = changed.filter(({ isOn }) => !isOn)
  const room = slots.filter(isIdle).length + removed.length - added.length
  const tellFull = () => ToastUtil.showToast(I18n.t('WIDGETS_FULL', { count: slots.length }))
  const press = ({ ctype, id }: Widget) => {
    const isOn = !isPicked({ ctype, id })
    if (isOn && room <= 0) return tellFull()
    touch([...touched.filter((one) => !isSame(one, { ctype, id })), { ctype, id, isOn }])
  }
  const save = async () => {
    const widgets = added.map(({ ctype, id }): Widget => ({ ctype, id }))
    let isFull = false
    const isDone = await stored.change((fresh) => {
      const next = arrange(fresh, widgets, removed)
      isFull = widgets.some((one) => !next.some((slot) => isSame(slot, one))) // another phone has taken the last place
      return isFull ? fresh : next
    })
    if (isFull) tellFull()
    return isDone && !isFull
  }

  const things = ThingsStore.thingsList.filter(
    (one) => uiids?.includes(one.uiid) && one.belongToCurrentUser() && one.deviceid !== thing.deviceid,
  )
  const toCandidate = (one: (typeof things)[number]): Candidate => ({
    ctype: one.groupThing ? 'group' : 'device',
    id: one.groupThing ? one.groupId : one.deviceid,
    name: one.name,
    icon: getThingPicture(one),
  })
  const sections = [
    ['WIDGETS_DEVICES', things.filter(({ groupThing }) => !groupThing).map(toCandidate)],
    ['WIDGETS_GROUPS', things.filter(({ groupThing }) => groupThing).map(toCandidate)],
    [
      'WIDGETS_SCENES',
      SceneStore.getNormalSceneList(SceneStore.sceneList).map((scene) => ({
        ctype: 'scene' as const,
        id: scene.id!,
        name: scene.name ?? '',
        icon: iconOfSceneEntity(scene),
      })),
    ],
  ] as const
  return (
    <Page navigation={navigation} title={I18n.t('ADD_WIDGETS')} draft={{ isChanged: changed.length > 0, save }}>
      {sections.map(([title, candidates]) => (
        <Group key={title} title={I18n.t(title)}>
          {candidates.map((one) => (
            <Row
              key={one.id}
              icon={one.icon}
              name={one.name}
              several
              picked={isPicked(one)}
              onPress={() => press(one)}
            />
          ))}
        </Group>
      ))}
      {hasFailed && <ErrorState onRetry={retry} />}
      {uiids && !hasFailed && SceneStore.isFinishRequest && sections.every(([, candidates]) => !candidates.length) && (
        <EmptyState drawing="noDevices" title={I18n.t('WIDGETS_NONE')} desc={I18n.t('WIDGETS_NONE_DESC')} />
      )}
    </Page>
  )
})
