import type { Thing } from '../../model/Thing'

/** Whether the channels can be switched one by one: the device has no motor and isn't a meter. */
export const hasFreeChannels = ({ protocol }: Pick<Thing, 'protocol'>): boolean =>
  (protocol?.work ?? 'switches') === 'switches'
