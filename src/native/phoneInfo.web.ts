import type { PhoneInfo } from './phone'

const isPage = typeof document !== 'undefined'
/**
 * The browser plays the phone that the address asks for: `?os=ios&lang=zh-Hans&channel=china`. `system` is Android's API
 * level or the version of iOS: older phones do some things by themselves.
 */
const wanted = new URLSearchParams(isPage ? location.search : '')
const os = wanted.get('os') === 'ios' ? 'ios' : 'android'

const oldAndroid = 28
const isOld = os === 'android' ? Number(wanted.get('system')) === oldAndroid : wanted.get('system') === '12'

/** The id of this "phone", kept in the browser's storage. */
function getUniqueId(): string {
  const made = crypto.randomUUID()
  try {
    const id = localStorage.getItem('phone-id') ?? made
    localStorage.setItem('phone-id', id)
    return id
  } catch {
    return made // a private window may refuse
  }
}

export const phoneInfo: PhoneInfo = {
  os,
  apiLevel: os === 'android' ? (isOld ? oldAndroid : 34) : 0,
  systemVersion: os === 'android' ? (isOld ? '9' : '14') : isOld ? '12' : '17.5',
  appVersion: '1.0.0',
  model: 'Browser',
  hardwareId: 'web',
  brand: os === 'android' ? 'Google' : 'Apple',
  uniqueId: isPage ? getUniqueId() : 'test-phone',
  channel: wanted.get('channel') ?? 'google',
  language: wanted.get('lang') ?? (isPage ? navigator.language : 'en'),
}
