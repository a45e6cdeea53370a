/*
 * Opens the picker with a fake navigation and two options, presses rows, and saves through the
 * header that the page has handed to `setOptions`. The tests then look at what the caller receives
 * and whether the page goes back.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { expect, it, vi } from 'vitest'
import ArrayPickerScreen from './ArrayPickerScreen'

const navigation = { setOptions: vi.fn(), goBack: vi.fn(), isFocused: vi.fn(() => true) }
/**
 * “Low” starts out chosen. Its extra field `effective` shows that entries are handed back with
 * everything they came with.
 */
const options = [
  { name: 'Low', value: 1, isSelect: true, effective: { days: [1] } },
  { name: 'High', value: 2 },
]

/** Opens the picker, and returns a function that presses “Save”. */
function openPicker(params: object): () => Promise<void> {
  render(
    <SafeAreaInsetsContext value={{ top: 0, bottom: 0, left: 0, right: 0 }}>
      <ArrayPickerScreen navigation={navigation as never} route={{ params: { options, ...params } } as never} />
    </SafeAreaInsetsContext>,
  )
  return async () => {
    // Read at the time of the press, not when the picker opens: each change of the choice can
    // bring a new header, and an old one would save the old choice.
    const { headerRight, header } = navigation.setOptions.mock.lastCall![0]
    // The fake navigation draws no header, so it is rendered here by itself. It is unmounted after
    // the press, or the next search for “Save” would find two buttons.
    const { unmount } = render((headerRight ?? header)({}))
    // The async `act` lets the caller's promise settle before the test looks at `goBack`.
    await act(async () => void fireEvent.click(screen.getByRole('button', { name: 'Save' })))
    unmount()
  }
}

it('“Save” passes all entries to the caller; the page stays open only if the caller returns true', async () => {
  // Only `true` keeps the page open; “kept” is truthy but still closes it.
  const onSubmitData = vi.fn().mockResolvedValueOnce(true).mockResolvedValue('kept')
  const save = openPicker({ isSingle: true, cannelable: false, onSubmitData })
  // Has no effect, as “Low” is already chosen and `cannelable` is false. The next press chooses
  // “High” and thereby clears “Low”.
  fireEvent.click(screen.getByRole('radio', { name: 'Low' }))
  fireEvent.click(screen.getByRole('radio', { name: 'High' }))
  await save()
  expect(navigation.goBack).not.toHaveBeenCalled()
  expect(onSubmitData).toHaveBeenCalledWith([
    { ...options[0], isSelect: false },
    { ...options[1], isSelect: true },
  ])
  await save()
  expect(navigation.goBack).toHaveBeenCalledTimes(1)
  navigation.isFocused.mockReturnValueOnce(false) // the user has left the picker before the answer
  await save()
  expect(navigation.goBack).toHaveBeenCalledTimes(1)
})

it('lets several be chosen, or none', async () => {
  const onSubmitData = vi.fn()
  const save = openPicker({ onSubmitData })
  // Without `isSingle` the rows are checkboxes, and `cannelable` is true by default, so the one
  // chosen entry can be cleared.
  fireEvent.click(screen.getByRole('checkbox', { name: 'Low' }))
  await save()
  expect(onSubmitData.mock.lastCall![0].some(({ isSelect }: { isSelect?: boolean }) => isSelect)).toBe(false)
})
