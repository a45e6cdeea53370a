import { vi } from 'vitest'
import { testEditors } from './testEditors'
import { timerEditors } from './timerEditors'

// the time is the same for all, and takes most of the work
vi.mock('../../src/ui/pickers/QXTimePicker', () => ({ QXTimePicker: () => null }))

testEditors(
  timerEditors.filter(({ name }) => name === 'Schedule'),
  30,
)
