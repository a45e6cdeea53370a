/*
 * Checks receivers that exist only in the phone's own storage, by listening to what the simulated
 * radio hears. `openWith` writes the record into the app's database and reloads, after which the
 * receiver can be opened like one that was added by hand.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { hear } from '../../simulator/native/peers/receiver'
import { StorageKeys } from '../../src/core/storage/StorageKeys'
import { openByPicture, openHome, press, see } from './atHome'
import { settle, useSimulator } from './phone'

const simulator = useSimulator({ staysOpen: true })

/** Stores a receiver on the phone, as if it had been added there, and opens its page. */
async function openWith(receiver: { id: string; name: string; uiid: number }): Promise<Page> {
  const phone = await openHome(simulator, 'Workbench')
  await settle(phone)
  await phone.evaluate(
    ([key, record]) =>
      new Promise<void>((done) => {
        // This function runs inside the browser, so the key and the record have to be passed in as
        // arguments.
        const opening = indexedDB.open('orvane')
        opening.onsuccess = () => {
          const change = opening.result.transaction('entries', 'readwrite')
          change.objectStore('entries').put(record, key)
          // Waits for the whole transaction, not just the `put`, so that the record is stored
          // before the reload.
          change.oncomplete = () => done(opening.result.close())
        }
      }),
    [StorageKeys.REMOTE_2_4G_LIST, JSON.stringify([{ ...receiver, address: [1, 2, 3, 4], group: 0, version: 0 }])],
  )
  // The app has to start again to read the list that was written behind its back.
  await phone.reload()
  await openByPicture(phone, 'All', receiver.name)
  return phone
}

test('each tap sends a command to a radio receiver, even two quick ones', async () => {
  const phone = await openWith({ id: 'lights', name: 'Fairy lights', uiid: 6666 })
  const key = phone.getByRole('button', { name: 'Fairy lights', exact: true })
  await settle(phone)
  const before = hear(simulator.world).length
  // Both clicks happen within one call in the page, with no pause between them as two Playwright
  // clicks would have.
  await key.evaluate((element: HTMLElement) => {
    element.click()
    element.click()
  })
  await settle(phone)
  await expect.poll(() => hear(simulator.world).length).toBe(before + 2)
  await key.click()
  await expect.poll(() => hear(simulator.world).length).toBe(before + 3)
})

test('a receiver that is stored only on this phone can be renamed and deleted', async () => {
  const phone = await openWith({ id: 'pond', name: 'Fountain', uiid: 6667 })
  await phone.getByRole('button', { name: 'Channel 2' }).click()
  // The stored address `[1, 2, 3, 4]` goes out as two hexadecimal digits per byte, and channel 2
  // comes first in `params`.
  await expect.poll(() => hear(simulator.world)[0]).toMatchObject({ address: '01020304', params: [2, 1, 0, 0, 0, 0] })
  await press(phone, 'Settings')
  await phone
    .getByRole('button', { name: /^Channel 2/ })
    .last()
    .click()
  await phone.getByRole('textbox', { name: 'Channel 2' }).last().fill('Lights')
  await press(phone, 'Save')
  await phone.getByRole('button', { name: 'Channel 2, Lights' }).waitFor()
  await phone.reload()
  await openByPicture(phone, 'All', 'Fountain')
  await phone.getByRole('button', { name: 'Lights' }).waitFor()
  await press(phone, 'Settings')
  await press(phone, 'Delete')
  await see(phone, 'Delete “Fountain”?')
  await press(phone, 'Delete')
  await expect.poll(() => phone.getByRole('button', { name: /^Fountain/ }).count()).toBe(0)
})
