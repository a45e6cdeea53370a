import { fireEvent, render, screen } from '@testing-library/react'
import { Text } from 'react-native'
import { expect, it, vi } from 'vitest'
import TimePickerScreen from './TimePickerScreen'

/** Shows the page, and keeps its params as a navigator would; `save` presses the header's button. */
function openPage(Screen: typeof TimePickerScreen, params: object) {
  // Writes into the object that the page holds as its params, so `navigationOptions`, called later
  // in `save`, finds what the page has put there. `route` is declared below, which works because
  // the function runs after that.
  const navigation: any = { setParams: (more: object) => Object.assign(route.params, more), goBack: vi.fn() }
  // The copy is shallow: added params don't reach the test's object, but `defaultTimeObj` stays
  // shared, and the first test relies on that.
  const route: any = { key: 'time', name: 'TimePickerScreen', params: { ...params } }
  render(<Screen navigation={navigation} route={route} />)
  const save = () => {
    const { headerRight } = Screen.navigationOptions({ navigation, route }) as any
    render(headerRight())
    fireEvent.click(screen.getByText('Save'))
  }
  return { navigation, save }
}

it('“Save” passes the chosen time and days to the caller, and doesn’t close the page', () => {
  const defaultTimeObj = { dayOfWeek: { days: [], hour: 0, minute: 0 } }
  const onSubmitTime = vi.fn()
  const { navigation, save } = openPage(TimePickerScreen, {
    defaultTimeObj,
    minuteStep: 15,
    navigateValue: '07:30',
    onSubmitTime,
  })
  expect(screen.getByText('Once')).toBeTruthy()
  for (const day of ['Monday', 'Saturday']) fireEvent.click(screen.getByLabelText(day))
  expect(screen.getByText('Mon, Sat')).toBeTruthy()
  save()
  expect(onSubmitTime).toHaveBeenCalledWith(defaultTimeObj, navigation)
  // The caller's own object has been changed: 0:00 became 7:30, the time in `navigateValue`. The
  // days show the numbering, with Monday as 2 and Saturday as 7.
  expect(defaultTimeObj).toMatchObject({ type: 'dayOfWeek', dayOfWeek: { days: [2, 7], hour: 7, minute: 30 } })
  expect(navigation.goBack).not.toHaveBeenCalled()
})

it('a screen that extends it can replace the time picker, add parts and handle “Save” itself', () => {
  const onRightComponentPress = vi.fn()
  class PlanScreen extends TimePickerScreen {
    override renderTimePicker() {
      return null
    }
    override renderWeekPickerDesc() {
      return 'Choose days'
    }
    override _createOtherComponent() {
      return <Text>{`On ${this._dateTimeInfo.dayOfWeek.days.length} days`}</Text>
    }
  }
  const defaultTimeObj = { dayOfWeek: { days: [1, 2], hour: 0, minute: 0 } }
  const { navigation, save } = openPage(PlanScreen, { defaultTimeObj, onRightComponentPress })
  expect(screen.queryAllByRole('slider')).toHaveLength(0)
  expect(screen.getByText('Choose days')).toBeTruthy()
  // The 2 is the length of `[1, 2]`, so `_dateTimeInfo` already holds the given days when an
  // overridden method renders.
  expect(screen.getByText('On 2 days')).toBeTruthy()
  save()
  expect(onRightComponentPress).toHaveBeenCalledWith(navigation)
})
