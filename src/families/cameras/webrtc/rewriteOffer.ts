/** Names in an offer, with what hub cameras expect in their place. */
const replacements = [
  ['a=group:BUNDLE audio video data', 'a=group:BUNDLE 0 1 2'],
  ['a=mid:audio', 'a=mid:0'],
  ['a=mid:video', 'a=mid:1'],
  ['a=mid:application', 'a=mid:2'],
  ['a=mid:data', 'a=mid:2'],
] as const

/** Replaces the names in a WebRTC offer by numbers, each name once. */
export const rewriteOffer = (sdp: string): string =>
  replacements.reduce((text, [name, number]) => text.replace(name, number), sdp)
