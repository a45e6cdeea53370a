import { make, row, type Section, toggle } from '../section'

/** Whether each chat app is installed. */
const apps = { weChat: false, whatsApp: false }
const names = { weChat: 'WeChat is installed', whatsApp: 'WhatsApp is installed' }

/** Chooses which chat apps the phone has, and shows the card that the app has last handed to one of them. */
const section: Section = {
  title: 'Sharing',
  order: 4,
  draw({ lastCard }, run) {
    const createAppRow = (name: keyof typeof apps) =>
      row(
        names[name],
        toggle(names[name], apps[name], () => {
          apps[name] = !apps[name]
          return run(name, { isInstalled: apps[name] })
        }),
      )
    return [
      createAppRow('weChat'),
      createAppRow('whatsApp'),
      ...(lastCard
        ? [row(lastCard.text, lastCard.link && make('a', { href: lastCard.link, target: '_blank' }, 'Open the card'))]
        : []),
    ]
  },
}

export default section
