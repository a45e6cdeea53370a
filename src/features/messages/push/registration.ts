import { request, send } from '../../../connectivity/http/request'
import { attempt } from '../../../core/launch/attempt'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { Queues } from '../../../native/Queues'
import { md5Hex } from '../../../core/util/crypto'
import { Permission, PermissionsModule } from '../../../native/permissions'
import { phone } from '../../../native/phone'
import { PushModule, PushServiceModule, RNUPush } from '../../../native/push'

type TokenType = 'fcm' | 'apns' | 'huawei'
const uploadPush = request<{ extraPush: { type: TokenType; info: { token: string } } }>({
  method: 'POST',
  path: 'EXTRA_PUSH',
})

/** The storage key of the alias: the name under which the push service finds this phone. */
export const aliasKey = 'PUSH_ALIAS'
/** How long a sign-out waits for the push service, in ms. */
const maxRemovalTime = 4000

const queues = new Queues()
/** Makes one change of the alias after the other. False if this one has failed. */
const inTurn = (work: () => Promise<boolean>): Promise<boolean> =>
  queues.run('alias', async () => (await attempt('push alias', work)) ?? false)

/** The alias for which Android's push service runs. */
let servedAlias: string | undefined

/** Removes the stored alias, under which notices reach this phone. Its user may be signed out by then. */
async function removeAlias(): Promise<boolean> {
  const alias = await DataStorageUtils.get<string>(aliasKey)
  if (!alias) return true
  const remove = () => (phone.isAndroid ? PushModule.clearAlias(alias) : RNUPush.removeAlias(alias))
  const isGone = Boolean(await attempt('push alias', remove, maxRemovalTime))
  if (isGone) {
    servedAlias = undefined
    await DataStorageUtils.delete(aliasKey)
  }
  return isGone
}

/** Sets the signed-in user's alias. Removes the last user's first, or their alarms would still appear on this phone. */
const setAlias = (add: (alias: string) => void): Promise<boolean> =>
  inTurn(async () => {
    const { userId } = currentUserStore
    if (!userId) return false
    const alias = md5Hex(userId)
    const isKept = (await DataStorageUtils.get<string>(aliasKey)) === alias
    if (!isKept && !(await removeAlias())) return false
    if (currentUserStore.userId !== userId) return false // signed out meanwhile
    if (!isKept) await DataStorageUtils.save(aliasKey, alias)
    add(alias)
    return true
  })

interface Token {
  type: TokenType
  token?: string
}
/** Functions that read the phone's token of each push service. */
const tokenReaders: Record<'android' | 'ios', readonly (() => Promise<Token | undefined>)[]> = {
  android: [
    async () => ({ type: 'fcm', token: await PushModule.getFcmToken() }),
    () => PushServiceModule.getFirmToken(),
  ],
  ios: [async () => ({ type: 'apns', token: await PushServiceModule.getAPNSToken() })],
}
/** Sends a push token to the cloud. False if the cloud refuses it. */
async function uploadToken(getToken: () => Promise<Token | undefined>): Promise<boolean> {
  const { type, token } = (await getToken()) ?? {}
  if (!type || !token) return true
  return (await send(uploadPush, { extraPush: { type, info: { token } } })).error === 0
}
async function uploadTokens(): Promise<boolean> {
  const sources = tokenReaders[phone.isAndroid ? 'android' : 'ios']
  const done = await Promise.all(sources.map((getToken) => attempt('push token', () => uploadToken(getToken))))
  return done.every(Boolean)
}

/** Makes sure that only the signed-in user's notices reach this phone. */
export const pushRegistration = {
  /** Registers the phone for the user's notices. False if it has to be tried again. */
  async register(): Promise<boolean> {
    const isSet = await setAlias((alias) =>
      phone.isAndroid ? PushModule.addUserAlias(alias) : RNUPush.setAlias(alias),
    )
    return (await uploadTokens()) && isSet
  },
  /** Starts Android's push service with the signed-in user's alias. */
  startService: (): Promise<boolean> =>
    setAlias((alias) => {
      if (servedAlias !== alias) PushServiceModule.initUMengSDK(alias)
      servedAlias = alias
    }),
  /** Starts Android's push service when the user has allowed notices after a first "no". */
  async startOnceAllowed(): Promise<void> {
    if (!phone.isAndroid || servedAlias === md5Hex(currentUserStore.apikey)) return
    const answer = await PermissionsModule.check(Permission.android.POST_NOTIFICATIONS)
    if (answer === 'granted' || answer === 'unavailable') await pushRegistration.startService() // older systems don't ask
  },
  /** Stops notices for the user who was registered on this phone last. */
  clearPushAlias: (): Promise<boolean> => inTurn(removeAlias),
}
