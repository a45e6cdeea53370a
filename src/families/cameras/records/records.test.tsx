/*
 * Tests the recordings from the media cache and the cloud's answers up to the lists, the card's
 * player and the page with the delete button. Files exist only as paths in a set that is emptied
 * before each test, and answers of the cloud and of the native player are simulated. Where the
 * order of events matters, a test holds a promise open and settles it by hand, so that signing
 * out, dropping a record or leaving a page falls exactly in between.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { runInAction } from 'mobx'
import { NativeModules } from 'react-native'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { beforeEach, expect, test, vi } from 'vitest'
import { CameraVideoHttp } from '../../../connectivity/cameras/CameraVideoHttp'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { files } from '../../../native/files'
import { aHome } from '../../../things/kits/aHome'
import templates from '../templates'
import { readCardRecord } from './cardContent'
import { CardPlayer } from './CardPlayer'
import { CloudRecords } from './CloudRecords'
import { createCloudSource, readVideo } from './cloudSource'
import { getDays, toMidnight } from './DayStrip'
import { mediaCache } from './mediaCache'
import { RecordBook } from './RecordBook'
import { CameraVideoPlayerScreen } from './playerPages'
import { pageSize, type Recording, type RecordSource } from './Recording'
import { RecordList } from './RecordList'
import { RecordRow } from './RecordRow'

/**
 * The id is the time as text, so `drop('1000')` means the recording at 1000.
 */
const createRecording = (at: number): Recording => ({ id: String(at), at, seconds: 10 })
/** The paths of all files on the simulated disk. */
const disk = new Set<string>()
beforeEach(() => {
  disk.clear()
  vi.spyOn(files, 'documentPath', 'get').mockReturnValue('/documents')
  vi.spyOn(files, 'exists').mockImplementation(async (path) => disk.has(path))
  vi.spyOn(files, 'makeFolder').mockResolvedValue()
  // Like a real move, it leaves nothing at the old path. Otherwise the `.part` file would still
  // show up in the set.
  vi.spyOn(files, 'move').mockImplementation(async (from, to) => {
    disk.delete(from)
    disk.add(to)
  })
  // Removes a file, or a folder with all that is in it, as `clear` needs. The slash keeps a path
  // that merely begins with the same letters.
  vi.spyOn(files, 'remove').mockImplementation(async (path) => {
    for (const one of disk) if (one === path || one.startsWith(`${path}/`)) disk.delete(one)
  })
})
/** Simulates the download of a clip into this file. */
const writeClip = vi.fn(async (file: string) => Boolean(disk.add(file)))

test('a clip is downloaded once, is stored only when it is complete, and not after the user has signed out', async () => {
  // Both calls start before a file exists, so the second must join the download under way instead
  // of finding the file.
  const [first, second] = await Promise.all([
    mediaCache.getClip('10', createRecording(1), writeClip),
    mediaCache.getClip('10', createRecording(1), writeClip),
  ])
  expect([first, second, writeClip.mock.calls.length]).toEqual([first, first, 1])
  // The set holds the finished clip alone, so the `.part` file was moved and not copied.
  expect([...disk]).toEqual([first])
  // Leaves half a file behind before it fails. The cache has to remove it and answer with
  // undefined rather than throw.
  const breakOff = async (file: string) => {
    disk.add(file)
    throw new Error('cut off')
  }
  expect(await mediaCache.getClip('10', createRecording(2), breakOff)).toBeUndefined()
  expect([...disk]).toEqual([first])

  // Releases the third download, which hangs until then.
  let arrive: (() => void) | undefined
  const late = mediaCache.getClip('10', createRecording(3), async (file) => {
    await new Promise<void>((done) => (arrive = done))
    return writeClip(file)
  })
  // The cache looks for the file and makes the folder before it calls the download, so `arrive`
  // isn't set at once.
  await vi.waitFor(() => expect(arrive).toBeDefined())
  // Lies beside the cache's folder and not in it, so it has to survive `clear`.
  const own = '/documents/filmed-by-the-user.mp4'
  disk.add(own)
  await mediaCache.clear()
  arrive!()
  // The clip arrives after the clearing. The cache notices that its counter has moved on since the
  // download began, removes the partial file and returns no path.
  expect([await late, [...disk]]).toEqual([undefined, [own]])
})

test('an incomplete answer from the cloud doesn’t count as “no recordings”', async () => {
  // The answer reports success but has no `list`. Each request is simulated for one call.
  for (const ask of ['getIPCVideoHistory', 'getIPCVideoMark'] as const)
    vi.spyOn(CameraVideoHttp, ask).mockResolvedValueOnce({ error: 0, data: {} as never })
  const source = createCloudSource('10')
  // Must reject: an empty page would tell the user that there are no recordings.
  await expect(source.readPage(2)).rejects.toMatchObject({ error: 5000 })
  await expect(source.readDays(1, 2)).rejects.toMatchObject({ error: 5000 })
})

