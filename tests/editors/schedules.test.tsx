import { vi } from 'vitest'
import { testEditors } from './testEditors'
import { timerEditors } from './timerEditors'

// all editors have the same time picker; without it the test is much quicker
vi.mock('../../src/ui/pickers/QXTimePicker', () => ({ QXTimePicker: () => null }))

testEditors(
  timerEditors.filter(({ name }) => name === 'Schedule'),
  30,
)
