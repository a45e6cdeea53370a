/*
 * Lays one change at a time over a complete configuration and expects `findMissing` to name what
 * is gone, as dotted paths in the order of its own list.
 */
import { expect, test } from 'vitest'
import { findMissing } from './release'

/**
 * The value can be any non-empty text, as `findMissing` only tests these fields for truthiness.
 */
const fill = (names: string) => Object.fromEntries(names.split(' ').map((name) => [name, 'x']))
const region = fill('v2 v1api v1ota c2c dispatch checkRegion deviceDispatchDomain deviceDispatchPort')
const whole = {
  client: fill('appid segmentSecret CMS_HOST CMS_JSON PROJECT_NAME'),
  hosts: { eu: region },
  certificatePins: [`SHA256/${'a'.repeat(44)}`],
  bluetooth: fill(
    'payloadVector controlService writeCharacteristic notifyCharacteristic advertisingPreamble advertisingTable',
  ),
  rhythm: fill('port path identifyPath'),
  partnerHelp: fill('alexaHost googleHost'),
  infrared: fill('kitHost password'),
  pairing: fill('hotspotPassword softApVector cameraPassword helpHost'),
  shareHost: 'x',
  matterLedger: 'x',
}

// A change replaces whole top-level groups, so a case that drops one field repeats the rest of its
// group. The last pin lacks the 44 characters after the slash.
test.each([
  ['nothing', {}, []],
  ['the content service', { client: { ...whole.client, CMS_HOST: '' } }, ['client.CMS_HOST']],
  [
    'what devices expect over Bluetooth',
    { bluetooth: undefined },
    Object.keys(whole.bluetooth).map((name) => `bluetooth.${name}`),
  ],
  ['an address of one region', { hosts: { eu: region, us: { ...region, v2: undefined } } }, ['hosts.us.v2']],
  ['the region before sign-in', { hosts: { us: region } }, Object.keys(region).map((name) => `hosts.eu.${name}`)],
  ['a real pin', { certificatePins: ['SHA256/'] }, ['certificatePins']],
])('a release that lacks %s', (_, change, missing) => {
  expect(findMissing({ ...whole, ...change })).toEqual(missing)
})
