/*
 * Checks how `WsManager` connects, signs in, reconnects and delivers commands, with a fake server
 * and a fake clock. `beforeEach` signs a user in and starts the manager, so a test begins with one
 * `Cloud` that hasn't been accepted yet. Tests then move the clock, let `Cloud.last` accept,
 * answer or break off, and look at what it was sent and at `replies` and `lateReplies`. The
 * stores, `WsHost` and `Cloud.all` are shared by all tests, so `afterEach` has to sign out, stop
 * the manager and empty the list.
 */
import { runInAction } from 'mobx'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { HttpErrorCodes } from '../../core/errors/HttpErrorCodes'
import { AppStateStore } from '../../core/session/AppStateStore'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { netWorkStore } from '../../core/session/NetWorkStore'
import { WsResponseHandler } from './MsgHandler'
import { WsUpdateRequest } from './requests'
import { WsErrors } from './wsErrors'
import { WsHost } from './WsHost'
import { WsManager } from './WsManager'

/** Plays the cloud’s WebSocket server. */
class Cloud {
  /**
   * In the order in which the app opened them, so the length counts connection attempts and the
   * last one is the newest.
   */
  static readonly all: Cloud[] = []
  static get last(): Cloud {
    return Cloud.all.at(-1)!
  }
  readyState = 0
  /**
   * Messages are kept parsed, but a ping stays the plain string `'ping'`.
   */
  sent: any[] = []
  /** Lets all messages get lost, while the connection still counts as open. */
  isDead = false
  onopen?: () => void
  onmessage?: (event: { data: string }) => void
  onclose?: ((event: object) => void) | null
  constructor(readonly url: string) {
    Cloud.all.push(this)
  }
  get actions(): string[] {
    return this.sent.filter((message) => message !== 'ping').map(({ action }) => action)
  }
  send(text: string): void {
    // A lost message isn't recorded either, so `sent` holds just what has reached the server.
    if (this.isDead) return
    this.sent.push(text === 'ping' ? text : JSON.parse(text))
    // `isDead` is looked at again after the 50 ms, so a connection that dies in between gives no
    // pong.
    if (text === 'ping') setTimeout(() => !this.isDead && this.say('pong'), 50)
  }
  close(): void {
    // No `onclose` follows when the app itself closes the connection. State 3 without a call of
    // `breakOff` thus shows that the app has closed it.
    this.readyState = 3
  }
  /** Accepts the connection and signs the user in. */
  accept(): void {
    this.readyState = 1
    this.onopen!()
    // The answer needs the sequence of the sign-in, so the app must send that as its first
    // message, and do so while `onopen` runs.
    this.say({ error: 0, sequence: this.sent[0].sequence })
  }
  say(message: object | string): void {
    this.onmessage!({ data: typeof message === 'string' ? message : JSON.stringify(message) })
  }
  breakOff(): void {
    this.readyState = 3
    // Code 1006 stands for a connection that ended without a closing handshake. The handler may be
    // null by now, hence the `?.`.
    this.onclose?.({ code: 1006, reason: '' })
  }
}

const host = 'socket.test'
const thing = { deviceid: 'd', apikey: 'owner' }
let stop: () => void
let replies: any[]
let lateReplies: any[]
/**
 * Returns the sequence, with which a test can answer this very request. The request has the
 * default time-out of updates, 10 s.
 */
const send = (params: object, deviceid = 'd') => {
  const request = new WsUpdateRequest({ ...thing, deviceid }, params as never, 'me')
  const sequence = request.getSequence()
  const take = (reply: object) => replies.push(reply)
  const takeLate = (reply: object) => lateReplies.push(reply)
  WsManager.send(request, new WsResponseHandler(take, sequence, deviceid, takeLate))
  return sequence
}

/** Waits until the connection has lasted long enough to be reopened at once after a break. */
const waitUntilStable = () => vi.advanceTimersByTimeAsync(9000)
const reopenApp = () => {
  // Each state gets an action of its own, because MobX tells observers of changes only when an
  // action ends. In a single action, going from active to active would look like no change.
  for (const state of ['background', 'active']) runInAction(() => (AppStateStore.appState = state))
}

