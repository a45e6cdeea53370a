import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { getThingPicture } from '../../../things/cards/parts'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { requestSceneList } from '../../../things/scenes/sceneService'
import { SceneStore } from '../../../things/scenes/SceneStore'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import type { Picture } from '../../../ui/touch/QXImage'
import { BIND_TYPE } from './bindable'
import { useBindable } from './SelectTaskDevice'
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
  useEffect(() => {
    if (!SceneStore.isFinishRequest) void requestSceneList().catch(() => undefined) // then there are none to choose
  }, [])

  const slots = stored.known()
  const stands = (one: Widget) => slots.some((slot) => isSame(slot, one))
  const isPicked = (one: Widget) => touched.find((other) => isSame(other, one))?.isOn ?? stands(one)
  const changed = touched.filter((one) => one.isOn !== stands(one))
  const added = changed.filter(({ isOn }) => isOn)
  const removed = changed.filter(({ isOn }) => !isOn)
  const room = slots.filter(isIdle).length + removed.length - added.length
  const press = ({ ctype, id }: Widget) => {
    const isOn = !isPicked({ ctype, id })
    if (isOn && room <= 0) return ToastUtil.showToast(I18n.t('WIDGETS_FULL', { count: slots.length }))
    touch([...touched.filter((one) => !isSame(one, { ctype, id })), { ctype, id, isOn }])
  }
  const save = () => {
    const toWidget = ({ ctype, id }: Widget): Widget => ({ ctype, id })
    return stored.change((fresh) => arrange(fresh, added.map(toWidget), removed))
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
    </Page>
  )
})
