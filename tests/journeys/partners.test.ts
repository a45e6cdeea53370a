/*
 * Plays a user who links and unlinks accounts of other makers, with the simulated cloud on one
 * side and the app on the other. A test first sets the world through `link`, `refuses` or the
 * installed apps, then presses through the app, and polls `links`, the things or the screen for
 * the outcome. The app may stay open from one test to the next, so the tests call `settle` before
 * the world changes behind its back. The hooks in `partnersOf` reset links, installed apps and
 * refusals around each test.
 */
import { expect, test } from 'vitest'
import { getPartners } from '../../simulator/cloud/partners'
import { getApps } from '../../simulator/native/partnerApps'
import { V2ApiPaths } from '../../src/connectivity/http/paths'
import { button, openHome, press, see, seeToast } from './atHome'
import { holdRequests, partnersOf, signInPage } from './partners'
import { loseAnswer, readStorage, settle, useSimulator } from './phone'

const simulator = useSimulator({ staysOpen: true })
const day = 86_400_000
const { link, links, openPartners } = partnersOf(simulator)
/**
 * Typed to allow undefined, unlike `simulator.find`, because a test waits for a lamp to disappear.
 */
const findThing = (name: string) => simulator.world.things.find(({ itemData }) => itemData['name'] === name)

test('the app suggests linking a partner whose app is on the phone; once dismissed, the suggestion returns after a week', async () => {
  const { world } = simulator
  // Must come before the home opens, so that the app finds the partner's app when it looks. The
  // hook after each test removes it again.
  getApps(world).installed.add('hue')
  const phone = await openHome(simulator)
  const chip = button(phone, 'Link Philips Hue')
  /** Moves the clock on by so many days, and restarts the app. */
  const restartLater = async (days: number) => {
    world.clock.skip(days * day)
    await phone.reload()
    await phone.getByRole('tab', { name: 'Home' }).waitFor()
    await settle(phone)
  }
  /** Dismisses the suggestion for the first or second time, and waits until the phone has stored this. */
  const dismiss = async (times: number) => {
    await press(phone, 'Don’t suggest Philips Hue')
    // `\W+` spans the quotes, backslashes and colon between key and number, as the storage is read
    // as JSON that may hold JSON: `hiddenCountInMonth\":1` matches for 1.
    await expect.poll(() => readStorage(phone)).toMatch(new RegExp(`hiddenCountInMonth\\W+${times}`))
  }
  await chip.waitFor()
  await dismiss(1)
  // After 6 days the suggestion must still be hidden; one more day makes 7, and it is back.
  await restartLater(6)
  await expect.poll(() => chip.count()).toBe(0)
  await restartLater(1)
  await chip.waitFor()
  await dismiss(2)
  // The second pause is longer: 8 days would have ended the first one. With 17 more, 25 days have
  // passed since the second dismissal and 32 since the first.
  await restartLater(8)
  await expect.poll(() => chip.count()).toBe(0)
  await restartLater(17)
  await chip.click()
  await see(phone, 'Philips Hue and Orvane')
})

test('the user links a Philips Hue account after a failed try; unlinking it removes its lamps', async () => {
  const phone = await openHome(simulator)
  await openPartners(phone)
  await expect.poll(() => phone.getByText('Linked', { exact: true }).count()).toBe(0)
  await press(phone, /^Philips Hue, /)

  // The cloud now refuses even though the user allows the link, so this failure comes from its
  // side.
  getPartners(simulator.world).refuses = true
  await press(phone, 'Link Philips Hue')
  await signInPage(phone).getByRole('button', { name: 'Say something else' }).click()
  await signInPage(phone).getByRole('button', { name: 'Allow' }).click()
  await see(phone, 'Linking didn’t work. Please try again.')
  // A second dialog would mean that one failure was reported twice.
  await expect.poll(() => phone.getByRole('dialog').count()).toBe(1)
  await press(phone, 'OK')
  await expect.poll(() => links()).not.toHaveProperty('hue')

  // The cloud would accept again, so the next failure comes from the user's refusal alone.
  getPartners(simulator.world).refuses = false
  await press(phone, 'Link Philips Hue')
  await signInPage(phone).getByRole('button', { name: 'Refuse' }).click()
  await see(phone, 'Linking didn’t work. Please try again.')
  await press(phone, 'OK')
  await settle(phone)
  // The cloud makes the link but the phone never hears of it. The toast reports a failure, yet the
  // list must show the partner as linked afterwards.
  await loseAnswer(phone, V2ApiPaths.THIRDPARTY_LINK)
  await press(phone, 'Link Philips Hue')
  await signInPage(phone).getByRole('button', { name: 'Allow' }).click()
  await seeToast(phone, 'Check your connection')
  await press(phone, 'Back')
  await press(phone, /^Philips Hue, .*Linked/)
  await see(phone, 'Your accounts are linked')
  await press(phone, 'Unlink')
  await press(phone, 'Unlink')
  await expect.poll(() => findThing('Reading corner')).toBeUndefined()
  // The `$` keeps “Linked” from matching.
  await phone.getByRole('button', { name: /^Philips Hue, .*Link$/ }).waitFor()
  // The aborted request leaves an error on the console, which would fail the test.
  simulator.forgetProblems()
})

test('a link that has expired, or was removed on another phone, is no longer shown as linked', async () => {
  link('hue', 'linked')
  link('yeelight', 'expired')
  const phone = await openHome(simulator)
  await openPartners(phone)
  await see(phone, 'The link with Yeelight doesn’t work. Link it again.')
  // Cancelling leaves the expired link in place, so it can still be unlinked below.
  await press(phone, 'Cancel')
  await settle(phone)
  await press(phone, /^Yeelight, /)
  await press(phone, 'Unlink')
  await press(phone, 'Unlink')
  await expect.poll(() => links()).not.toHaveProperty('yeelight')
  await settle(phone)

  await press(phone, /^Philips Hue, /)
  await press(phone, 'How to use it')
  await phone.getByRole('heading', { name: 'Philips Hue', exact: true }).last().waitFor()
  await settle(phone)
  // Changes only the cloud, as another phone would, while this phone shows the instructions.
  link('hue', 'none')
  await phone.keyboard.press('Escape')
  await seeToast(phone, 'Philips Hue is no longer linked')
  await settle(phone)
  await phone.getByRole('button', { name: /^Philips Hue, .*Link$/ }).waitFor()
})

test('while the cloud is slow, a pressed partner opens once its state is known; unlinking continues without the user waiting', async () => {
  link('hue', 'linked')
  const phone = await openHome(simulator)
  // Has to be in place before the list opens, or the status could arrive before the partner is
  // pressed.
  const answerStatus = await holdRequests(phone, V2ApiPaths.THIRDPARTY_TH_LINK_STATUS)
  await openPartners(phone)
  await press(phone, /^Philips Hue, /)
  answerStatus()
  await see(phone, 'Your accounts are linked')
  await settle(phone)

  const answerUnlink = await holdRequests(phone, V2ApiPaths.THIRDPARTY_UNLINK)
  await press(phone, 'Unlink')
  await press(phone, 'Unlink')
  await press(phone, 'Continue without waiting')
  // The unlink request is still held, so the page must go on showing the link until the answer
  // comes.
  await see(phone, 'Your accounts are linked')
  answerUnlink()
  await seeToast(phone, 'Philips Hue is no longer linked')
  await settle(phone)
  await expect.poll(() => phone.getByText('Your accounts are linked').count()).toBe(0)
  await press(phone, /^Philips Hue, /)
  await see(phone, 'Philips Hue and Orvane')
})
