import { actions, button, make, type Section } from '../section'

const chosen = { os: 'android', language: 'en', network: 'wifi', scheme: 'light' }
const languages = { en: 'English', 'zh-Hans': '简体中文', ar: 'العربية' }
const networks = { wifi: 'Wi-Fi', cellular: 'Mobile', none: 'No network' }

const section: Section = {
  title: 'Phone',
  order: 2,
  draw(_, run, phone) {
    const set = (key: 'os' | 'language' | 'network', value: string) => {
      chosen[key] = value
      return run('phone', { [key]: value })
    }
    const choices = (key: 'os' | 'language' | 'network', names: Record<string, string>) =>
      Object.entries(names).map(([value, name]) => button(name, () => set(key, value), chosen[key] === value))
    const setScheme = (scheme: string) => {
      chosen.scheme = scheme
      phone.style.colorScheme = scheme
      return run('native', { event: 'ON_UI_MODE_CHANGED', payload: scheme })
    }
    return [
      actions(...choices('os', { android: 'Android', ios: 'iOS' })),
      make('br'),
      actions(...choices('language', languages)),
      make('br'),
      actions(...choices('network', networks)),
      make('br'),
      actions(
        button('Light', () => setScheme('light'), chosen.scheme === 'light'),
        button('Dark', () => setScheme('dark'), chosen.scheme === 'dark'),
        button('Restart the app', () => phone.contentWindow?.location.reload()),
      ),
    ]
  },
}

export default section
