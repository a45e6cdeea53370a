/*
 * Opens the partner pages for the gallery, each with sample params that take the place of what the
 * app would pass on. Pages about one partner get theirs from getBindAccoutParam, while the page of
 * phrases shares the assistant and the phrases defined here between its two shots.
 */
import { getBindAccoutParam } from './partners'
import type { Shots } from '../../../ui/gallery/shots'

const platformObj = { platform: 'alexa', name: 'Alexa', logo: '/content/picture/alexa.svg' }
/**
 * The quotes are plain, so each ${...} stays in the text as a path for fill to look up. The paths
 * go up to outlet[2]: fill drops a name that it can't find, so a device with two outlets would
 * leave a gap in the last question. The tag in newWelcome is in the form that readWelcome splits.
 */
const languageDetail = {
  welcome: true,
  newWelcome: 'Say <blue>Alexa</blue>, then what you want',
  hints: ['Alexa knows each channel by the name that it has here.'],
  ability: [
    { title: 'Switch one channel', corpus: ['Turn on ${device.outlet[0].name}', 'Turn off ${device.outlet[1].name}'] },
    { title: 'Ask', corpus: ['Is ${device.outlet[2].name} on?'] },
  ],
}

/**
 * The keys are names of pages. A word after the name, as in the last entry, keeps a second shot of
 * the same page apart; that one has an empty languageDetail.
 */
export const partnerShots: Shots = {
  GotoLinkThirdPlatScreen: ({ open }) => open('GotoLinkThirdPlatScreen', getBindAccoutParam('hue')),
  BindSmartThingsAccountScreen: ({ open }) => open('BindSmartThingsAccountScreen', getBindAccoutParam('smartthings')),
  MideaLinkSuccessScreen: ({ open }) => open('MideaLinkSuccessScreen', getBindAccoutParam('hue')),
  AccountLinkingStatusScreen: ({ open }) => open('AccountLinkingStatusScreen'),
  BindGoogleAppFlipScreen: ({ open }) => open('BindGoogleAppFlipScreen'),
  GoogleAppFlipAuthScreen: ({ open }) => open('GoogleAppFlipAuthScreen', { googleAppFlipData: {} }),
  PermissionVerificationScreen: ({ open }) => open('PermissionVerificationScreen', { callback: () => undefined }),
  OAuthJDOScreen: ({ open }) => open('OAuthJDOScreen', { code: 'login_1', applicantName: 'Orvane Forum' }),
  HomeKitAddDeviceScreen: ({ open }) =>
    open('HomeKitAddDeviceScreen', { home: { id: 'home', name: 'Maple Street', isPrimary: true } }),
  ThirdpartyPlatformCorpusDetailScreen: ({ open, thing }) =>
    open('ThirdpartyPlatformCorpusDetailScreen', {
      thing: thing('Ceiling lights'),
      platformObj,
      isBind: false,
      languageDetail,
    }),
  'ThirdpartyPlatformCorpusDetailScreen missing': ({ open, thing }) =>
    open('ThirdpartyPlatformCorpusDetailScreen', {
      thing: thing('Ceiling lights'),
      platformObj,
      isBind: false,
      languageDetail: {},
    }),
}
