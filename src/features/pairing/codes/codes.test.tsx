/*
 * Puts sample codes through the real registry, processors and reader, with spies on the cloud, the
 * start of pairing, toasts and dialogs. A text is matched against the sorted kinds, the first
 * match's processor runs, and the tests look at what reached the stubbed navigation or the spies.
 * The spies are made once and shared: call records are emptied before each test, but answers set
 * earlier stay until replaced, so a test sets the replies it depends on.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { MatterSdkBridge } from '../../../connectivity/matter/MatterSdkBridge'
import { MatterServerApi } from '../../../connectivity/matter/MatterServerApi'
import { PairBurPointUtils } from '../../../connectivity/pairing/PairBurPointUtils'
import { PairHttpUtil } from '../../../connectivity/pairing/PairHttpUtil'
import { registerModules } from '../../../core/registry'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { CodeReader } from './CodeReader'
import { PairModePicker } from './PairModePicker'
import { getCodeDeviceId } from './processors'
import { ownScanTypes, ScanTypeRegistry } from './scanTypes'

/**
 * needsAccount returns false if the account page has no route, so this empty page is registered to
 * let trial users be led there.
 */
const Page = async () => ({ default: () => null })
const readCameraCode = vi.fn()
/** Kinds of codes that other modules read: camera codes, and one that matches nothing. */
const others = [
  { place: 4, match: (text: string) => text.includes('ORNX-'), processor: readCameraCode },
  { place: 1, match: () => false, processor: vi.fn() },
]
// Both lists have a kind at place 4 that matches "ORNX-". The sort keeps equal places in their
// incoming order, so the spy gets the camera codes only while it comes ahead of the app's own
// kind.
registerModules([
  { name: 'other', adds: { scanTypes: others } },
  { name: 'own', adds: { scanTypes: ownScanTypes } },
  { name: 'pages', screens: { PerfectUserInfoIntroduceScreen: Page } as object },
])
const start = vi.spyOn(PairBurPointUtils, 'startPair').mockResolvedValue()
const log = vi.spyOn(PairBurPointUtils, '_getFunctionByPairType').mockReturnValue()
/**
 * Has no answer of its own: a test sets one before it reads a code that leads to the cloud, or the
 * real request would run.
 */
const ask = vi.spyOn(PairHttpUtil, 'getDeviceFBInfo')
const toast = vi.spyOn(ToastUtil, 'showToast').mockReturnValue(undefined as never)
const tell = vi.spyOn(DialogUtil, 'createNormalDialog').mockReturnValue({ close: () => undefined } as never)
const navigation = { navigate: vi.fn(), push: vi.fn(), goBack: vi.fn() }
const getType = (text: string) => ScanTypeRegistry.getScanTypeArray().find(({ match }) => match(text))
/** Reads a code as if the phone's camera had seen it. */
const readCode = (text: string) => getType(text)?.processor(text, navigation as never)

beforeEach(() => void vi.clearAllMocks())

// The introduction must equal host and path once the query is cut off: the second address yields
// "stranger.test/" and fails. Matter digits are counted without their separators, so 3497-011-2332
// has 11 and passes, 3497-011-23321 has 12 and fails, and five groups of 4 plus 1 make 21.
test.each([
  ['http://orvane.link/BKlVsZ', 2],
  ['http://stranger.test/?to=http://orvane.link/BKlVsZ', undefined],
  ['http://orvane.link.stranger.test/BKlVsZ', undefined],
  ['http://stranger.test/BKlVsZ?@orvane.link', undefined],
  ['https://orvane.link/add-gsm-device?id=1', 3],
  ['HAP-ORNX-1', 4],
  ['https://orvane.link/add-wifi-device?id=1', 5],
  ['https://orvane.link/add-ap-device?id=1', 8],
  ['MT:Y.K9042C00KA0648G00', 8],
  ['34970112332', 8],
  ['ADDDEVICE_chip_us_10_key', 10],
  ['adddevice_chip_us_10_key', undefined],
  ['3497-011-2332', 8],
  ['7497-0112-3326-5521-0000-1', 8],
  ['3497-011-23321', undefined],
  ['٣٤٩٧-٠١١-٢٣٣٢', 8],
  ['nonsense', undefined],
])('the scanned text %s is read by the reader at place %s', (text, place) => expect(getType(text)?.place).toBe(place))

test('an id is found in a code with spaces and line breaks; a trial user has to complete the account before adding some devices', async () => {
  // Only the first space is dropped, which leaves "ab?id=10 0id=2"; the id is the piece between
  // the first "id=" and the second.
  expect(getCodeDeviceId('a b\r\n?id=10 0id=2')).toBe('10 0')
  expect(getCodeDeviceId('nothing')).toBeUndefined()
  // Stays true in the tests below, since clearing the mocks doesn't restore the getter.
  vi.spyOn(currentUserStore, 'isAnonyMousLogin', 'get').mockReturnValue(true)
  await readCode('https://orvane.link/add-gsm-device?id=1')
  await readCode('https://orvane.link/add-wifi-device?id=1')
  for (const text of ['ADDDEVICE_chip_us_10_key', 'https://orvane.link/add-gsm-device?id=2']) await readCode(text)
  // The Wi-Fi code skips the account check and reaches RenameScreen; the other codes end at the
  // account page, which gets no parameters.
  expect(navigation.navigate.mock.calls.map(([name, params]) => [name, params?.deviceid, params?.pairType])).toEqual([
    ['PerfectUserInfoIntroduceScreen', undefined, undefined],
    ['RenameScreen', '1', 12],
    ['PerfectUserInfoIntroduceScreen', undefined, undefined],
    ['PerfectUserInfoIntroduceScreen', undefined, undefined],
  ])
})

