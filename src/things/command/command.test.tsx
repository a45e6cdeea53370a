/*
 * Sends presses and commands from a three-channel switch to a fake transport, and checks busy
 * marks, messages and the words sent. Each call of `handleWithVibrate` returns an open promise and
 * adds a function to `answers`; calling that function lets the device reply, so a test can look at
 * the state between press and answer. Accepted commands write their params into the thing, failed
 * ones leave it alone. A test has to give the answer before it awaits the command, or the await
 * would never end.
 */
import { afterEach, beforeEach, expect, it, onTestFinished, vi } from 'vitest'
import { HomeHttp } from '../../connectivity/homes/HomeHttp'
import { OperatorUtils } from '../../connectivity/operator/OperatorUtils'
import { WsManager } from '../../connectivity/socket/WsManager'
import { HttpErrorCodes } from '../../core/errors/HttpErrorCodes'
import type { Result } from '../../core/result'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { ToastUtil } from '../../ui/toasts/ToastUtil'
import { aSwitch } from '../kits/aSwitch'
import { MULTIPLE_CHANNEL_PROTOCOL } from '../kits/channelSwitch/MULTIPLE_CHANNEL_PROTOCOL'
import { helperWorld } from '../model/DeviceHelper'
import type { Thing } from '../model/Thing'
import { commandThing } from './commandThing'
import { isBusy } from './onItsWay'
import { getAsked, toggleThing, toggleAll } from './toggleThing'

/**
 * Outlets 0 and 1 share this interlock; outlet 2 is outside it, so 0 and 2 can be on together.
 */
const interlock = [{ enabled: true, outlets: [0, 1] }]
/**
 * A word's position is its outlet: `channels('off', 'on')` turns outlet 0 off and outlet 1 on.
 */
const channels = (...words: string[]) => words.map((word, outlet) => ({ outlet, switch: word }))
/** A switch with three channels, all off. */
const createSwitch = (params = {}): Thing => {
  const { thing } = aSwitch(MULTIPLE_CHANNEL_PROTOCOL, 3, { switches: channels('off', 'off', 'off'), ...params })
  const updateParams = (accepted: object) => thing.protocol.updateParams(accepted)
  return Object.assign(thing, { name: 'Bedside lamp', online: true, groupThing: false, updateParams })
}

/** Functions that let the device answer the commands sent so far, in their order. */
let answers: ((result?: Result) => Promise<void>)[]
let toasts: string[]
beforeEach(() => {
  answers = []
  toasts = []
  vi.spyOn(ToastUtil, 'showToast').mockImplementation((text) => void toasts.push(String(text)))
  vi.spyOn(OperatorUtils, 'handleWithVibrate').mockImplementation(
    (thing, params) =>
      new Promise((done) =>
        answers.push(async (result = { error: 0 }) => {
          // The thing changes before the promise resolves, so code that continues after the
          // command already finds the new switches.
          if (result.error === 0) thing.updateParams(params)
          done(result)
          // Gives code that waits for the result a turn before the test goes on.
          await vi.waitFor(() => undefined)
        }),
      ),
  )
})
afterEach(() => void vi.restoreAllMocks())

it('only the pressed channel is busy, from the press to the answer', async () => {
  const thing = createSwitch()
  const sent = toggleThing(thing, 1)
  expect([isBusy(thing), isBusy(thing, 0), isBusy(thing, 1)]).toEqual([true, false, true])
  const channel = Object.assign({ ...thing }, { channelSplitItem: { key: '1' } }) as Thing
  expect(isBusy(channel)).toBe(true)
  // `answers[0]` exists already because the press reaches the transport without waiting for
  // anything; an await before the send would break this.
  await answers[0]!()
  expect([await sent, isBusy(thing), isBusy(thing, 1)]).toEqual([true, false, false])
})

it.each([
  ['Bedside lamp is offline', { error: -3 }, { online: false }],
  ['Bedside lamp is offline', { error: 503 }, {}],
  ['Bedside lamp didn’t respond', { error: 10000 }, {}],
  ['Bedside lamp didn’t accept that. Try again.', { error: 4711 }, {}],
  ['That didn’t work. Check your connection and try again.', { error: 5000 }, {}],
  ['That didn’t work. Check your connection and try again.', { error: -3 }, {}],
])('says “%s”', async (text, result, fields) => {
  // The thing's own state matters as well as the code: -3 reads as offline with `online: false`,
  // but as a connection problem while the thing is online.
  const thing = Object.assign(createSwitch(), fields)
  const sent = commandThing(thing, { any: 1 })
  await answers[0]!(result)
  expect([await sent, toasts, isBusy(thing)]).toEqual([false, [text], false])
})

it('doesn’t blame a silent device while the cloud can’t be heard either', async () => {
  const connection = vi.spyOn(WsManager, 'connection', 'get').mockReturnValue('lost')
  const command = async (link: object) => {
    const thing = Object.assign(createSwitch(), link)
    const sent = commandThing(thing, {})
    // The links go only after the send, so the `isNear` value that `commandThing` took beforehand
    // is what still tells that the device was near.
    Object.assign(thing, { mdns: false, matter: false }) // without an answer these links count as lost
    await answers.at(-1)!({ error: 10000 })
    await sent
    return toasts.at(-1)
  }
  expect(await command({})).toBe('That didn’t work. Check your connection and try again.')
  for (const link of ['mdns', 'matter', 'bleControl'])
    expect(await command({ [link]: true })).toBe('Bedside lamp didn’t respond')
  connection.mockRestore()
})

