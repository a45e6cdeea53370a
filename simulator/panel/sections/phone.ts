/*
 * Draws the controls of the phone that is current, and of its system, language, network and
 * colours. System and language take effect through a restart with the changed values, while the
 * network goes to the simulator as a command for the phone's host. Some controls depend on whether
 * a second phone exists and on which phone is current.
 */
import { getScheme, setScheme } from '../phone'
import { actions, button, choice, type Section } from '../section'

const systems = { android: 'Android', ios: 'iOS' }
const languages = { en: 'English', 'zh-Hans': '中文', ar: 'العربية' }
const networks = { wifi: 'Wi-Fi', cellular: 'Mobile', local: 'No internet', none: 'Off' }
const schemes = { light: 'Light', dark: 'Dark' }

/** Sets up the simulated phone: its system, language and network. */
const section: Section = {
  title: 'Phone',
  order: 2,
  // The networks in the simulator's state are renamed here, as the labels above have the same
  // name. A host without an entry counts as being on Wi-Fi.
  draw({ networks: known }, run, phones) {
    const { all, current } = phones
    const { host, os, language } = current
    // Without changes this is a plain restart, as the button below uses it.
    const restart = (changes?: object) => {
      current.restart(changes)
      return run('state')
    }
    const choosePhone = (name: string) => {
      // The names on offer come from the same list, so a phone is found.
      phones.current = all.find((phone) => phone.name === name)!
      return run('state')
    }
    return [
      ...(all[1]
        ? [choice('Which', { [all[0]!.name]: 'First', [all[1].name]: 'Second' }, current.name, choosePhone)]
        : []),
      choice('System', systems, os, (value) => restart({ os: value })),
      choice('Language', languages, language, (value) => restart({ language: value })),
      choice('Network', networks, known[host] ?? 'wifi', (network) => run('network', { host, network })),
      // The second phone keeps its colours where this page can't reach them: choose them in the app.
      ...(current === all[0]
        ? [choice('Colors', schemes, getScheme(), (value) => setScheme(value, run, current.isClosed))]
        : []),
      actions(
        button('Restart the app', () => restart()),
        ...(current === all[0] && !current.isClosed ? [button('Close the app', () => phones.home?.endApp())] : []),
        button(all[1] ? 'One phone' : 'A second phone', () => phones.toggleSecond()),
      ),
    ]
  },
}

export default section
