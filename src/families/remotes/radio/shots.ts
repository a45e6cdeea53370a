import { SceneEntity } from '../../../things/scenes/SceneEntity'
import type { ShotPhone, Shots } from '../../../ui/gallery/shots'

const bridge = (phone: ShotPhone) => phone.thing('Radio bridge')
const remote = (phone: ShotPhone, place: number) => bridge(phone).tags.zyx_info[place]!
const partOfScene =
  (name: string, isCondition: boolean): Shots[string] =>
  ({ open, thing }) =>
    open('SceneDeviceInfoPickerScreen', {
      device: thing(name),
      scene: new SceneEntity(),
      isCondition,
      onSubmitDeviceInfo: () => undefined,
    })

export default {
  'Radio: learning': (phone) =>
    phone.open('ControllerStudyScreen', { thing: bridge(phone), buttonNameItem: { 4: 'Garage' }, remote_type: '2' }),
  'Radio: new remote': (phone) => phone.open('AddControllerScreen', { thing: bridge(phone) }),
  'Radio: names': (phone) =>
    phone.open('ModifyRemoteNameScreen', { item: remote(phone, 0), onUserInputChange: async () => true }),
  'Radio: history': (phone) => phone.open('AlarmHistoryScreen', { thing: bridge(phone), item: remote(phone, 1) }),
  'Radio: condition': partOfScene('Radio bridge', true),
  'Radio: action': partOfScene('Radio bridge', false),
} satisfies Shots
