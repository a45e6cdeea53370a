import type { ShotPhone, Shots } from '../../ui/gallery/shots'

const settingsOf = (name: string) => (phone: ShotPhone) =>
  phone.open('DeviceSettingScreen', { thing: phone.thing(name) })

const shots: Shots = {
  DeviceSettingScreen: settingsOf('Kettle'),
  'DeviceSettingScreen lamp': settingsOf('Desk lamp'),
  'DeviceSettingScreen sub-device': settingsOf('Attic light'),
  'DeviceSettingScreen group': settingsOf('Way upstairs'),
  'DeviceSettingScreen shared': settingsOf('Neighbour’s lamp'),
  'DeviceSettingScreen Matter': settingsOf('Twin plug'),
  async 'Delete device'(phone) {
    settingsOf('Kettle')(phone)
    await phone.press('DELETE_DEVICE')
  },
  AutoUpdateOtaScreen: (phone) => phone.open('AutoUpdateOtaScreen', { thing: phone.thing('Wardrobe light') }),
  RoomDevicePositionScreen: (phone) => phone.open('RoomDevicePositionScreen', { thing: phone.thing('Kettle') }),
  GroupDeviceManageScreen: (phone) => phone.open('GroupDeviceManageScreen', { thing: phone.thing('Way upstairs') }),
}

export default shots
