import type { ShotPhone, Shots } from '../../../ui/gallery/shots'

/** Opens the list of appliances for a new remote, and presses these entries one after the other. */
const search =
  (...names: string[]): Shots[string] =>
  async (phone: ShotPhone) => {
    phone.open('InfraredTypeScreen', { thing: phone.thing('Infrared blaster') })
    for (const name of names) await phone.press(name)
  }
/** A remote that is tried on the blaster's page. */
const tryOut = (type: string) => search(type, 'Lumora', 'YK_INFRARED_POWER', 'YK_INFRARED_YES')

export default {
  'Infrared: appliances': search(),
  'Infrared: brands': search('YK_INFRARED_TV'),
  'Infrared: test': search('YK_INFRARED_TV', 'Lumora', 'YK_INFRARED_POWER'),
  'Infrared: choice': tryOut('YK_INFRARED_PROJECTOR'),
  'Infrared: player': tryOut('YK_INFRARED_DVD'),
  'Infrared: fan': tryOut('YK_INFRARED_FAN'),
  'Infrared: lamp': tryOut('YK_INFRARED_LIGHT'),
  'Infrared: learning': (phone) =>
    phone.open('InfraredLearnRcScreen', { thing: phone.thing('Den television'), key: 'menu' }),
} satisfies Shots
