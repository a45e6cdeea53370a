import type { Run } from './section'

export const phone = document.querySelector<HTMLIFrameElement>('#phone')!

const kept = 'phone'
/** The phone keeps its system and language while the desk is loaded again. */
export function startPhone(onRestart: () => void): void {
  phone.src = `/app${sessionStorage.getItem(kept) ?? ''}`
  phone.addEventListener('load', () => {
    sessionStorage.setItem(kept, phone.contentWindow!.location.search)
    onRestart()
  })
}

/** What the phone was started as. */
export const getPhone = () => {
  const wanted = new URLSearchParams(phone.contentWindow?.location.search)
  const [language] = (wanted.get('lang') ?? navigator.language).split(/-(?!Han)/)
  return { os: wanted.get('os') === 'ios' ? 'ios' : 'android', language: language === 'zh' ? 'zh-Hans' : language! }
}

const firstPaint = 'scheme'
export const getScheme = (): string => localStorage.getItem(firstPaint) ?? 'light'

/**
 * The app keeps a choice of its own between light, dark and as the phone. It follows the phone for a moment, so that it
 * changes at once, and then has chosen what it shows.
 */
export async function setScheme(scheme: 'light' | 'dark', run: Run): Promise<void> {
  if (getScheme() === scheme) return
  const [{ DataStorageUtils }, { StorageKeys }] = await Promise.all([
    import('../../src/core/storage/DataStorageUtils'),
    import('../../src/core/storage/StorageKeys'),
  ])
  const choose = (mode: number) => DataStorageUtils.save(StorageKeys.COLOE_SCHEME_MODEL_LOCALKEY, mode)
  await choose(3)
  const changed = new Promise<void>((done) => {
    const hear = ({ key }: StorageEvent) => {
      if (key !== firstPaint) return
      removeEventListener('storage', hear)
      done()
    }
    addEventListener('storage', hear)
  })
  await run('native', { event: 'ON_UI_MODE_CHANGED', payload: scheme })
  await changed
  await choose(scheme === 'dark' ? 2 : 1)
  await run('state')
}
