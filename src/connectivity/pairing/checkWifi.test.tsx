import { expect, test, vi } from 'vitest'
import { DialogUtil } from '../../ui/dialogs/DialogUtil'
import { checkWifi } from './checkWifi'
import { PAIR_TYPE } from './PAIR_TYPE'

const { FUSE_PAIR, BLUE_TOOTH, IOT_PAIR } = PAIR_TYPE

test.each([
  ['Smith5G', '向日葵', FUSE_PAIR, ['characters'], false],
  ['Smith5G', 'a long pass phrase for a small camera', IOT_PAIR.VOICE, ['too long'], false],
  ['Smith5G', 'sun flower', FUSE_PAIR, ['5 GHz', 'space'], true],
  ['Open', '', BLUE_TOOTH, ['without a password'], true],
])('%s with "%s" for kind %i: %j', (ssid, password, kind, words, mayGoOn) => {
  const ask = vi.spyOn(DialogUtil, 'createNormalDialog').mockReturnValue({} as never)
  checkWifi({ ssid, password }, kind, vi.fn())
  const [{ desc, confirmCallBack }] = ask.mock.lastCall!
  for (const word of words) expect(desc).toContain(word)
  expect(Boolean(confirmCallBack)).toBe(mayGoOn)
})
