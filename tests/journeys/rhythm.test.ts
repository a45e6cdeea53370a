/*
 * Acts as a user in a browser against a simulated cloud with simulated lamps, and checks what
 * reaches the lamps. A step presses something on the page and then often polls the lamp's params
 * in the simulator, because a change arrives there some time after the click. Sound goes the other
 * way: the test sends samples into the simulated world, and the lamp is expected to show a
 * strength and a colour for them. The first three tests deal with the music show and its groups of
 * lights, the last two with the scenes of a Zigbee light.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { panelCommands } from '../../simulator/panel/commands'
import { V2ApiPaths } from '../../src/connectivity/http/paths'
import { findDevice, openHome } from './atHome'
import { loseAnswer, settle, useSimulator } from './phone'

const simulator = useSimulator({ staysOpen: true })
/**
 * It is called without the simulator in front of it, so it can't depend on being called as a
 * method.
 */
const { find } = simulator
/**
 * The params are looked up anew on each call, so a poll sees later changes even if the lamp's
 * params object has been replaced.
 */
const paramsOf = (name: string) => find(name).itemData['params']

/**
 * The Kitchen tab is awaited first, so that the search for the device starts on a home page that
 * already shows its rooms.
 */
async function openLamp(phone: Page, name: string): Promise<void> {
  await phone.getByRole('tab', { name: 'Kitchen' }).waitFor()
  await findDevice(phone, name)
}
/**
 * A sine with 80 waves in 44,100 samples: one wave takes about 551 samples, so the 1024 samples
 * hold not quite two. The first peak is near sample 138, where the value rounds to 20000.
 */
const drum = Array.from({ length: 1024 }, (_, at) => Math.round(20_000 * Math.sin((2 * Math.PI * 80 * at) / 44_100)))
const playSound = () => simulator.world.tell('native', { event: 'onPcmSamples', payload: drum })
/** Plays music to the phone until the lamp shows what the test expects. */
const expectWithMusic = (get: () => unknown) =>
  expect.poll(() => {
    // Every attempt sends one more buffer before it reads. What the lamp shows may still come from
    // an earlier buffer, so only a later attempt may succeed.
    playSound()
    return get()
  })

test('a lamp follows the music in the chosen colours until the user stops it', async () => {
  const phone = await openHome(simulator)
  // The permission belongs to the whole browser context and is given before Start, so no question
  // about the microphone can hold up the test.
  await phone.context().grantPermissions(['microphone'])
  await openLamp(phone, 'Sofa light')
  await phone.getByRole('button', { name: 'Music', exact: true }).click()
  await phone.getByRole('button', { name: 'Start' }).click()
  await expect.poll(() => paramsOf('Sofa light').rhythmLive).toMatchObject({ on: 1, gid: 1 })
  await phone.getByRole('button', { name: 'Pause' }).waitFor()
  // Until something has been shown, the optional access gives undefined and the poll goes on. One
  // digit of precision accepts a strength between 0.45 and 0.55.
  await expectWithMusic(() => paramsOf('Sofa light').rhythmLive.shown?.strength).toBeCloseTo(0.5, 1)

  await phone.getByRole('button', { name: 'Colors' }).click()
  await phone.getByRole('radio', { name: 'Fire' }).click()
  await phone.getByRole('button', { name: 'Use these' }).click()
  // The colours change while the music runs, without a new Start. The pattern wants red from 250
  // up, any green and a single digit of blue, such as rgb(255 120 0).
  await expectWithMusic(() => paramsOf('Sofa light').rhythmLive.shown?.color).toMatch(/^rgb\(25\d \d+ \d\)$/)

  await phone.getByRole('button', { name: 'Pause' }).click()
  await expect.poll(() => paramsOf('Sofa light').rhythmLive.on).toBe(0)
  // The number from after the pause is kept for comparison. A poll for an unchanged value would
  // succeed at once, so the 300 ms give a wrong update the time to arrive first.
  const { seq } = paramsOf('Sofa light').rhythmLive
  playSound()
  await phone.waitForTimeout(300)
  await expect.poll(() => paramsOf('Sofa light').rhythmLive.seq).toBe(seq)

  await phone.getByRole('button', { name: 'Start' }).click()
  // The Pause button shows that the page is playing again, so that the user really leaves a
  // running show.
  await phone.getByRole('button', { name: 'Pause' }).waitFor()
  await phone.getByRole('button', { name: 'Back' }).last().click() // on leaving, the lamp is as before
  await expect.poll(() => paramsOf('Sofa light').rhythmLive.on).toBe(0)
  await settle(phone)

  await phone.getByRole('button', { name: 'Music', exact: true }).click()
  await phone.getByRole('button', { name: 'Start' }).click()
  // Both the lamp and the page must have started before the network goes, or the lamp could miss
  // the start and never be at 1.
  await expect.poll(() => paramsOf('Sofa light').rhythmLive.on).toBe(1)
  await phone.getByRole('button', { name: 'Pause' }).waitFor()
  await phone.context().setOffline(true)
  await phone.getByRole('dialog').getByRole('button', { name: 'Back' }).click()
  // The page closes although the lamp can't be told, so leaving doesn't wait for the network.
  await phone.getByRole('dialog').waitFor({ state: 'detached' })
  await expect.poll(() => paramsOf('Sofa light').rhythmLive.on).toBe(1) // the end hasn't reached it
  await phone.context().setOffline(false)
  // Nothing is pressed after the network returns: the app itself has to deliver the end that it
  // still owes the lamp.
  await expect.poll(() => paramsOf('Sofa light').rhythmLive.on).toBe(0)
})