beforeEach(async () => {
  // The fake clock and the fake `WebSocket` must be there before `init`, or the manager would
  // start with real ones.
  vi.useFakeTimers()
  vi.stubGlobal('WebSocket', Cloud)
  WsHost.resetRegionWsHostConfig('')
  vi.spyOn(WsHost, 'updateWithDispatch').mockImplementation(async () => {
    WsHost.updateWsHostConfig('', host, 443)
    return true
  })
  replies = []
  lateReplies = []
  runInAction(() => {
    Object.assign(currentUserStore, { at: 'token', apikey: 'me', userRegion: '' })
    netWorkStore.network.isNetConnected = true
  })
  stop = WsManager.init()
  // Moves no time, but lets pending promises finish, such as the one for the host. After that
  // `Cloud.last` exists.
  await vi.advanceTimersByTimeAsync(0)
})
afterEach(() => {
  runInAction(() => (currentUserStore.at = ''))
  stop()
  Cloud.all.length = 0
  vi.useRealTimers()
  vi.unstubAllGlobals()
  vi.restoreAllMocks()
})

test('each request gets its own reply or times out', () => {
  expect(Cloud.last.url).toContain(host)
  Cloud.last.accept()
  const first = send({ switch: 'on' })
  const second = send({ switch: 'off' }, 'e')
  // The second request is answered first, so replies must be matched by sequence and not by order.
  Cloud.last.say({ error: 0, sequence: second, deviceid: 'e' })
  Cloud.last.say({ error: 503, sequence: first, deviceid: 'd' })
  expect(replies.map(({ error }) => error)).toEqual([0, 503])
  const late = send({ switch: 'on' })
  vi.advanceTimersByTime(10_000)
  expect(replies.slice(2)).toEqual([WsErrors.ERROR_TIMOUT])
  for (const _ of ['late', 'once more']) Cloud.last.say({ error: 0, sequence: late, deviceid: 'd' })
  // Of the two answers after the time-out, one goes to `lateReplies` and the other is dropped.
  // `replies` stays at 3.
  expect([replies.length, lateReplies]).toEqual([3, [{ error: 0, sequence: late, deviceid: 'd' }]])
})

test('requests without a connection are sent with the next one', async () => {
  const sequence = send({ switch: 'on' })
  Cloud.last.accept()
  expect(Cloud.last.actions).toEqual(['userOnline', 'update'])
  Cloud.last.say({ error: 0, sequence })
  const returned = vi.fn()
  const stopListening = WsManager.addConnectionListener(returned)
  await waitUntilStable()
  // The first break is followed by a new connection at once, as the old one was stable. Then the
  // pauses double up to 8 s. A pause may be somewhat shorter than its full length: for 8000,
  // nothing may open until 6320 ms, but one connection must be there at 8000 ms.
  for (const pause of [0, 1000, 2000, 4000, 8000, 8000]) {
    const before = Cloud.all.length
    Cloud.last.breakOff()
    await vi.advanceTimersByTimeAsync(pause * 0.79)
    expect(Cloud.all.length).toBe(pause ? before : before + 1)
    await vi.advanceTimersByTimeAsync(pause * 0.21)
    expect(Cloud.all.length).toBe(before + 1)
  }
  expect(returned).not.toHaveBeenCalled()
  Cloud.last.accept()
  expect(returned).toHaveBeenCalledOnce()
  stopListening()
})

test('if the cloud closes each connection at once, the app connects less and less often', async () => {
  for (let second = 0; second < 60; second++) {
    if (Cloud.last.readyState === 0) {
      Cloud.last.accept()
      Cloud.last.breakOff()
    }
    await vi.advanceTimersByTimeAsync(1000)
  }
  // Signing in must not reset the pauses by itself. With a new connection every second there would
  // be about 60 in this minute.
  expect(Cloud.all.length).toBeLessThan(14)
})

