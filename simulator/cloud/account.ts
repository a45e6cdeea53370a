import { type Answer, type Call, type CloudFile, ok, refuse } from '../http/Api'
import type { Account, Params, ThingPlan } from '../world/types'
import { verificationCode, type World } from '../world/World'

const getSignInName = ({ email, phoneNumber }: Params) => ({ email, phoneNumber })

/** Signs an account in, and returns its tokens and its user. */
function startSession(world: World, account: Account): Answer {
  const { apikey, countryCode, phoneNumber, email, nickname, region, profile } = account
  const user = { apikey, countryCode, phoneNumber, email, nickname, timezone: profile['timezone'] }
  return ok({ ...world.signIn(account), region, user })
}

const fieldNames = ['phoneNumber', 'verificationCode', 'email']

/**
 * Errors on demand: the account `10003@refuse.test` is answered with that error, and so is the code `000405`.
 * `400-phonenumber@refuse.test` names the field that is wrong, and no region ever holds `10004@refuse.test`.
 */
function findErrorOnDemand({ region, fields }: Call): Answer | undefined {
  const [account, error] = /^(\d+).*@refuse\.test$/i.exec(fields['email'] ?? '') ?? []
  const [, codeError] = /^000(\d{3})$/.exec(fields['verificationCode'] ?? '') ?? []
  if (!error && !codeError) return undefined
  const message = fieldNames.filter((name) => account?.toLowerCase().includes(name.toLowerCase())).join(' ')
  return refuse(Number(error ?? codeError), message, { region: region === 'eu' ? 'us' : 'eu' })
}
/** Wraps a request's handler: some values of the request demand an error in place of its answer. */
const withErrorOnDemand =
  (handler: (call: Call) => Answer) =>
  (call: Call): Answer =>
    findErrorOnDemand(call) ?? handler(call)

const guestsPerMinute = 3
/** Creates guest accounts, but only a few in a minute. */
function createGuestSignIn() {
  let times: number[] = []
  return ({ world, region }: Call): Answer => {
    const now = Date.now()
    times = times.filter((time) => now - time < 60_000)
    if (times.length === guestsPerMinute) return refuse(406, 'too many guests')
    times.push(now)
    const guest = world.addAccount({ region, countryCode: '' })
    const home = world.findHome(guest, guest.currentFamilyId!)!
    home.rooms = ['Living room', 'Kitchen', 'Bedroom'].map((name, index) => ({ id: world.createId(), name, index }))
    for (const plan of trialThings) world.addThing(home, plan)
    return startSession(world, guest)
  }
}

/** Devices in the home of a new guest. */
const trialThings: readonly ThingPlan[] = [
  { name: 'Floor lamp', uiid: 1, room: 'Living room', params: { switch: 'on' } },
  { name: 'Coffee machine', uiid: 1, room: 'Kitchen' },
  { name: 'Ceiling lights', uiid: 7, room: 'Living room', tags: { qx_channel_name: ['Dining table', 'Sofa'] } },
  { name: 'Bedside lamp', uiid: 1, room: 'Bedroom' },
]

/** Signs in. For an account of another region, the answer names that region. */
function signIn({ world, region, fields }: Call, secret: 'password' | 'verificationCode'): Answer {
  const account = world.findAccount(region, getSignInName(fields))
  if (!account) {
    const elsewhere = world.findAccount(undefined, getSignInName(fields))
    return elsewhere ? refuse(10004, 'wrong region', { region: elsewhere.region }) : refuse(10003, 'no such account')
  }
  const expected = secret === 'password' ? account.password : verificationCode
  if (fields[secret] !== expected) return refuse(secret === 'password' ? 10001 : 10014, `wrong ${secret}`)
  return startSession(world, account)
}

/** Does the work if the request has the right verification code. */
const needsCode = ({ fields }: Call, work: () => Answer): Answer =>
  fields['verificationCode'] === verificationCode ? work() : refuse(498, 'wrong verificationCode')

/** Values of `type` in a request for a code: for a new account, and those that need an existing one. */
const newAccountType = 0
const oldAccountTypes = [1, 4]