test('a list has each recording once, and a recording deleted meanwhile doesn’t come back', async () => {
  // Times from 1000 down to 976, the newest first.
  const all = Array.from({ length: 25 }, (_, place) => createRecording(1000 - place))
  // Includes the limit itself, so each further page repeats the last recording of the one before.
  const readPage = vi.fn(async (before: number) => all.filter(({ at }) => at <= before).slice(0, pageSize))
  const book = new RecordBook({ readPage } as unknown as RecordSource<Recording>, () => [2000])
  await book.refresh()
  // Not awaited, so that the recording is dropped while the second page is on its way.
  const more = book.loadMore()
  book.drop('1000')
  await more
  // The first page ends at 981, where the second begins again. The 25 recordings count once each,
  // and without the dropped one 24 are left.
  expect([book.records.length, readPage.mock.lastCall]).toEqual([24, [981, undefined]])
  await book.loadMore()
  expect([book.records.length, book.state]).toEqual([24, 'end'])
  readPage.mockRejectedValueOnce(new Error('silence'))
  await book.refresh()
  // A failed refresh changes the state but keeps the recordings that are already shown.
  expect([book.records.length, book.state]).toEqual([24, 'failed'])
})

test('days with recordings keep their dots across a change of the clocks', () => {
  // Months count from 0, so this is 30 March 2026, the day after Europe sets its clocks forward.
  const midnight = new Date(2026, 2, 30).getTime()
  const hour = 3_600_000
  // Times up to an hour off on either side move to midnight; two hours off is no matter of the
  // clocks and stays as it is.
  expect([0, hour, -hour, 2 * hour].map((off) => toMidnight(midnight + off) - midnight)).toEqual([0, 0, 0, 2 * hour])
  const before = new Date(2026, 1, 3).getTime()
  // Today stands at place 29, after 29 earlier days. 3 February is 55 days back, so the days begin
  // with it. Time 0 isn't among them.
  expect([before, midnight, 0].map((day) => getDays(midnight, day).indexOf(day))).toEqual([0, 29, -1])
})

test('recordings without a valid time are left out, and those on a card have the camera’s time', () => {
  // In turn: a date that would lead out of the folder as part of a file's name, no date, no id, no
  // record at all, and a time that isn't a whole number.
  const odd = [{ id: 1, date: '../../x' }, { id: 1 }, { date: 5 }, null, { id: 'a', date: 1.5 }]
  expect(odd.flatMap(readVideo)).toEqual([])
  // A date in text form is accepted. Without a clip the length is 0, and without a type the kind
  // is 1.
  expect(readVideo({ id: 'a', date: '5' })[0]).toMatchObject({ id: 'a', at: 5, seconds: 0, kind: 1 })
  // This time is 22:13:20 in UTC, and the hour is expected just like that.
  expect(readCardRecord({ utcTime: '1700000000000', buffer: 1, event: 1 }).time).toBe('22:13')
  expect(readCardRecord({ utcTime: 'none', buffer: 1, event: 1 })).toEqual({ at: 0, time: '' })
})

test('the search for a rare kind of recording pauses after 100, until the user continues it', async () => {
  let begin = () => {}
  const begun = new Promise<void>((done) => (begin = done)) // the list has no height in this test, so that it asks for everything
  // Each page has 20 recordings and only the first is of the rare kind. All are older than `from`,
  // so the search never runs out of pages.
  const ask = vi.spyOn(CameraVideoHttp, 'getIPCVideoHistory').mockImplementation(async ({ from }) => {
    // Lets the first page through and holds the later ones until the kind has been chosen.
    if (ask.mock.calls.length > 1) await begun
    return {
      error: 0,
      msg: '',
      data: {
        list: Array.from({ length: 20 }, (_, place) => ({
          id: `${from - place}`,
          date: from - place - 1,
          eventType: place ? 1 : 5,
        })) as never,
      },
    }
  })
  const camera = aHome(templates, { uiid: 87 }).things[0]!
  render(
    <CloudRecords
      camera={camera}
      navigation={{ addListener: () => () => undefined, isFocused: () => true } as never}
    />,
  )
  // Chosen while further pages are held back, so that the search starts with the filter in place.
  fireEvent.click(await screen.findByText('Events'))
  begin()
  await screen.findByText('Look further back')
  const count = ask.mock.calls.length
  expect(count).toBeLessThan(8)
  // Each press allows another 100 recordings, which are 5 pages of 20. The exact count shows that
  // the search stops again by itself.
  for (const round of [1, 2]) {
    fireEvent.click(await screen.findByText('Look further back')) // also once there are enough to fill the screen
    await vi.waitFor(() => expect(ask.mock.calls.length).toBe(count + 5 * round))
  }
  await screen.findByText('Look further back')
})

