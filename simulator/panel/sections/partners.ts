import type { Linkable } from '../../../src/connectivity/partners/accounts'
import { actions, button, choice, make, row, type Run, type Section, toggle } from '../section'

/** What the simulated partners and their apps know. */
interface State {
  links: Record<string, string>
  refuses: boolean
  installed: string[]
  answers: { app: string; got: string }[]
  isSlow: boolean
  isWaiting: boolean
  homeKit: { isAllowed: boolean; hasHomes: boolean }
}
/** Partners' apps that the phone can have. */
const apps = { alexa: 'Alexa', google: 'Google Home', hue: 'Hue', midea: 'Midea', yeelight: 'Yeelight' }
/** Partners with which the user can link accounts. */
const partners: Record<Linkable, string> = {
  alexa: 'Alexa',
  google: 'Google',
  hue: 'Hue',
  smartthings: 'SmartThings',
  yeelight: 'Yeelight',
  midea: 'Midea',
}
/** States of a link with a partner. */
const states = { none: 'Not linked', linked: 'Linked', expired: 'Expired' }
const box = make('div')
const link = make('input', {
  type: 'text',
  label: 'App link',
  value: 'https://orvane.test/alexa/app2app?code=stranger',
})

/** Runs a command of the simulated apps, and returns the state. */
async function call(operation: string, ...args: unknown[]): Promise<State> {
  const reply = await fetch(`/sim/native/PartnerApps/${operation}`, { method: 'POST', body: JSON.stringify({ args }) })
  return ((await reply.json()) as { result: State }).result
}

/** Holds a code before the phone's camera. */
const showCode = (text: string, host: string) =>
  fetch('/sim/native/Air/showCode', { method: 'POST', body: JSON.stringify({ args: [host, text] }) })

/** Shows the state of the simulated partners on the panel. */
async function draw(host: string, run: Run): Promise<void> {
  const { links, refuses, installed, answers, isSlow, isWaiting, homeKit } = await call('getState')
  const change = async (command: string, fields: object) => {
    await run(command, fields)
    await draw(host, run)
  }
  /** Returns a handler that runs a command and then shows the new state. */
  const withDrawing =
    (operation: string, ...args: unknown[]) =>
    async () => {
      await call(operation, ...args)
      await draw(host, run)
    }
  const drawSwitch = (name: string, isOn: boolean, operation: string, ...args: unknown[]) =>
    row(name, toggle(name, isOn, withDrawing(operation, ...args)))
  box.replaceChildren(
    ...Object.entries(partners).map(([partner, name]) =>
      choice(name, states, links[partner] ?? 'none', (how) => change('partnerLink', { partner, how })),
    ),
    actions(button('Partners refuse', () => change('partnerRefuses', { refuses: !refuses }), refuses)),
    ...Object.entries(apps).map(([app, name]) =>
      drawSwitch(`${name} is installed`, installed.includes(app), 'install', app, !installed.includes(app)),
    ),
    drawSwitch('The Alexa app takes its time', isSlow, 'slow', !isSlow),
    ...(isWaiting ? [actions(button('Come back from the Alexa app', withDrawing('comeBack')))] : []),
    actions(
      ...Object.entries({ google: 'Google asks to link', alexa: 'Alexa asks', huawei: 'Huawei asks' }).map(
        ([app, text]) => button(text, withDrawing('ask', app, host)),
      ),
    ),
    ...answers.map(({ app, got }) => row(`${app} got: ${got}`)),
    row('App link', link),
    actions(button('Open the link', () => call('openLink', link.value, host))),
    actions(
      ...['new', 'expired', 'used', 'pimra'].map((kind) =>
        button(`Login code: ${kind}`, () => showCode(`login_${kind}`, host)),
      ),
    ),
    drawSwitch('HomeKit is allowed', homeKit.isAllowed, 'homeKit', { isAllowed: !homeKit.isAllowed }),
    drawSwitch('HomeKit has homes', homeKit.hasHomes, 'homeKit', { hasHomes: !homeKit.hasHomes }),
  )
}

/** Accounts at other makers, voice assistants, and the apps beside ours. */
const section: Section = {
  title: 'Partners and assistants',
  order: 4.2,
  draw(_, run, { current: { host } }) {
    void draw(host, run)
    return [box]
  },
}
export default section
