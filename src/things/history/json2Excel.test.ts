import { expect, it, vi } from 'vitest'
import { files } from '../../native/files'
import { json2Excel } from './json2Excel'

it('writes rows as a table into a file in the app’s own folder', async () => {
  const write = vi.spyOn(files, 'writeText').mockResolvedValueOnce()
  vi.spyOn(files, 'documentPath', 'get').mockReturnValue('/documents')
  const path = await json2Excel([{ time: '00:00-01:00', 'consumption/KWh': 0.5 }], '../History')
  // The slash in '../History' became a hyphen, so the name can't lead out of the folder.
  expect([path, write.mock.lastCall]).toEqual([
    '/documents/..-History.csv',
    ['/documents/..-History.csv', '\uFEFFtime,consumption/KWh\r\n00:00-01:00,0.5'],
  ])
  write.mockRejectedValueOnce(new Error('full'))
  expect(await json2Excel([], 'History')).toBe('')
  vi.restoreAllMocks()
})
