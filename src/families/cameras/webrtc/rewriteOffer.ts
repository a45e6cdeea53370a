/** What hub cameras expect in place of names. Once each: a second part of the same kind keeps its name. */
const replacements = [
  ['a=group:BUNDLE audio video data', 'a=group:BUNDLE 0 1 2'],
  ['a=mid:audio', 'a=mid:0'],
  ['a=mid:video', 'a=mid:1'],
  ['a=mid:application', 'a=mid:2'],
  ['a=mid:data', 'a=mid:2'],
] as const

export const rewriteOffer = (sdp: string): string =>
  replacements.reduce((text, [name, number]) => text.replace(name, number), sdp)
