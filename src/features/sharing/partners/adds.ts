import { startBehind } from '../../../core/launch/firstPage'
import type { Module } from '../../../core/module'
import type { LinkHandler } from '../../../core/slots'
import { SuggestionPlace } from './suggestions/SuggestionPlace'

/** Handles the links with which the Alexa app returns to this one. */
const alexaReturn: LinkHandler = {
  takes: ({ pathname }) => pathname === '/alexa/app2app',
  needsUser: true,
  open: async (link) => (await import('./linkAlexa')).openAlexaReturn(link),
}

/** Handles the code of an app that offers to sign in with this account. */
export const OAuthJDOProcessor = {
  place: 9,
  match: (text: string) => text.includes('login_'),
  processor: async (text: string, navigation: Parameters<typeof import('./consent/loginCode').openLoginCode>[1]) =>
    (await import('./consent/loginCode')).openLoginCode(text, navigation),
}

/** At the sign-out: deletes what is known of the links with partners. */
const forgetPartners = async () => {
  const [{ suggestions }, { alexaLinking }, { partnerLinks }] = await Promise.all([
    import('./suggestions/suggestions'),
    import('../../../connectivity/partners/alexa'),
    import('../../../connectivity/partners/partnerLinks'),
  ])
  suggestions.forget()
  await Promise.all([alexaLinking.forget(), partnerLinks.forget()])
}

/** What the links with partners add to other modules. */
export const partnerAdds = {
  links: [alexaReturn],
  homeOffers: [SuggestionPlace],
  scanTypes: [OAuthJDOProcessor],
  signOut: [{ name: 'partners', logout: forgetPartners, clear: forgetPartners }],
} satisfies Module['adds']

/** Keeps the list of linked partners up to date. Returns a function that stops it. */
export const followLinks = (): (() => void) =>
  startBehind(async () => {
    const { partnerLinks } = await import('../../../connectivity/partners/partnerLinks')
    return () => partnerLinks.follow()
  })
