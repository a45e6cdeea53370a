/*
 * Checks the link states that partnerLinks gives out after answers, failures and reported changes,
 * and the request bodies built for partners' cameras. The cloud request is a spy that is made anew
 * for each test, while partnerLinks is one shared object, so the tests use different users to keep
 * their states apart.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { partnerLinks, reportLink } from './partnerLinks'
import { ThirdPartyDeviceManager } from './ThirdPartyDeviceManager'
import { ThirdPartyHttp } from './ThirdPartyHttp'

/**
 * Once its queued answers are used up, the spy calls the real method, so each expected request
 * needs an answer queued beforehand.
 */
const spy = () => vi.spyOn(ThirdPartyHttp, 'getTPLinkStatusPsThg')
let ask: ReturnType<typeof spy>
beforeEach(() => {
  ask = spy()
  vi.spyOn(currentUserStore, 'at', 'get').mockReturnValue('token')
})
afterEach(() => vi.restoreAllMocks())
/**
 * The cloud answers with a list of objects that have one partner each, so { alexa: […], hue: […] }
 * is split into two.
 */
const answerWithLinks = (links: object) => ask.mockResolvedValueOnce({ error: 0, data: Object.entries(links).map(([key, value]) => ({ [key]: value })) } as never) // prettier-ignore

test('links are read from each partner’s record, and a failed request changes nothing', async () => {
  vi.spyOn(currentUserStore, 'apikey', 'get').mockReturnValue('ann')
  answerWithLinks({
    alexa: [{ clientid: 'a' }],
    google: [{ thirdpartyUserid: 'not theirs' }],
    midea: [{ thirdpartyUserid: 'm', isExpired: true }],
    hue: [{}],
    smartthings: [],
    yeelight: null,
  })
  await partnerLinks.readLinkStates()
  // Gives three digits for each partner: linked, expired, finished.
  const getAll = () =>
    (['alexa', 'google', 'midea', 'hue', 'smartthings', 'yeelight'] as const).map((partner) => {
      const { isLinked, isExpired, isFinished } = partnerLinks.get(partner)
      return [isLinked, isExpired, isFinished].map((one) => (one ? 1 : 0)).join('')
    })
  // Google needs a clientid, so a record with only a user id doesn't count. Hue counts as linked
  // with an empty record, but isn't finished without isFinish.
  const known = ['101', '000', '111', '100', '000', '000']
  expect(getAll()).toEqual(known)

  // Data that isn't a list, or is absent, fails as well; as error is 0 there, 5000 is expected
  // instead.
  for (const answer of [{ error: 500 }, { error: 0, data: {} }, { error: 0 }]) {
    ask.mockResolvedValueOnce(answer as never)
    await expect(partnerLinks.readLinkStates()).rejects.toMatchObject({ error: answer.error || 5000 })
  }
  expect(getAll()).toEqual(known)

  const stop = partnerLinks.follow()
  reportLink('hue', false)
  reportLink('yeelight', true)
  stop()
  // A reported link counts as finished for partners other than Hue, hence 101 for yeelight.
  expect(getAll()).toEqual(['101', '000', '111', '000', '000', '101'])
})

test('an answer requested before a link ended is ignored', async () => {
  vi.spyOn(currentUserStore, 'apikey', 'get').mockReturnValue('ben')
  let answer = (_: object) => undefined as void
  // This answer stays open until the test gives it, so that the report can come in between.
  ask.mockReturnValueOnce(new Promise((done) => (answer = done as typeof answer)))
  const stop = partnerLinks.follow()
  const reading = partnerLinks.readLinkStates()
  // The stored states are read before the cloud is asked, so the request isn't sent at once.
  await vi.waitFor(() => expect(ask).toHaveBeenCalled())
  reportLink('hue', false)
  stop()
  answerWithLinks({})
  answer({ error: 0, data: [{ hue: [{}] }] })
  await reading
  expect(partnerLinks.get('hue').isLinked).toBe(false)
})

test('a camera’s name has the end of its serial number', () => {
  const name = (sn?: string) => ThirdPartyDeviceManager.doMeariJointParams([{ sn }, { sn: 'other' }]).partnerDevice
  // The last four characters are used, or the whole number if it is shorter; without one, the
  // space after the word is trimmed.
  expect([name('12345678'), name('abc'), name()].map(([camera]) => camera!.miruiDeviceName)).toEqual([
    'Camera 5678',
    'Camera abc',
    'Camera',
  ])
  expect(ThirdPartyDeviceManager.doEzvizJointParams([], { username: 'ann' }, 'token')).toEqual({
    partnerDevice: [],
    accessToken: 'token',
    puid: 'ann',
    type: 2,
  })
})