test('a connection counts as lost after 10 seconds in the foreground', async () => {
  const after = async (seconds: number) => {
    await vi.advanceTimersByTimeAsync(seconds * 1000)
    return WsManager.connection
  }
  Cloud.last.accept()
  expect(WsManager.connection).toBe('up')
  Cloud.last.breakOff()
  // The waits add up: the state is read 0, 9 and 10 s after the break.
  expect([await after(0), await after(9), await after(1)]).toEqual(['comingBack', 'comingBack', 'lost'])
  runInAction(() => (AppStateStore.appState = 'background'))
  // These 10 minutes in the background don't count. After the return, the 10 seconds start afresh.
  await after(600)
  runInAction(() => (AppStateStore.appState = 'active'))
  expect([await after(9), await after(1)]).toEqual(['comingBack', 'lost'])
  Cloud.last.accept()
  expect(WsManager.connection).toBe('up')
  // The socket itself stays open here; the missing network alone starts the 10 seconds.
  runInAction(() => (netWorkStore.network.isNetConnected = false))
  expect([await after(9), await after(1)]).toEqual(['comingBack', 'lost'])
})

test('a command before `init` is sent, too', async () => {
  runInAction(() => (currentUserStore.at = ''))
  stop()
  // The user signs in while the manager is stopped, so the command comes before anything watches
  // the token.
  runInAction(() => (currentUserStore.at = 'token'))
  send({ switch: 'on' })
  stop = WsManager.init()
  await vi.advanceTimersByTimeAsync(0)
  Cloud.last.accept()
  expect(Cloud.last.actions).toEqual(['userOnline', 'update'])
})

test('after a long outage the app reconnects within seconds, and at once for a command', async () => {
  Cloud.last.accept()
  Cloud.last.breakOff()
  const breakOffAll = () => {
    // Breaks off just those still opening, so that every attempt in these 15 minutes fails.
    for (const connection of Cloud.all) if (connection.readyState === 0) connection.breakOff()
  }
  for (let second = 0; second < 15 * 60; second++) {
    await vi.advanceTimersByTimeAsync(1000)
    breakOffAll()
  }
  const before = Cloud.all.length
  // Without a command the next attempt could be up to 8 s away.
  send({ switch: 'on' })
  await vi.advanceTimersByTimeAsync(0)
  expect(Cloud.all.length).toBe(before + 1)
})

test('a server that doesn’t answer and a dead connection are noticed within seconds', async () => {
  // The first connection is never accepted. Within these 8 s the app must give it up and open a
  // second.
  await vi.advanceTimersByTimeAsync(5000 + 3000)
  expect(Cloud.all).toHaveLength(2)
  Cloud.last.accept()
  runInAction(() => (AppStateStore.appState = 'active'))
  await waitUntilStable()
  expect(Cloud.last.readyState).toBe(1)
  reopenApp()
  send({ switch: 'on' })
  await vi.advanceTimersByTimeAsync(50)
  expect(Cloud.last.actions).toEqual(['userOnline', 'update']) // it was in doubt for a moment only

  Cloud.last.isDead = true
  reopenApp()
  for (const state of ['off', 'on']) {
    send({ switch: state })
    await vi.advanceTimersByTimeAsync(300)
  }
  expect(Cloud.all).toHaveLength(3)
  Cloud.all[1]!.say('pong') // phones still pass on messages while a connection closes
  Cloud.last.accept()
  // Both commands waited for the new connection and kept their order. Messages without a switch,
  // pings included, add nothing to the list.
  expect(Cloud.last.sent.flatMap(({ params }) => params?.switch ?? [])).toEqual(['off', 'on'])
  expect(replies).toEqual([])
})

test('after the background, a connection that answers late is kept', async () => {
  Cloud.last.accept()
  await waitUntilStable()
  const returnAndAnswer = async (pongAfter: number) => {
    Cloud.last.isDead = true
    reopenApp()
    await vi.advanceTimersByTimeAsync(pongAfter)
    Cloud.last.isDead = false
    // The app's ping was lost while the connection was dead, so the pong has to be said by hand.
    Cloud.last.say('pong')
    await vi.advanceTimersByTimeAsync(5000)
  }
  vi.mocked(WsHost.updateWithDispatch).mockImplementation(async () => {
    await new Promise((done) => setTimeout(done, 1000))
    return true
  })
  await returnAndAnswer(1400) // the dispatch server is slow, too
  Cloud.last.isDead = true
  reopenApp()
  await vi.advanceTimersByTimeAsync(700)
  Cloud.last.say('pong')
  // The dispatch server takes 1 s but the pong came after 700 ms, so the answer to the first
  // return arrives while the second is still being checked. It must not open a connection.
  await returnAndAnswer(1400) // the user returns again before the dispatch server has answered
  vi.mocked(WsHost.updateWithDispatch).mockResolvedValue(false)
  await returnAndAnswer(2400) // the phone may have no network yet
  // One of the calls comes from `beforeEach`, as a new implementation doesn't reset the count.
  expect(WsHost.updateWithDispatch).toHaveBeenCalledTimes(5)
  expect(Cloud.all).toHaveLength(1)
})