test('a list and its pictures load again when the phone is online', async () => {
  const readPage = vi.fn(async () => [createRecording(1000)])
  // Only the first request fails; the ones after it return the recording.
  readPage.mockRejectedValueOnce(new Error('no network'))
  const book = new RecordBook({ readPage } as unknown as RecordSource<Recording>, () => [2000])
  await book.refresh()
  // Never finds a picture, so the row has a reason to ask again.
  const getPicture = vi.fn(async () => undefined)
  const renderRow = (one: Recording) => <RecordRow record={one} time="now" getPicture={getPicture} onPress={() => {}} />
  render(<RecordList book={book} empty={null} renderRow={renderRow} />)
  // Two separate actions, as observers see only the state at the end of an action. In a single one
  // the connection would seem unchanged.
  const reconnect = () => {
    for (const isNetConnected of [false, true])
      runInAction(() => Object.assign(netWorkStore.network, { isNetConnected }))
  }
  reconnect()
  await screen.findByText('now')
  expect(getPicture).toHaveBeenCalledTimes(1)
  reconnect()
  // The second time only the picture is asked for again. The list has loaded by then, so its count
  // stays at the failed request and the repeated one.
  expect([getPicture.mock.calls.length, readPage.mock.calls.length]).toEqual([2, 2])
})

test('a page that closes while a press is still running leaves the player paused', async () => {
  // Kept to be put back at the end, as the module is shared.
  const native = NativeModules['RecordPlayerModule']
  const asked: string[] = []
  // Holds the function that settles each open command, the oldest first.
  const answers: (() => void)[] = []
  const answerLater = (name: string) => () => {
    asked.push(name)
    return new Promise<void>((done) => answers.push(done))
  }
  NativeModules['RecordPlayerModule'] = {
    parseRecordVideo: answerLater('pause'),
    resumeRecordVideo: answerLater('play'),
  }
  const one = { utcTime: 0, buffer: 1, event: 1 }
  const player = new CardPlayer({ did: 'CAM', record: one, index: 0, recordListSize: 1, getRecord: () => one })
  runInAction(() => (player.hasBegun = true))
  const expectCommandsAfterLeaving = async (commands: string[]) => {
    // Empties the same array, since the simulated commands go on writing to it.
    asked.length = 0
    void player.toggle()
    await vi.waitFor(() => expect(asked).toHaveLength(1))
    // The page is covered while the first command is still unanswered.
    player.onCovered()
    // Answers one command at a time and only once it has been sent, so a following one may wait
    // for the answer before it.
    for (const place of commands.keys()) {
      await vi.waitFor(() => expect(asked).toHaveLength(place + 1))
      answers.shift()!()
    }
    await vi.waitFor(() => expect([player.phase, player.busy.size]).toEqual(['resting', 0]))
    expect(asked).toEqual(commands)
  }
  await expectCommandsAfterLeaving(['pause'])
  // Builds on the call before, which left the player paused: now the press plays, and leaving has
  // to add a pause. In the first call the press itself was the pause, so nothing more was sent.
  await expectCommandsAfterLeaving(['play', 'pause'])
  NativeModules['RecordPlayerModule'] = native
})

test('a guest can’t delete recordings', async () => {
  // Both requests succeed with empty lists, so the page gets by without a network.
  vi.spyOn(CameraVideoHttp, 'getIPCVideoHistory').mockResolvedValue({ error: 0, msg: '', data: { list: [] } })
  vi.spyOn(CameraVideoHttp, 'getIPCVideoMark').mockResolvedValue({ error: 0, msg: '', data: { list: [] } })
  const camera = aHome(templates, { uiid: 87 }).things[0]!
  const clip = { ...createRecording(Date.now()), picture: '', key: '' }
  const countDeleteButtons = (isOwner: boolean) => {
    vi.spyOn(camera, 'belongToCurrentUser').mockReturnValue(isOwner)
    const setOptions = vi.fn()
    const navigation = { setOptions, addListener: () => () => undefined, isFocused: () => true } as never
    const params = { deviceEntity: camera, currentVideoItem: clip, sourceArray: [clip] }
    const { unmount } = render(
      <SafeAreaInsetsContext value={{ top: 0, bottom: 0, left: 0, right: 0 }}>
        <CameraVideoPlayerScreen navigation={navigation} route={{ params } as never} />
      </SafeAreaInsetsContext>,
    )
    const found = screen.queryAllByLabelText('Delete').length
    // Clears the page away, or its button would be counted in the next round too.
    unmount()
    return found
  }
  // The owner sees the player's button alone, as the rows show theirs only while editing.
  expect([countDeleteButtons(true), countDeleteButtons(false)]).toEqual([1, 0])
})
