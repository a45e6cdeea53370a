/** Replaces names in an offer by the numbers that hub cameras expect. Only the first part of each kind is renamed. */
const replacements = [
  ['a=group:BUNDLE audio video data', 'a=group:BUNDLE 0 1 2'],
  ['a=mid:audio', 'a=mid:0'],
  ['a=mid:video', 'a=mid:1'],
  ['a=mid:application', 'a=mid:2'],
  ['a=mid:data', 'a=mid:2'],
] as const

export const rewriteOffer = (sdp: string): string =>
  replacements.reduce((text, [name, number]) => text.replace(name, number), sdp)
