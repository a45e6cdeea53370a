import type { HomeFile } from '../createWorld'
import { cabin } from '../devices/climate'
import { demoAccount } from '../world/demoAccount'

export { demoAccount }

/** Accounts in every region, and a home full of devices. */
const describe: HomeFile = (world, things, groups) => {
  world.addAccount({ region: 'us', countryCode: '+1', nickname: 'Alex', ...demoAccount })
  const password = 'password1'
  world.addAccount({ region: 'cn', countryCode: '+86', phoneNumber: '+8613800138000', password })
  world.addAccount({ region: 'eu', countryCode: '+49', email: 'eu@orvane.test', password, nickname: 'Mia' })
  world.addAccount({ region: 'us', countryCode: '+1', email: 'us@orvane.test', password, nickname: 'Leo' })
  world.addAccount({
    region: 'as',
    countryCode: '+63',
    phoneNumber: '+639171234567',
    email: 'as@orvane.test',
    password,
  })
  return [
    {
      name: 'Maple Street',
      owner: demoAccount.email,
      rooms: ['Living room', 'Kitchen', 'Bedroom', 'Conservatory room', 'Hall'],
      things,
      groups,
      members: [
        { account: 'us@orvane.test', comment: 'Leo' },
        { account: 'as@orvane.test', comment: 'Ana', expiredAt: Date.now() + 5 * 86_400_000 },
      ],
    },
    {
      name: 'Lake cabin',
      owner: demoAccount.email,
      rooms: ['Cabin'],
      things: [
        { name: 'Cabin heater', uiid: 1, room: 'Cabin', tags: { deviceIconType: 10 } },
        { name: 'Porch light', uiid: 7, room: 'Cabin' },
        ...cabin,
      ],
    },
    {
      name: 'Leo’s flat',
      owner: 'us@orvane.test',
      rooms: ['Studio'],
      things: [{ name: 'Studio lamp', uiid: 1, room: 'Studio' }],
      members: [{ account: demoAccount.email, comment: 'Alex' }],
    },
  ]
}

export default describe