/** Answers requests about accounts: signing in, codes, passwords and profiles. */
const account: CloudFile = (api) => {
  api.on(
    'POST',
    'LOGIN',
    withErrorOnDemand((call) => signIn(call, 'password')),
    'sign',
  )
  api.on(
    'POST',
    'SMS_LOGIN',
    withErrorOnDemand((call) => signIn(call, 'verificationCode')),
    'sign',
  )
  api.on('POST', 'ANONYMOUS_LOGIN', createGuestSignIn(), 'sign')
  // Sends a verification code to a phone number or an e-mail address.
  api.on(
    'POST',
    'GET_SMS',
    withErrorOnDemand(({ world, region, fields }) => {
      const exists = Boolean(world.findAccount(region, getSignInName(fields)))
      if (fields['type'] === newAccountType && exists) return refuse(409, 'account exists')
      if (oldAccountTypes.includes(fields['type']) && !exists) return refuse(10003, 'no such account')
      world.tell('code', { code: verificationCode, to: fields['email'] ?? fields['phoneNumber'] })
      return ok()
    }),
    'either',
  )
  api.on(
    'POST',
    'REGISTER',
    withErrorOnDemand((call) => {
      const { world, region, fields } = call
      if (world.findAccount(region, getSignInName(fields))) return refuse(409, 'account exists')
      return needsCode(call, () => {
        const { countryCode, password } = fields
        const email = fields['email']?.toLowerCase()
        return startSession(
          world,
          world.addAccount({ region, countryCode, password, email, phoneNumber: fields['phoneNumber'] }),
        )
      })
    }),
    'sign',
  )
  api.on(
    'POST',
    'RESET_PASSWORD',
    withErrorOnDemand((call) => {
      const found = call.world.findAccount(call.region, getSignInName(call.fields))
      if (!found) return refuse(10003, 'no such account')
      return needsCode(call, () => {
        found.password = call.fields['password']
        return startSession(call.world, found)
      })
    }),
    'sign',
  )
  // Returns new tokens. The refresh token alone counts: the other one may have run out.
  api.on(
    'POST',
    'REFRESH_USER_TOKEN',
    ({ world, region, fields }) => {
      const owner = world.tokens.find('rt', fields['rt'])
      return owner?.region === region ? ok(world.signIn(owner)) : refuse(402, 'refresh token not accepted')
    },
    'none',
  )
  // Returns tokens for another app of the user, such as the one on a watch.
  api.on('GET', 'GET_CLIENT_AT', ({ world, account: owner }) => ok(world.signIn(owner)))
  api.on('DELETE', 'LOGOUT', ({ world, at }) => {
    world.tokens.end(at)
    return ok()
  })
  api.on('POST', 'DELETE_ACCOUNT', (call) =>
    needsCode(call, () => {
      call.world.removeAccount(call.account)
      return ok()
    }),
  )
  // Checks a verification code, before the user changes or deletes the account.
  api.on('POST', 'USER_VERIFY', (call) => needsCode(call, () => ok()))
  // Changes the account’s e-mail address, phone number or password.
  api.on('PUT', 'UPDATE_ACCOUNT', (call) =>
    needsCode(call, () => {
      const { email, phoneNumber, password } = call.fields
      if (call.world.findAccount(call.region, getSignInName(call.fields))) return refuse(409, 'account exists')
      if (email) call.account.email = String(email).toLowerCase()
      if (phoneNumber) call.account.phoneNumber = phoneNumber
      if (password) call.account.password = password
      return ok()
    }),
  )
  api.on('PUT', 'MODIFY_PASSWORD', ({ account: owner, fields }) => {
    if (fields['oldPassword'] !== owner.password) return refuse(10001, 'wrong password')
    owner.password = fields['newPassword']
    return ok()
  })
  api.on('GET', 'USER_PROFILE', ({ account: { apikey, nickname, email, phoneNumber, profile } }) =>
    ok({ user: { apikey, nickname, email, phoneNumber, ...profile } }),
  )
  api.on('POST', 'USER_PROFILE', ({ account: owner, fields }) => {
    if (fields['nickname']) owner.nickname = fields['nickname']
    Object.assign(owner.profile, fields)
    return ok()
  })
  // Returns which new features the user has switched on.
  api.on('GET', 'USER_CLIENT_SETTING', ({ account: owner }) => ok(owner.settings))
  api.on('POST', 'USER_CLIENT_SETTING', ({ account: owner, fields }) => {
    for (const key of ['darkMode', 'nfc', 'dem', 'newDevicePairingPage'])
      if (fields[key]) owner.settings[key] = fields[key]
    return ok()
  })
  // Returns the forum’s sign-in address. It has signed values, which FORUM_LOGIN needs.
  api.on('GET', 'FORUM_SSO_SIG', ({ request }) =>
    ok({ url: `http://${request.headers.host}/forum?sso=${encodeURIComponent('bm9uY2U+1&2')}&sig=simulated` }),
  )
  // Signs the user in to the forum, and returns the address to open.
  api.on('POST', 'FORUM_LOGIN', ({ request }) =>
    ok({ redirectUrl: `http://${request.headers.host}/content/page/forum` }),
  )
  // Accepts that the user wants messages through WeChat.
  api.on('POST', 'SUBSCRIBE_MSG', () => ok())
  // Lists the e-mail domains with which nobody can register.
  api.on('GET', 'PUBLIC_INVALID_EMAIL_DOMAIN', () => ok({ domains: ['example.invalid'] }), 'none')
  const track = ({ world, fields }: Call) => {
    for (const { event, eventData } of (fields['events'] ?? []) as Params[])
      if (event === 'reportAndroidWidgets') world.widgetReport = eventData.widgets
    return ok()
  }
  api.on('POST', 'EVENT_TRACKING', track, 'either')
  api.on('POST', 'COMMON_STATISTICS', () => ok())
}

export default account
