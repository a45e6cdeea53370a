import { phone } from '../phone'
import type { PermissionAnswer } from '../permissions'
import { callSimulator } from './simulator'

/** Permissions, and switches (`locationService`, `bluetoothOn`), that the simulator's panel can set. */
export type Asked = 'location' | 'bluetooth' | 'localNetwork' | 'locationService' | 'bluetoothOn'
/** How a permission is set on the panel. `asks`: the app's request shows a prompt. */
type Answer = 'granted' | 'refused' | 'asks'

/** What the panel has set, or undefined if the browser decides. */
async function getAnswer(what: Asked): Promise<Answer | undefined> {
  if (typeof document === 'undefined') return undefined
  const answer = await callSimulator<Answer | null>('/sim/native/Air/getAnswer', { args: [what] }).catch(() => null)
  return answer ?? undefined
}
/** Whether the simulated phone has this on; true unless the simulator's panel refuses it. */
export const isSwitchedOn = async (what: Asked): Promise<boolean> => (await getAnswer(what)) !== 'refused'

const texts = {
  question: ['Allow Orvane to use this: {}?', '允许 Orvane 使用：{}？', 'هل تسمح لـ Orvane باستخدام: {}؟'],
  location: ['your location', '位置信息', 'موقعك'],
  bluetooth: ['devices nearby', '附近的设备', 'الأجهزة القريبة'],
  allow: ['Allow', '允许', 'السماح'],
  refuse: ["Don't allow", '不允许', 'عدم السماح'],
}
const getText = (key: keyof typeof texts): string =>
  texts[key][Math.max(['en', 'zh', 'ar'].indexOf(phone.language.slice(0, 2)), 0)]!

/** Shows a permission prompt like a phone's, above the app. */
function askUser(what: 'location' | 'bluetooth'): Promise<boolean> {
  const box = document.createElement('div')
  box.setAttribute('role', 'alertdialog')
  box.style.cssText =
    'position:fixed;z-index:99999;inset-inline:16px;bottom:24px;padding:22px;border-radius:26px;background:#2b2f33;' +
    'color:#fff;font:16px system-ui;text-align:center;box-shadow:0 0 0 100vmax #0006'
  box.append(getText('question').replace('{}', getText(what)))
  return new Promise((answer) => {
    for (const [name, isAllowed] of [['allow', true] as const, ['refuse', false] as const]) {
      const button = document.createElement('button')
      button.textContent = getText(name)
      button.style.cssText =
        'display:block;width:100%;margin-top:12px;padding:13px;border:0;border-radius:16px;background:#464c52;' +
        'color:#fff;font:inherit'
      button.onclick = () => {
        box.remove()
        answer(isAllowed)
      }
      box.append(button)
    }
    document.body.append(box)
  })
}

const findSetting = (permission: string): 'location' | 'bluetooth' | undefined =>
  /LOCATION/.test(permission) ? 'location' : /BLUETOOTH/.test(permission) ? 'bluetooth' : undefined
const answers: Record<Answer, PermissionAnswer> = { granted: 'granted', refused: 'blocked', asks: 'denied' }

/** The panel's answer to a permission, or undefined if the browser decides. */
export async function checkOnPanel(permission: string): Promise<PermissionAnswer | undefined> {
  const what = findSetting(permission)
  const answer = what && (await getAnswer(what))
  return answer && answers[answer]
}
/** Like `checkOnPanel`, but asks the user where the panel is set to that. */
export async function requestOnPanel(permission: string): Promise<PermissionAnswer | undefined> {
  const what = findSetting(permission)
  const answer = what && (await getAnswer(what))
  if (!what || answer !== 'asks') return answer && answers[answer]
  const decided = (await askUser(what)) ? 'granted' : 'refused'
  await callSimulator('/sim/native/Air/setAnswer', { args: [what, decided] })
  return decided === 'granted' ? 'granted' : 'denied'
}
