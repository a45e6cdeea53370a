import { expect, test } from 'vitest'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { downloadDynamicUIIDList, isServedByPlugin } from './pluginTypes'

test('an entry of the cloud’s list that can’t be read doesn’t affect other types', async () => {
  await DataStorageUtils.save('DYNAMIC_UIID_LIST', [null, { uiid: 'new' }, { uiid: 9001 }])
  await downloadDynamicUIIDList()
  expect([9001, 9002].map(isServedByPlugin)).toEqual([true, false])
  await DataStorageUtils.delete('DYNAMIC_UIID_LIST')
})
