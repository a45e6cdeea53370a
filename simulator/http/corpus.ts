/** The colour of each logo. */
const color: Record<string, string> = { alice: '#7a5cff', alexa: '#19a7ce', google: '#f0a030', smartthings: '#37b36b' }
/** Draws the logo of a voice assistant or partner, in its colour. */
export const drawLogo = (name: string): string =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 80 80"><rect width="80" height="80" rx="22" fill="${color[name] ?? '#8a94a6'}"/>` +
  `<circle cx="40" cy="40" r="17" fill="none" stroke="#fff" stroke-width="6"/><circle cx="40" cy="40" r="5" fill="#fff"/></svg>`

/** Describes a voice assistant, with its place in the list of each region. */
const createPlatform = (key: string, name: string, order: number, more: object = {}) => ({
  [key]: { name, logo: `/content/picture/${key}.svg`, orderUS: order, orderEU: order, orderAS: order, ...more },
})

/**
 * Files of the content service, by path. `corpus/…`: the voice assistants for each device type, and sentences that the user can
 * say to them; `partners/…`: the partners that the app supports in each region, in their order.
 */
export const corpusFiles: Record<string, object> = {
  'corpus/index.json': { fileList: ['index', '1_config', '9_config'] },
  'corpus/1_config.json': {
    ...createPlatform('alexa', 'Alexa', 1),
    ...createPlatform('google', 'Google Home', 2),
    ...createPlatform('alice', 'Alice', 9, { specialRule: { alwaysFirstInConutryList: ['+1'] } }),
  },
  'corpus/1/alexa/en.json': {
    newWelcome: 'Say <blue>Alexa</blue>, then what you want:',
    hints: ['Use the name that the device has here.'],
    ability: [{ title: 'Switch it', corpus: ['Turn on the desk lamp', 'Turn off the desk lamp'] }],
  },
  'corpus/9_config.json': {
    ...createPlatform('alexa', 'Alexa', 1),
    ...createPlatform('google', 'Google Home', 2),
  },
  'corpus/9/alexa/en.json': {
    welcome: true,
    newWelcome: 'Say <blue>Alexa</blue>, then what you want',
    hints: ['Alexa knows each channel by the name that it has here. After a change, ask it to discover devices.'],
    ability: [
      {
        title: 'Switch one channel',
        corpus: ['Turn on ${device.outlet[0].name}', 'Turn off ${device.outlet[1].name}'],
      },
      { title: 'Ask', corpus: ['Is ${device.outlet[2].name} on?'] },
      { title: 'Move it', corpus: ['Open ${device.name}'], filter: { values: [2] } },
    ],
  },
  ...Object.fromEntries(
    [1, 9].map((uiid) => [
      `corpus/${uiid}/google/en.json`,
      {
        welcome: true,
        newWelcome: 'Say <#f0a030>Hey Google</#f0a030>, then what you want',
        ability: [{ title: 'Switch it', corpus: ['Turn on ${device.name}', 'Turn off ${device.name}'] }],
      },
    ]),
  ),
  ...Object.fromEntries(
    ['us', 'eu', 'as', 'cn'].map((region) => [
      `partners/OrvanePartners_${region}.json`,
      {
        'Amazon Alexa': { sort: 1 },
        'Google Home': { sort: 2 },
        'Philips Hue': { sort: 3 },
        yeelight: { sort: 4 },
        midea: { sort: 5 },
      },
    ]),
  ),
}
/** Help pages about the platforms that Orvane works with. */
export const platformHelp = {
  Alice: { title: 'Alice', link: '/content/page/alice' },
  Hue: { title: 'Philips Hue', link: '/content/page/hue' },
  SmartThings: { title: 'SmartThings', link: '/content/page/smartthings' },
}
