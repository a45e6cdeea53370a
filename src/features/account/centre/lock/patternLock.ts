import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { hmacSha256Hex } from '../../../../core/util/crypto'
import { createRandomText } from '../../../../core/util/identifiers'

const mostTries = 5
const lockOutTime = 30_000
/** Who is back after this time isn't asked: a permission prompt or a look at a message is no absence. */
const shortAbsence = 10_000

/**
 * When the app went to the background, by a clock that nobody can set. It may stand still while the phone sleeps, so the
 * time of day counts as well.
 */
let leftAt = -Infinity

const { PASSWORD, PASSWORD_SWITCH, FORGET_PASSWORD, BACKGROUND_TIME } = currentUserStore.GESTURE_MAP

/** What the phone keeps of a pattern. The count and the lock-out outlive a restart of the app. */
interface Secret {
  salt: string
  hash: string
  wrong: number
  lockedUntil: number
}

const hide = (pattern: string, salt = createRandomText()): Secret => ({
  salt,
  hash: hmacSha256Hex(salt, pattern),
  wrong: 0,
  lockedUntil: 0,
})
const save = (secret: Secret) => currentUserStore.setGestureParams(secret, PASSWORD)

async function read(): Promise<Secret | null> {
  const stored = (await currentUserStore.getGestureParams(PASSWORD)) as Secret | string | null
  if (typeof stored !== 'string') return stored
  const secret = hide(stored) // older versions kept the pattern as it was drawn
  await save(secret)
  return secret
}

/** The lock of the signed-in account on this phone. A pattern is the text of its dots, numbered from 1. */
export const patternLock = {
  async isOn(): Promise<boolean> {
    return Boolean((await currentUserStore.getGestureParams(PASSWORD_SWITCH)) && (await read()))
  },
  async set(pattern: string): Promise<void> {
    await save(hide(pattern))
    await currentUserStore.setGestureParams(true, PASSWORD_SWITCH)
  },
  turnOff: (): Promise<void> => currentUserStore.deleteCurrentAccountGesture(),

  /** The time of the end of a lock-out, 0 without one. A clock that was set back doesn't prolong it. */
  async getLockOutEnd(): Promise<number> {
    const end = (await read())?.lockedUntil ?? 0
    const left = end - Date.now()
    return left > 0 && left <= lockOutTime ? end : 0
  },

  /** True for the right pattern; else how many tries are left, 0 when a lock-out begins or runs. */
  async check(pattern: string): Promise<true | number> {
    const secret = await read()
    if (!secret || (await patternLock.getLockOutEnd())) return 0
    if (hide(pattern, secret.salt).hash === secret.hash) {
      if (secret.wrong) await save({ ...secret, wrong: 0 })
      return true
    }
    const wrong = secret.wrong + 1
    const isOut = wrong >= mostTries
    await save({ ...secret, wrong: isOut ? 0 : wrong, lockedUntil: isOut ? Date.now() + lockOutTime : 0 })
    return mostTries - wrong
  },

  /** For the account that has just been signed out: it signs in again and is led to a new pattern. */
  async forget(): Promise<void> {
    await patternLock.turnOff()
    await currentUserStore.setGestureParams(true, FORGET_PASSWORD)
  },

  leave(): Promise<void> {
    leftAt = performance.now()
    return currentUserStore.setGestureParams(Date.now(), BACKGROUND_TIME)
  },
  async wasShortlyAway(): Promise<boolean> {
    const absence = Date.now() - ((await currentUserStore.getGestureParams(BACKGROUND_TIME)) ?? 0)
    return absence >= 0 && Math.max(absence, performance.now() - leftAt) < shortAbsence
  },

  /** The lock is kept under the name of the account; here it survives a change of that name. */
  async keepThrough(change: () => Promise<void>): Promise<void> {
    const [secret, isOn] = await Promise.all([read(), patternLock.isOn()])
    await patternLock.turnOff()
    await change()
    if (!secret || !isOn) return
    await save(secret)
    await currentUserStore.setGestureParams(true, PASSWORD_SWITCH)
  },
}