// Position doesn't decide: 3 wins from the last place, 0 from the first. A string with commas or a
// bare number is accepted too.
test.each([
  [[1, 0, 3], 3],
  [[0, 1], 0],
  ['0,1', 0],
  [6, 6],
  [[5, 6], undefined],
  [undefined, undefined],
])('of the modes %j the app takes %s', (modes, mode) => expect(PairModePicker.getSinglePairMode(modes)).toBe(mode))

test('a device with an online guide is added only when a message comes from that guide', async () => {
  const pairingGuideUrl = 'https://guide.test/en/switch'
  const data = { pairMode: 1, secretKey: 'k', pairingGuideUrl, defaultLang: 'en', availableLangs: ['en'] }
  ask.mockResolvedValue({ error: 0, data })
  await readCode('https://orvane.link/add-ap-device?id=77')
  const [[name, { webUrl, onMessage }]] = navigation.push.mock.calls as [[string, any]]
  expect([name, webUrl.uri]).toEqual(['SystemBrowserScreen', pairingGuideUrl])
  // The guide's host stands only in the path here, so the message must be ignored; the next one
  // has the right address but the wrong type.
  await onMessage({ type: 'add_device' }, 'https://stranger.test/guide.test')
  await onMessage({ type: 'other' }, pairingGuideUrl)
  expect(navigation.navigate).not.toHaveBeenCalled()
  await onMessage({ type: 'add_device' }, 'https://guide.test')
  expect(navigation.navigate).toHaveBeenCalledWith('ChooseWifiScreen', { pairType: 3 })
  expect(PairModePicker.softApTask?.getPairInfo()).toMatchObject({
    deviceid: '77',
    deviceSSID: 'VELMO-77',
    secretKey: 'k',
  })
  // Vitest numbers the calls of all mocks in one sequence, so calls of two spies can be compared.
  expect(start.mock.invocationCallOrder[0]).toBeLessThan(log.mock.invocationCallOrder[0]!) // or the record is lost
})

test('codes of unknown devices show an error', async () => {
  ask.mockResolvedValue({ error: 30011 })
  await readCode('https://orvane.link/add-ap-device?id=78')
  expect(toast).toHaveBeenCalledOnce()
  vi.spyOn(MatterSdkBridge, 'getSetupPayloadByCode').mockRejectedValueOnce(new Error('unreadable'))
  // "MT:" alone makes this a Matter code, so it fails only when its payload is read.
  await readCode('MT:nonsense')
  expect(tell).toHaveBeenCalledOnce()
  vi.spyOn(MatterSdkBridge, 'getSetupPayloadByCode').mockResolvedValue({ vendorId: 1, productId: 2 } as never)
  vi.spyOn(MatterServerApi, 'getDCLMatterProduceInfo').mockResolvedValue({ deviceTypeId: 9999 } as never)
  await readCode('34970112332')
  expect(tell).toHaveBeenCalledTimes(2)
  expect(navigation.navigate).not.toHaveBeenCalled()
})

test('the number below a code may be typed alone', async () => {
  ask.mockResolvedValue({ error: 30011 })
  const dialog = vi.spyOn(DialogUtil, 'createInputDialog').mockReturnValue({} as never)
  new CodeReader(navigation as never).askForCode()
  const [[{ onChange, confirmCallBack, onClosed }]] = dialog.mock.calls as [[any]]
  onChange('1000a90b02 ')
  confirmCallBack()
  onClosed()
  await vi.waitFor(() => expect(toast).toHaveBeenCalledOnce()) // the cloud has been asked
  expect(ask.mock.calls).toEqual([['1000a90b02']])
})

test('a code in front of the camera is read once, and none while the user types one', async () => {
  vi.useFakeTimers()
  const reader = new CodeReader(navigation as never)
  const getReadCodes = () => readCameraCode.mock.calls.map(([text]) => text)
  const advanceTime = (time = 0) => vi.advanceTimersByTimeAsync(time)
  let endReading = () => {}
  readCameraCode.mockReturnValueOnce(new Promise<void>((done) => (endReading = done)))
  // The reading of ORNX-1 is still pending, so its repeat and ORNX-2 are dropped, not queued.
  for (const text of ['ORNX-1', 'ORNX-1', 'ORNX-2']) reader.onCode({ text })
  expect(getReadCodes()).toEqual(['ORNX-1'])
  endReading()
  // Advancing by 0 ms lets pending promise callbacks run, so that the reader notices the end of
  // the reading.
  await advanceTime()
  for (const text of ['ORNX-2', 'ORNX-2']) reader.onCode({ text })
  await advanceTime(1600)
  reader.onCode({ text: 'ORNX-2' })
  expect(getReadCodes()).toEqual(['ORNX-1', 'ORNX-2', 'ORNX-2'])
  await advanceTime()

  const dialog = vi.spyOn(DialogUtil, 'createInputDialog').mockReturnValue({} as never)
  reader.askForCode()
  reader.onCode({ text: 'ORNX-3' })
  const [[{ onChange, confirmCallBack, onClosed }]] = dialog.mock.calls as [[any]]
  onChange(' ORNX-4 ')
  confirmCallBack()
  onClosed()
  // Skips the three earlier readings. ORNX-3 is absent because the dialog was open, and the typed
  // text arrives trimmed.
  expect(getReadCodes().slice(3)).toEqual(['ORNX-4'])
  vi.useRealTimers()
})