test('on a dead connection only one command is lost, and fails within 5 seconds', async () => {
  Cloud.last.accept()
  await waitUntilStable()
  Cloud.last.isDead = true
  send({ switch: 'on' })
  await vi.advanceTimersByTimeAsync(3000)
  send({ switch: 'off' })
  expect(Cloud.all).toHaveLength(1)
  // At 4999 ms the first command has failed, while the second was held back and goes out on the
  // new connection.
  await vi.advanceTimersByTimeAsync(1999)
  expect(replies).toEqual([WsErrors.ERROR_TIMOUT])
  Cloud.last.accept()
  expect(Cloud.last.sent.at(-1)).toMatchObject({ params: { switch: 'off' } })

  await waitUntilStable()
  const lost = send({ switch: 'on' })
  Cloud.last.breakOff()
  await vi.advanceTimersByTimeAsync(0)
  expect(Cloud.all).toHaveLength(3) // as a request waits
  Cloud.last.accept()
  expect(Cloud.last.sent.map(({ sequence }) => sequence)).not.toContain(lost) // it may have been obeyed
  await vi.advanceTimersByTimeAsync(4500)
  // One time-out for each of the three commands, as none was answered.
  expect(replies).toHaveLength(3)
})

test('a command that is about to time out isn’t sent any more', async () => {
  send({ switch: 'on' })
  await vi.advanceTimersByTimeAsync(4000)
  send({ switch: 'off' })
  // By now `on` has used 8.4 of its 10 s and `off` only 4.4, so just `off` is still worth sending.
  await vi.advanceTimersByTimeAsync(4400)
  Cloud.last.accept()
  expect(Cloud.last.sent.filter(({ action }) => action === 'update')).toMatchObject([{ params: { switch: 'off' } }])
  await vi.advanceTimersByTimeAsync(10_000)
  expect(replies).toEqual([WsErrors.ERROR_TIMOUT, WsErrors.ERROR_TIMOUT])
})

test('a command that has waited while the phone slept isn’t sent', async () => {
  send({ switch: 'on' })
  // Moves the clock by an hour without firing timers, as when a phone sleeps. The time-out hasn't
  // run yet, so the age must be checked when sending.
  vi.setSystemTime(Date.now() + 3600_000)
  Cloud.last.accept()
  expect(Cloud.last.actions).toEqual(['userOnline'])
  await vi.advanceTimersByTimeAsync(4500)
  expect(replies).toEqual([WsErrors.ERROR_TIMOUT])
})

test('an expired token is renewed once, and the waiting command is sent', async () => {
  Cloud.last.accept()
  const renew = vi.spyOn(currentUserStore, 'renewTokens').mockImplementation(async () => {
    runInAction(() => (currentUserStore.at = 'new'))
    return true
  })
  // Does what `accept` does, but answers the sign-in with error 406, then leaves time to renew the
  // token.
  const refuse = async () => {
    Cloud.last.readyState = 1
    Cloud.last.onopen!()
    Cloud.last.say({ error: 406, sequence: Cloud.last.sent[0].sequence })
    await vi.advanceTimersByTimeAsync(100)
  }
  Cloud.last.breakOff()
  send({ switch: 'on' })
  await vi.advanceTimersByTimeAsync(0)
  const { heardAt } = WsManager
  await refuse()
  expect([Cloud.all.length, WsManager.heardAt]).toEqual([3, heardAt]) // reports are still missed
  Cloud.last.accept()
  expect([Cloud.last.sent[0].at, Cloud.last.actions]).toEqual(['new', ['userOnline', 'update']])

  Cloud.last.breakOff()
  await vi.advanceTimersByTimeAsync(3000)
  await refuse()
  // A refusal soon after a renewal doesn't lead to another one.
  expect(renew).toHaveBeenCalledTimes(1)

  const ended = vi.fn()
  HttpErrorCodes.ports.signInAgain = ended
  renew.mockResolvedValue(false)
  runInAction(() => (currentUserStore.at = 'ended for good'))
  // As long as the longest pause, so that a new connection is there to be refused.
  await vi.advanceTimersByTimeAsync(8000)
  await refuse()
  expect(ended).not.toHaveBeenCalled() // the token wasn't refused
  vi.spyOn(currentUserStore, 'isRefused', 'get').mockReturnValue(true)
  await vi.advanceTimersByTimeAsync(8000)
  await refuse()
  expect(ended).toHaveBeenCalledOnce()
  // A plain property, which restoring the mocks wouldn't remove.
  delete HttpErrorCodes.ports.signInAgain
})