it('uses a type’s own texts for errors, and says nothing after a sign-out', async () => {
  const own = vi.fn()
  const customErrorConfig = { busy: { error: 5, defaultHandler: own } }
  const refused = commandThing(createSwitch(), {}, { customErrorConfig })
  await answers[0]!({ error: 5 })
  await refused
  expect([own.mock.calls.length, toasts]).toEqual([1, []])

  Object.assign(currentUserStore, { at: 'token', apikey: 'me' })
  const late = commandThing(createSwitch(), {})
  // The sign-out falls between send and answer. `commandThing` compares the `userId` from before
  // the send with the current one, and calls `tellFailure` only if they are equal.
  Object.assign(currentUserStore, { at: '' })
  await answers[1]!({ error: 10000 })
  await late
  expect(toasts).toEqual([])
})

it('asks the user to sign in if the cloud refuses the token, and doesn’t blame the device', async () => {
  vi.spyOn(currentUserStore, 'isRefused', 'get').mockReturnValue(true)
  const { ports } = HttpErrorCodes
  const { signInAgain } = ports
  ports.signInAgain = vi.fn()
  // `ports` is a shared object and the mock is assigned to it directly, so `restoreAllMocks`
  // wouldn't put the real function back.
  onTestFinished(() => void Object.assign(ports, { signInAgain }))
  const sent = commandThing(createSwitch(), {})
  await answers[0]!({ error: 401 })
  await sent
  expect([vi.mocked(ports.signInAgain).mock.calls.length, toasts]).toEqual([1, []])
})

it('sends nothing through a hub that updates its firmware', async () => {
  vi.spyOn(helperWorld, 'isUpdating').mockReturnValue(true)
  const thing = createSwitch()
  thing.template = { ...thing.template, device: { size: 1, wave: ['zigbee'], isZigbee: true } }
  // The command is refused before the send: one toast, and no entry in `answers`.
  expect([await toggleThing(thing, 0), answers.length, toasts.length]).toEqual([false, 0, 1])
})

it('a second press before the answer reverses the first one, even if the first command fails', async () => {
  const thing = createSwitch()
  // Channel 1 is off, so these presses ask for on, then off. The first command fails, yet the
  // third press still reverses the open "off" and asks for on. Then "off" is accepted and the
  // third command fails, which leaves the channel off, so the fourth press asks for on again.
  const sent = [toggleThing(thing, 1), toggleThing(thing, 1)]
  await answers[0]!({ error: 10000 })
  sent.push(toggleThing(thing, 1))
  await answers[1]!()
  await answers[2]!({ error: 10000 })
  await Promise.all(sent)
  void toggleThing(thing, 1) // starts from what the device has said
  const commands = vi.mocked(OperatorUtils.handleWithVibrate).mock.calls.map(([, params]) => params['switches'])
  expect(commands.map((list) => list.map((one: { switch: string }) => one.switch).join())).toEqual([
    'on',
    'off',
    'on',
    'on',
  ])
})

it('a second press also reverses “all on”, and a press on one channel after that', async () => {
  const thing = createSwitch()
  const sent = [toggleAll(thing), toggleAll(thing), toggleThing(thing, 1)]
  const commands = vi.mocked(OperatorUtils.handleWithVibrate).mock.calls.map(([, params]) => params['switches'])
  const words = commands.map((list) => list.map((one: { switch: string }) => one.switch).join())
  // The second press gives "off" although the device still has all channels off: it reverses what
  // was asked, not what was reported.
  expect(words).toEqual(['on,on,on', 'off,off,off', 'on'])
  for (const answer of answers) await answer()
  await Promise.all(sent)
  // Once all three commands are answered, no asked value may remain, for the whole thing or for
  // channel 1.
  expect([getAsked(thing), getAsked(thing, 1)]).toEqual([undefined, undefined])
})

it('tells the user that a device is gone, and loads the home again', async () => {
  Object.assign(currentUserStore, { at: 'at' })
  onTestFinished(() => void Object.assign(currentUserStore, { at: '' }))
  // A failed reply is enough here, as the test only checks that the home list is requested.
  const reload = vi.spyOn(HomeHttp, 'httpReadHomeList').mockResolvedValue({ error: 500 })
  const sent = commandThing(createSwitch(), { any: 1 })
  await answers[0]!({ error: 405 })
  expect([await sent, toasts]).toEqual([false, ['Bedside lamp is no longer one of your devices']])
  // `commandThing` doesn't wait for the reload, so the call may come after its result.
  await vi.waitFor(() => expect(reload).toHaveBeenCalled())
})

it('sends a press on another channel at once, and with an interlock keeps the result of the first', async () => {
  const thing = createSwitch({ locks: interlock })
  const sent = [toggleThing(thing, 2), toggleThing(thing, 0)]
  expect([isBusy(thing, 0), isBusy(thing, 2), answers.length]).toEqual([true, true, 2])
  for (const answer of answers) await answer()
  await Promise.all(sent)
  // Answers are applied in turn, so the second command mustn't carry the old "off" of channel 2:
  // that would undo the first press and give true, false, false.
  expect(thing.protocol.indexOnSwitches?.(3)).toEqual([true, false, true])
})
