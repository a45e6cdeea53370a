/*
 * Maps names to functions that bring the phone to a widget or watch page. The two widget pages
 * first get a fixed choice of things, looked up by name in the store, so that choice is set before
 * the page opens.
 */
import { ThingsStore } from '../../../things/model/ThingsStore'
import type { Shots } from '../../../ui/gallery/shots'
import { TodayWidgetManager } from './TodayWidgetManager'

async function chooseThings(): Promise<void> {
  await TodayWidgetManager.load()
  TodayWidgetManager.setShowForTodayWidgetThings(
    ['Kettle', 'Desk lamp', 'Ceiling lights', 'Speakers', 'Bedside lamp'].flatMap((name) => {
      const thing = ThingsStore.thingsList.find((one) => one.name === name)
      // An empty array adds nothing under flatMap, so a name missing from the store is skipped.
      return thing ? { id: thing.deviceid, type: thing.itemType } : []
    }),
  )
}

const shots: Shots = {
  'UserCenterWatchShowScreen things': (phone) => phone.open('UserCenterWatchShowScreen', { type: 'thing' }),
  async 'UserCenterWatchShowScreen scenes'(phone) {
    phone.open('UserCenterWatchShowScreen', { type: 'scene' })
    await phone.press('SETTING')
  },
  async UserCenterWidgetScreen(phone) {
    await chooseThings()
    phone.open('UserCenterWidgetScreen')
  },
  async UserCenterWidgetEditScreen(phone) {
    await chooseThings()
    phone.open('UserCenterWidgetEditScreen')
  },
}

export default shots
