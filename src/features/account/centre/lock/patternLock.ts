import { nameFailure } from '../../../../core/errors/nameFailure'
import { LogUtil } from '../../../../core/log/LogUtil'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { CommonUtils } from '../../../../core/util/CommonUtils'
import { hmacSha256Hex } from '../../../../core/util/crypto'
import { createRandomText } from '../../../../core/util/identifiers'

const maxTries = 5
const lockOutTime = 30_000
/** After a shorter absence the pattern isn't asked for: it may have been a permission prompt. */
const shortAbsence = 10_000

const retryDelay = 1000

/** Reads two clocks: the first can't be set by the user, but may stand still while the phone sleeps. */
const readClocks = () => [performance.now(), Date.now()] as const
/** When the app last went to the background, by both clocks. */
let leftAt: ReturnType<typeof readClocks> | undefined

const { PASSWORD, PASSWORD_SWITCH, FORGET_PASSWORD } = currentUserStore.GESTURE_MAP

/** What the phone keeps of a pattern. The count and the lock-out outlive a restart of the app. */
interface Secret {
  salt: string
  hash: string
  wrong: number
  lockedUntil: number
}

const hashPattern = (pattern: string, salt = createRandomText()): Secret => ({
  salt,
  hash: hmacSha256Hex(salt, pattern),
  wrong: 0,
  lockedUntil: 0,
})
const saveSecret = (secret: Secret) => currentUserStore.setGestureParams(secret, PASSWORD)

async function readSecret(): Promise<Secret | null> {
  const stored = (await currentUserStore.getGestureParams(PASSWORD)) as Secret | string | null
  if (typeof stored !== 'string') return stored
  const secret = hashPattern(stored) // older versions kept the pattern as it was drawn
  await saveSecret(secret)
  return secret
}

/**
 * Whether the lock was on when the phone's keychain was last asked. The keychain may be slow, and the cover must be up as soon
 * as the user leaves the app.
 */
let lastAnswer: { user: string; isOn: boolean } | undefined
function rememberAnswer(isOn: boolean, user = currentUserStore.apikey): void {
  lastAnswer = { user, isOn }
}

/** The old pattern was just drawn correctly: a new one may be set. */
let mayReplace = false

/** The lock of the signed-in account on this phone. A pattern is the text of its dots, numbered from 1. */
export const patternLock = {
  /** Fails while the phone can't tell. */
  async isOn(): Promise<boolean> {
    const { apikey } = currentUserStore
    const isOn = Boolean((await currentUserStore.getGestureParams(PASSWORD_SWITCH)) && (await readSecret()))
    rememberAnswer(isOn, apikey)
    return isOn
  },
  /** Whether the lock is on, as far as is known without asking the phone's keychain. True if nothing is known. */
  mayBeOn: (): boolean =>
    lastAnswer?.user === currentUserStore.apikey ? lastAnswer.isOn : currentUserStore.wasLocked !== false,
  /** Waits until the phone can tell whether the lock is on. Calls `onWait` each time that it can't yet. */
  async waitIsOn(onWait?: () => void): Promise<boolean> {
    for (;;)
      try {
        return await patternLock.isOn()
      } catch (error) {
        LogUtil.warn(`patternLock: ${nameFailure(error)}`)
        onWait?.()
        await CommonUtils.sleep(retryDelay)
      }
  },
  /** Allows `set` to replace the pattern: from when the old one was drawn until the page for the new one closes. */
  allowChange: (isAllowed: boolean): void => void (mayReplace = isAllowed),
  /** Fails if there is a pattern that wasn't drawn just before. */
  async set(pattern: string): Promise<void> {
    if (!mayReplace && (await patternLock.isOn())) throw new Error('there is a pattern that hasn’t been drawn')
    await currentUserStore.changeGesture({ [PASSWORD]: hashPattern(pattern), [PASSWORD_SWITCH]: true })
    rememberAnswer(true)
  },
  async turnOff(): Promise<void> {
    await currentUserStore.deleteCurrentAccountGesture()
    rememberAnswer(false)
  },

  /** The time of the end of a lock-out, 0 without one. A clock that was set back doesn't prolong it. */
  async getLockOutEnd(): Promise<number> {
    const end = (await readSecret())?.lockedUntil ?? 0
    const left = end - Date.now()
    return left > 0 && left <= lockOutTime ? end : 0
  },

  /** Checks a pattern. True if it is right; else how many tries are left, 0 when a lock-out begins or runs. */
  async check(pattern: string): Promise<true | number> {
    const secret = await readSecret()
    if (!secret || (await patternLock.getLockOutEnd())) return 0
    if (hashPattern(pattern, secret.salt).hash === secret.hash) {
      if (secret.wrong) await saveSecret({ ...secret, wrong: 0 })
      return true
    }
    const wrong = secret.wrong + 1
    const isOut = wrong >= maxTries
    await saveSecret({ ...secret, wrong: isOut ? 0 : wrong, lockedUntil: isOut ? Date.now() + lockOutTime : 0 })
    return maxTries - wrong
  },

  /** Removes the lock of an account that was just signed out. Its next sign-in leads to a new pattern. */
  async forget(): Promise<void> {
    await patternLock.turnOff()
    await currentUserStore.setGestureParams(true, FORGET_PASSWORD)
  },

  /** Called when the app goes to the background. */
  leave: (): void => void (leftAt = readClocks()),
  /** Whether the user has left the app for so short a time that the pattern isn't asked for again. */
  wasShortlyAway(): boolean {
    const now = readClocks()
    return now.every((time, clock) => time >= leftAt![clock]! && time - leftAt![clock]! < shortAbsence)
  },
}
