/*
 * Adds the accounts to the world, then returns four homes that point to them by email, as owner or
 * as member. Maple Street takes the things and groups that the caller hands in, while the others
 * list their own devices. Device and home names work as keys: `scenes.ts` and `yesterday.ts` look
 * them up by exact text, so a renamed home silently loses its scenes.
 */
import type { HomeFile } from '../createWorld'
import { cabin } from '../devices/climate'
import { cabinDoor } from '../devices/panels'
import { timer } from '../devices/timers'
import { demoAccount } from '../world/demoAccount'
import type { ThingPlan } from '../world/types'

/** The account with which `npm start` and the tests sign in. */
export { demoAccount }

/**
 * Runs every day at 21:00 UTC and switches on, because no `do` replaces the default. Both cabin
 * lamps and Ann’s hall light use it.
 */
const everyNight = timer('night', 'repeat', '0 21 * * *')

const hubId = '10009ac960'
/**
 * The order matters: the first two ids go to the lamps by their place, so "Sauna lamp" at place 1
 * gets 10009ac962, and the third belongs to the remote.
 */
const behindHub = ['10009ac961', '10009ac962', '10009ac963'] as const
/** A hub with two switches and an infrared remote. */
const cabinHub: ThingPlan[] = [
  {
    name: 'Cabin hub',
    uiid: 96,
    room: 'Cabin',
    deviceid: hubId,
    params: {
      subDevices: behindHub.slice(0, 2).map((deviceid) => ({ deviceid, uiid: 1256 })),
      irSubDevices: [{ deviceid: behindHub[2], uiid: 88 }],
    },
  },
  ...['Boat lamp', 'Sauna lamp'].map((name, place) => ({
    name,
    uiid: 1256,
    room: 'Cabin',
    deviceid: behindHub[place],
    params: { parentid: hubId, switch: 'off', timers: [everyNight] },
  })),
  {
    name: 'Cabin television',
    uiid: 88,
    room: 'Cabin',
    deviceid: behindHub[2],
    params: {
      parentid: hubId,
      ir_device_type: 1,
      tid: 2,
      tname: 'Television',
      bid: 101,
      bname: 'Lumora',
      rid: '2-101-b',
    },
  },
]

/** Creates accounts in every region, with their homes. The demo home gets the devices of all device files. */
const describe: HomeFile = (world, things, groups) => {
  // The spread comes last, so fields of `demoAccount` win over those written before it.
  world.addAccount({ region: 'us', countryCode: '+1', nickname: 'Alex', ...demoAccount })
  const password = 'password1'
  world.addAccount({ region: 'cn', countryCode: '+86', phoneNumber: '+8613800138000', password })
  world.addAccount({ region: 'eu', countryCode: '+49', email: 'eu@orvane.test', password, nickname: 'Mia' })
  world.addAccount({ region: 'us', countryCode: '+1', email: 'us@orvane.test', password, nickname: 'Leo' })
  world.addAccount({ region: 'us', countryCode: '+1', email: 'ann@orvane.test', password, nickname: 'Ann' })
  world.addAccount({
    region: 'as',
    countryCode: '+63',
    phoneNumber: '+639171234567',
    email: 'as@orvane.test',
    password,
  })
  // Ana's membership carries an end five days after the start of the simulator, 5 * 86,400,000 ms;
  // Leo's has none.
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
        cabinDoor,
        ...cabinHub,
      ],
    },
    {
      name: 'Ann’s house',
      owner: 'ann@orvane.test',
      rooms: ['Hall'],
      things: [{ name: 'Ann’s hall light', uiid: 1, room: 'Hall', params: { timers: [everyNight] } }],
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
