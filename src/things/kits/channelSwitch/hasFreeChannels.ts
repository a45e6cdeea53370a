import type { Thing } from '../../model/Thing'

/** Each channel may be switched alone: none of them drives a motor with the others, or measures for them. */
export const hasFreeChannels = ({ protocol }: Pick<Thing, 'protocol'>): boolean =>
  (protocol?.work ?? 'switches') === 'switches'
