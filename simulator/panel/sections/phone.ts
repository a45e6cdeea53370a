import { getPhone, getScheme, phone, setScheme } from '../phone'
import { actions, button, choice, type Section } from '../section'

const systems = { android: 'Android', ios: 'iOS' }
const languages = { en: 'English', 'zh-Hans': '中文', ar: 'العربية' }
const networks = { wifi: 'Wi-Fi', cellular: 'Mobile', local: 'No internet', none: 'Off' }
const schemes = { light: 'Light', dark: 'Dark' }

let network: keyof typeof networks = 'wifi'
phone.addEventListener('load', () => (network = 'wifi')) // an app that starts finds the network there

const section: Section = {
  title: 'Phone',
  order: 2,
  draw(_, run) {
    const { os, language } = getPhone()
    const setNetwork = (next: typeof network) => {
      network = next
      return run('phone', { network })
    }
    return [
      choice('System', systems, os, (value) => run('phone', { os: value })),
      choice('Language', languages, language, (value) => run('phone', { language: value })),
      choice('Network', networks, network, setNetwork),
      choice('Colours', schemes, getScheme(), (value) => setScheme(value, run)),
      actions(button('Restart the app', () => phone.contentWindow?.location.reload())),
    ]
  },
}

export default section
