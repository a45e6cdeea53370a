/*
 * Brings screens of the smart centre into the states that the gallery shows. An entry opens its
 * screen by name, and where route params aren't enough it first loads data, presses a button or
 * writes to the home. The words after a screen's name tell several states of it apart.
 */
import { I18n } from '../../core/texts/I18n'
import { when } from 'mobx'
import type { Shots } from '../../ui/gallery/shots'
import { loadGroups } from './core/energy'
import { camerasOfHome } from './core/homeRecord'
import { createRandomSwitch, device2Executor } from './core/randomSwitch'
import { smartCenterStore } from './core/smartCenterStore'
import { rulesOfHome } from './presence/rules'

const nothing = () => undefined

const shots: Shots = {
  async 'SmartCenterScreen chosen'({ open, thing }) {
    open('SmartCenterScreen')
    // Waits until the energy sums are there, but at most 8 seconds. `when` rejects on a timeout,
    // and the catch lets the entry go on without them.
    await when(() => Boolean(smartCenterStore.home.totalKwh), { timeout: 8000 }).catch(nothing)
    const cameras = [thing('Front door camera'), thing('Garage camera')].map(({ deviceid: id }) => ({ id }))
    await camerasOfHome().change(() => cameras)
    // Rules that exist are returned as they are, so a second run adds no duplicates. The second
    // rule needs an id of its own, because the spread copies that of the first.
    await rulesOfHome().change((rules) => {
      const lamp = device2Executor(thing('Desk lamp'))
      const rule = { ...createRandomSwitch(), name: 'Evenings', executors: [lamp] }
      return rules.length
        ? rules
        : [rule, { ...rule, id: 'b', name: 'Weekend', repeat: { type: 'dayOfWeek', days: [7, 1] } }]
    })
  },
  'FirstTimeModuleIntroScreen energy': ({ open }) =>
    open('FirstTimeModuleIntroScreen', { moduleType: 'DeviceConsumption', nextScreen: 'DeviceConsumptionScreen' }),
  'FirstTimeModuleIntroScreen cameras': ({ open }) => open('FirstTimeModuleIntroScreen', { moduleType: 'LiveViewing' }),
  'ModuleIntroScreen operation': ({ open }) => open('ModuleIntroScreen', { moduleType: 'DeviceOperation' }),
  'ModuleIntroScreen presence': ({ open }) => open('ModuleIntroScreen', { moduleType: 'SimulatedPresenceAtHome' }),
  async 'LiveViewingEditScreen editing'({ open, press }) {
    open('LiveViewingEditScreen')
    await press('SMART_SET_LIVE_VIEWING')
  },
  async 'SmartCenterSettingScreen editing'({ open, press }) {
    open('SmartCenterSettingScreen')
    await press('SMART_CENTER_SETTING_EDIT')
  },
  RandomSwitchSetScreen: ({ open }) => open('RandomSwitchSetScreen', { optType: 'add' }),
  DeviceSelectionScreen: ({ open }) => open('DeviceSelectionScreen', { selected: [], onPressSave: nothing }),
  async AddEditDeviceGroupScreen({ open }) {
    // The screen edits an existing group, so the groups are loaded first. The first one with a
    // name is taken.
    const group = (await loadGroups()).find(({ name }) => name)!
    open('AddEditDeviceGroupScreen', { id: group.id })
  },
  DeviceChooseScreen: ({ open }) => open('DeviceChooseScreen', { selected: [], onChoose: nothing }),
  InputValueScreen: ({ open }) =>
    open('InputValueScreen', { title: I18n.t('DEVICE_CONSUMPTION_WARN_WEEK'), value: 12, onSubmit: nothing }),
}

export default shots