test('without the dispatch server the last host is used again', async () => {
  Cloud.last.accept()
  await vi.advanceTimersByTimeAsync(0)
  // Brings back the real method, whose `fetch` now fails. The host is still known from the first
  // connection.
  vi.mocked(WsHost.updateWithDispatch).mockRestore()
  vi.stubGlobal('fetch', () => Promise.reject(new Error('no dispatch server')))
  Cloud.last.breakOff()
  await vi.advanceTimersByTimeAsync(3000)
  expect(Cloud.all).toHaveLength(2)
  expect(Cloud.last.url).toContain(host)
})

test('a request that has waited for a connection gets exactly one result', async () => {
  send({ switch: 'on' })
  await vi.advanceTimersByTimeAsync(4000)
  Cloud.last.accept()
  // Long enough for a time-out counted from the call (10 s) and for one counted from the sending
  // (14 s), so a second result would show.
  await vi.advanceTimersByTimeAsync(20_000)
  expect(replies).toEqual([WsErrors.ERROR_TIMOUT])
})

test('a user who signs in during the dispatch request gets the only connection', async () => {
  const found: ((hasHost: boolean) => void)[] = []
  vi.mocked(WsHost.updateWithDispatch).mockImplementation(() => new Promise((done) => found.push(done)))
  WsHost.resetRegionWsHostConfig('')
  runInAction(() => (currentUserStore.at = ''))
  Cloud.all.length = 0
  runInAction(() => (currentUserStore.at = 'first'))
  runInAction(() => Object.assign(currentUserStore, { at: 'second', apikey: 'other' }))
  WsHost.updateWsHostConfig('', host, 443)
  // Answers the requests of both users at once; the one for `first` is out of date and must not
  // open a connection.
  for (const done of found) done(true)
  await vi.advanceTimersByTimeAsync(0)
  expect(Cloud.all).toHaveLength(1)
  Cloud.last.accept()
  expect(Cloud.last.sent[0]).toMatchObject({ at: 'second', apikey: 'other' })
})

test('a connection is closed if the server no longer answers pings', async () => {
  Cloud.last.accept()
  const silent = Cloud.last
  expect(silent.sent.at(-1)).toBe('ping')
  await vi.advanceTimersByTimeAsync(50)
  silent.isDead = true
  await vi.advanceTimersByTimeAsync(60_000)
  expect(silent.readyState).toBe(3)
  expect(Cloud.last).not.toBe(silent)
})

test('the cloud can redirect the connection, but only to a valid address', async () => {
  Cloud.last.accept()
  // With the port added, this would read `evil.test/path?:1`, where the port is no longer a port
  // but part of the query.
  Cloud.last.say({ action: 'redirect', IP: 'evil.test/path?', port: 1 })
  expect(Cloud.all).toHaveLength(1)
  Cloud.last.say({ action: 'redirect', IP: '10.0.0.8', port: 8443 })
  await vi.advanceTimersByTimeAsync(0)
  expect(Cloud.last.url).toContain('10.0.0.8:8443')
})

test('waiting requests of a user who has signed out aren’t sent', async () => {
  send({ switch: 'on' })
  runInAction(() => (currentUserStore.at = ''))
  // Signing out and in again are separate actions; in a single one, observers would miss the empty
  // token.
  runInAction(() => (currentUserStore.at = 'other'))
  await vi.advanceTimersByTimeAsync(0)
  Cloud.last.accept()
  expect(Cloud.last.actions).toEqual(['userOnline'])
})