test('for a music show, the user chooses a group of lights, which can be edited and deleted', async () => {
  const phone = await openHome(simulator)
  await phone.context().grantPermissions(['microphone'])
  await openLamp(phone, 'Living room dimmer')
  await phone.getByRole('button', { name: 'Music', exact: true }).click()
  await phone.getByRole('button', { name: /^Lights/ }).click()
  await phone.getByRole('radio', { name: 'Lights, Groups' }).click()
  await phone.getByRole('radio', { name: 'Everywhere' }).click()
  await phone.getByRole('button', { name: 'Use these' }).click()
  await phone.getByRole('button', { name: 'Start' }).waitFor()
  await phone.getByText('Everywhere').first().waitFor() // without the lamp of the other home

  await phone.getByRole('button', { name: /^Lights/ }).click()
  await phone.getByRole('button', { name: 'Edit, Everywhere' }).click()
  /** Sets how the cloud answers when the app deletes a group of lamps. */
  const setDeletionAnswer = (trouble: object) =>
    panelCommands['answers']!(simulator.world, { of: 'DELETE RHYTHM_GROUP', ...trouble })
  // Two buttons may be called Delete once the question is open, so the last one confirms. The
  // first click has no such choice and needs a page where no question is open.
  const deleteGroup = async () => {
    await phone.getByRole('button', { name: 'Delete' }).click()
    await phone.getByText('Delete “Everywhere”?').waitFor()
    await phone.getByRole('button', { name: 'Delete' }).last().click()
  }
  setDeletionAnswer({ error: 500 })
  await deleteGroup()
  await phone.getByText('Something went wrong on our side').waitFor() // the group is still there
  // Without an error in it, this answer replaces the refusal, so that the second attempt goes
  // through.
  setDeletionAnswer({})
  // The old question must be gone first. Otherwise deleteGroup could take it for its own and find
  // two Delete buttons at its first click.
  await phone.getByText('Delete “Everywhere”?').waitFor({ state: 'detached' })
  await deleteGroup()
  await settle(phone)
  await phone.getByRole('button', { name: 'Edit, Everywhere' }).waitFor({ state: 'detached' })
  await phone.getByRole('button', { name: 'Back' }).last().click()
  await phone.getByText('Living room', { exact: true }).last().waitFor() // the next group plays
})

test('a group of lights is made once, also when the answer is lost', async () => {
  const phone = await openHome(simulator)
  await phone.context().grantPermissions(['microphone'])
  await openLamp(phone, 'Living room dimmer')
  await phone.getByRole('button', { name: 'Music', exact: true }).click()
  await phone.getByRole('button', { name: /^Lights/ }).click()
  await phone.getByRole('radio', { name: 'Lights, Groups' }).click()
  await phone.getByRole('button', { name: 'New group' }).click()
  await phone.getByRole('textbox').fill('Party')
  await settle(phone)
  // Only the answer is lost, so the app can't know whether the group exists when it tries again.
  // The stored group must not be doubled by that.
  await loseAnswer(phone, V2ApiPaths.RHYTHM_GROUP)
  await phone.getByRole('button', { name: 'Save' }).click()
  await phone.getByRole('radio', { name: 'Party' }).waitFor()
  await settle(phone)
  // The count is taken after the phone has settled, so that a second Party from a late repeat
  // would be seen too.
  await expect.poll(() => phone.getByRole('radio', { name: 'Party' }).count()).toBe(1)
  simulator.forgetProblems()
})

test('two phones edit one scene of a Zigbee light, and both changes reach it', async () => {
  // Both phones open the same scene before either of them saves, so ben's editor starts from the
  // state without ann's colour.
  const [ann, ben] = await Promise.all([openHome(simulator), openHome(simulator)])
  for (const phone of [ann, ben]) {
    await openLamp(phone, 'Attic lamp')
    await phone.getByRole('button', { name: 'Scenes' }).click()
    await phone.getByRole('button', { name: /Soft/ }).last().click()
  }
  await ann.getByRole('button', { name: 'Add a color' }).click()
  await ann.getByRole('button', { name: 'Save', exact: true }).click()
  await expect.poll(() => paramsOf('Attic lamp').softRGB?.colorList).toHaveLength(4)
  await settle(ann)
  await ben.getByRole('radio', { name: 'Effect, Jump' }).click()
  await ben.getByRole('button', { name: 'Save', exact: true }).click()
  // Jump is stored as tf 3. The length of 4 shows that the colour ann added has outlived ben's
  // save.
  await expect.poll(() => paramsOf('Attic lamp').softRGB).toMatchObject({ tf: 3, colorList: { length: 4 } })
})

test('an edited scene is saved in the Zigbee light', async () => {
  const phone = await openHome(simulator)
  await openLamp(phone, 'Attic lamp')
  await phone.getByRole('button', { name: 'Scenes' }).click()
  await phone.getByRole('button', { name: /Party/ }).last().click()
  await phone.getByRole('radio', { name: 'Effect, Fade' }).click()
  await phone.getByRole('button', { name: 'Save', exact: true }).click()
  // Fade is stored as tf 2, and ltype names the scene whose settings lie under the key of the same
  // name.
  await expect.poll(() => paramsOf('Attic lamp')).toMatchObject({ ltype: 'partyRGB', partyRGB: { tf: 2, sp: 60 } })
  await expect.poll(() => paramsOf('Attic lamp').partyRGB.colorList[0]).toEqual({ hue: 0, saturation: 100 })

  await settle(phone)
  // The lamp itself reports white light here, without a press on the phone, and the page behind
  // the scenes has to take that over.
  simulator.world.report(find('Attic lamp'), { ltype: 'read', colorMode: 'cct' })
  await phone.getByRole('button', { name: 'Back' }).last().click()
  await phone.getByRole('radio', { name: 'Light, White', checked: true }).waitFor() // the page follows its kind of light
})
