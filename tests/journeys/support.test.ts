/*
 * Plays a user who writes to support, and compares what the phone shows with what the simulated
 * desk has received. Most steps go through the app's own pages, while act changes the simulated
 * world from outside: it lets the desk answer, makes requests fail or cuts the network. The tests
 * read the desk's lists from the front, where the newest request or log is expected. Helpers such
 * as openSupport and signOut begin at the tab “Me”, so a test first has to go back to a page where
 * the tabs can be reached.
 */
import { strFromU8, unzipSync } from 'fflate'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { getSupportDesk } from '../../simulator/cloud/support'
import { demoAccount } from '../../simulator/homes/demo'
import { goBack, openHome, press, worldOf } from './atHome'
import { called, passIntroduction, settle, useSimulator } from './phone'

const simulator = useSimulator({ staysOpen: true })
const openTab = (phone: Page, name: string) => phone.getByRole('tab', { name: called(name) }).click()
const { act } = worldOf(simulator)
/** The simulated support team, with the requests and files that it has received. */
const getDesk = () => getSupportDesk(simulator.world)
const words = 'The hall lamp went out by itself'

const picture = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
  'base64',
)
/**
 * Two of these exceed the form's limit of 15 MB together (2 × 8 MiB are about 16.8 million bytes),
 * while one of them with the small picture stays below it.
 */
const aVideo = (name: string) => ({ name, mimeType: 'video/mp4', buffer: Buffer.alloc(8 * 1024 * 1024) })
async function attachFile(phone: Page, file: { name: string; mimeType: string; buffer: Buffer }): Promise<void> {
  // The wait begins before the press, because the file chooser may open at once and its event
  // would then be missed. It is awaited only after the press, which is what causes it.
  const picking = phone.waitForEvent('filechooser')
  await press(phone, 'Add from the gallery')
  await (await picking).setFiles(file)
  // The button to delete the file stands for the finished attachment, so a caller can go on to
  // “Send” without losing it.
  await phone.getByRole('button', { name: `Delete, ${file.name}` }).waitFor()
}

async function openSupport(phone: Page): Promise<void> {
  await openTab(phone, 'Me')
  // The entry is accepted under either name, as long as its label begins with one of them.
  await press(phone, /^Support|^Help/)
}
async function chooseTopic(phone: Page): Promise<void> {
  await press(phone, 'Subject')
  await phone.getByRole('radio', { name: 'Devices and the app' }).click()
  await press(phone, 'Topic')
  await phone.getByRole('radio', { name: 'Devices are offline' }).click()
}
async function signOut(phone: Page): Promise<void> {
  await openTab(phone, 'Me')
  await press(phone, 'Settings')
  await press(phone, 'Sign out')
  // The page behind has a button of the same name, so the confirmation is looked for inside the
  // dialog.
  await phone.getByRole('dialog').getByRole('button', { name: 'Sign out' }).click()
  await phone.getByRole('button', { name: 'Sign in', exact: true }).waitFor()
}

test('a user who can’t sign in can write to support too, and is answered by email', async () => {
  const phone = await simulator.openPhone()
  await passIntroduction(phone)
  await press(phone, 'Help')
  await press(phone, 'Didn’t find what you need?')
  await press(phone, 'Subject')
  // Without a signed-in user just two subjects are offered. The count is polled because the
  // choices may appear a moment after the press.
  await expect.poll(() => phone.getByRole('radio').count()).toBe(2)
  await phone.getByRole('radio', { name: 'My account' }).click()
  await press(phone, 'Topic')
  await phone.getByRole('radio', { name: 'I forgot my password' }).click()
  // This request has no field for a device.
  await expect.poll(() => phone.getByRole('button', { name: called('Device') }).count()).toBe(0)
  // A contact that is no email address must be refused by the form. The same form is then sent
  // with a proper address, without filling in the rest again.
  await phone.getByLabel('Contact', { exact: true }).fill('someone')
  await phone.getByLabel('What happened?').fill('No email comes')
  await press(phone, 'Send')
  await phone.getByText('Please check your contact details').waitFor()
  await phone.getByLabel('Contact', { exact: true }).fill('someone@example.test')
  await press(phone, 'Send')
  await phone.getByText('We’ll answer by email').waitFor()
  await expect.poll(() => getDesk().requests[0]?.description).toContain('Category: forgot_password')
  await press(phone, 'Done')
  await phone.getByRole('button', { name: 'Sign in', exact: true }).waitFor()
})

test('a support request is sent with its device, time, log and files, and is listed first, also after a new sign-in', async () => {
  const phone = await openHome(simulator)
  await openSupport(phone)
  await press(phone, 'Contact us')
  await chooseTopic(phone)
  await press(phone, 'Device')
  await press(phone, 'Desk lamp')
  await press(phone, 'When it happened')
  // The proposed time is saved as it is. The button must then carry an hour and minutes, which
  // shows that a time was really taken over.
  await press(phone, 'Save')
  await phone.getByRole('button', { name: /^When it happened, .*\d\d:\d\d/ }).waitFor()
  await phone.getByLabel('What happened?').fill(words)
  await phone.getByRole('checkbox', { name: 'Include the app log' }).click()
  await attachFile(phone, aVideo('one.mp4'))
  await attachFile(phone, aVideo('two.mp4'))
  // Both videos are attached now, so this first try must end with the message about the size.
  // Deleting one of them makes room for the picture.
  await press(phone, 'Send')
  await phone.getByText('can be up to 15 MB in total').waitFor()
  await press(phone, 'Delete, two.mp4')
  await attachFile(phone, { name: 'lamp.jpeg', mimeType: 'image/jpeg', buffer: picture })
  await press(phone, 'Send')
  await phone.getByText('You’ll find our answer under').waitFor({ timeout: 60_000 }) // 10 MB
  // Two files are left of the three that were picked: the first video and the picture.
  await expect.poll(() => getDesk().requests[0]?.comments[0]?.attachments.length).toBe(2)
  await expect
    .poll(() => getDesk().requests[0]!.description)
    .toMatch(/Category: devices_offline[^]*Device: Desk lamp[^]*Time of failure: 20/)
  await expect.poll(() => getDesk().logs.length).toBe(1)
  await press(phone, 'Done')

  /** Opens the list of the user's requests, which must begin with the new one. */
  const expectRequestOnTop = async () => {
    await press(phone, 'My requests')
    // The pattern matches the new request as well as the lamp's older one. If it matched the new
    // one alone, being first among the rows would prove nothing about the order.
    const rows = phone.getByRole('button', { name: /^Devices and the app · Devices are offline|^The lamp blinks/ })
    await expect.poll(() => rows.first().textContent()).toContain(words)
  }
  await expectRequestOnTop()
  // The list is read three times: right after sending, after a reload, and after signing out and
  // in again. The app has to come to rest before the reload, so that this doesn't interrupt work
  // still going on.
  await settle(phone)
  await phone.reload()
  await openSupport(phone)
  await expectRequestOnTop()
  await goBack(phone)
  await goBack(phone)
  await signOut(phone)
  await phone.getByLabel('Email').fill(demoAccount.email)
  await phone.getByLabel('Password', { exact: true }).fill(demoAccount.password)
  await press(phone, 'Sign in')
  await openSupport(phone)
  await expectRequestOnTop()
})

test('a new answer from support is marked until the user reads it; the user can reply, or end the request as solved', async () => {
  const phone = await openHome(simulator)
  await openSupport(phone)
  // The word “new” is part of the entry's accessible name while an answer is unread, so pressing
  // it by this name also checks the mark.
  await press(phone, 'My requests, new')
  const row = phone.getByRole('button', { name: called('The lamp blinks') })
  await row.click()
  await phone.getByText('Some switches let a little current').waitFor()
  await goBack(phone)
  await goBack(phone)
  // Having read the talk, the user must find the entry without “new”: its description now follows
  // the name directly.
  await phone.getByRole('button', { name: called('My requests, What you wrote to us') }).waitFor()

  // The first account is the one whose request is open on this phone, and the id lets the desk
  // answer that same request.
  const { id } = getDesk().getFirst(simulator.world.accounts[0]!)
  const file = { name: 'wiring.jpeg', type: 'image/png', content: picture.toString('base64') }
  act('deskAnswer', { id, body: 'Like this, see:http://example.test/wiring', file })
  await goBack(phone)
  await openSupport(phone)
  await press(phone, 'My requests, new')
  // Selects the div elements that follow the tab's text as its siblings. The line below the tab is
  // one of them, so a count of 2 means that the unread mark is there, and 1 that it has gone.
  const point = phone.getByRole('tab', { name: 'Answered' }).locator('div[dir] ~ div')
  await expect.poll(() => point.count()).toBe(2) // the point and the line below
  await row.click()
  await press(phone, 'wiring.jpeg')
  await phone.getByRole('img', { name: '1 / 1' }).waitFor()
  await goBack(phone)

  await press(phone, 'Reply')
  // An empty reply must be refused before anything is written; the form stays open and is filled
  // in afterwards.
  await press(phone, 'Send')
  await phone.getByText('Please fill in all required fields').waitFor()
  await phone.getByLabel('What happened?').fill('Here is mine')
  await attachFile(phone, { name: 'mine.png', mimeType: 'image/png', buffer: picture })
  await press(phone, 'Send')
  await press(phone, 'Done')
  await phone.getByRole('heading', { name: 'My requests' }).waitFor()
  await expect.poll(() => point.count()).toBe(1)

  await row.click()
  await phone.getByText('Here is mine').waitFor()
  await press(phone, 'It’s solved')
  // The dialog asks again with a button of the same name, and only this second press ends the
  // request.
  await phone.getByRole('dialog').getByRole('button', { name: 'It’s solved' }).click()
  await phone.getByRole('heading', { name: 'My requests' }).waitFor()
  await row.click()
  await phone.getByText('My problem is solved').waitFor()
  await phone.getByRole('button', { name: 'Solved' }).waitFor()
  // A solved request can still be replied to, so “Reply” has to stay beside the state “Solved”.
  await phone.getByRole('button', { name: 'Reply' }).waitFor()
  // A further answer opens the solved request again: after going back and returning to it, the
  // user is offered “It’s solved” once more.
  act('deskAnswer', { id, body: 'Does it still blink?' })
  await goBack(phone)
  await row.click()
  await phone.getByRole('button', { name: 'It’s solved' }).waitFor()
})

test('a support request that can’t be sent stays in the form; one whose confirmation got lost counts as sent', async () => {
  const phone = await openHome(simulator)
  await openSupport(phone)
  await press(phone, 'Contact us')
  await chooseTopic(phone)
  await phone.getByLabel('What happened?').fill(words)
  await attachFile(phone, { name: 'lamp.png', mimeType: 'image/png', buffer: picture })
  // From here on the desk fails to take requests, until the fault is cleared with an empty object
  // further down.
  act('deskFault', { fault: 'request' })
  await press(phone, 'Send')
  // No name is given for the button, so this also requires that the dialog has a single one: a
  // click on several matches would be an error.
  await phone.getByRole('dialog').getByRole('button').click()
  // After the failure the words, the topic and the attached picture must all still be in the form,
  // so the user need not begin again.
  await expect.poll(() => phone.getByLabel('What happened?').inputValue()).toBe(words)
  await phone.getByRole('button', { name: 'Topic, Devices are offline' }).waitFor()
  await phone.getByRole('button', { name: 'Delete, lamp.png' }).waitFor()
  await goBack(phone)
  // Going back from a form that has been filled in asks first, and this confirms that its contents
  // may be lost.
  await press(phone, 'Leave')

  await goBack(phone)
  await press(phone, 'Common questions')
  await press(phone, 'Didn’t find what you need?')
  await press(phone, 'Something else')
  await phone.getByLabel('Please describe what happened').fill(words)
  // Taken before the first try, so that the checks below can tell how many logs the two tries have
  // added together.
  const logs = getDesk().logs.length
  await press(phone, 'Send')
  const notConfirmed = phone.getByText('Our support hasn’t confirmed this')
  await notConfirmed.waitFor()
  // The log arrives although the request fails. The second try must not send it again, which the
  // last check of this test relies on.
  await expect.poll(() => getDesk().logs.length).toBe(logs + 1)
  await notConfirmed.waitFor({ state: 'detached' })
  act('deskFault', {})
  // Replaces send for the sockets of this page. Messages go out unchanged; after the first one
  // that contains createRequest the original send is put back, and that socket closes at the next
  // message it receives instead of handing it to the app. It has to be a function with its own
  // “this”, as it needs the socket it was called on.
  await phone.evaluate(() => {
    const { send } = WebSocket.prototype
    WebSocket.prototype.send = function (message) {
      send.call(this, message)
      if (!String(message).includes('createRequest')) return
      WebSocket.prototype.send = send
      this.onmessage = () => this.close() // the desk has it, and its answer gets lost
    }
  })
  // Counted after the failed try and before the second, so exactly one more request means that the
  // app did not send it twice when the answer got lost.
  const count = getDesk().requests.length
  await press(phone, 'Send')
  await phone.getByText('Sent. Thank you!').waitFor()
  // the log came with the first try
  await expect.poll(() => [getDesk().requests.length, getDesk().logs.length]).toEqual([count + 1, logs + 1])
  simulator.forgetProblems() // of the lost answer
})

/** What the newest log that has come says of the phone's storage. */
function readStorageReport(): string {
  // The log comes as a zip archive. The text of its files is joined, and the part between the last
  // two storage marks is cut out, so that older reports in the same log are left aside.
  const files = unzipSync(getDesk().getFile(getDesk().logs[0]!.file)!.content)
  const log = Object.values(files)
    .map((bytes) => strFromU8(bytes))
    .join('')
  return log.slice(log.lastIndexOf('storage begins'), log.lastIndexOf('storage ends'))
}

test('the next user can’t read the requests of the one before, and no log tells of them', async () => {
  const phone = await openHome(simulator)
  const { host } = new URL(simulator.url)
  await openSupport(phone)
  await press(phone, 'My requests')
  await phone.getByRole('button', { name: called('The lamp blinks') }).waitFor()
  await goBack(phone)
  await goBack(phone)
  // The user signs out without a network, so the phone has to forget the requests by itself. The
  // network comes back before the next user signs in.
  act('network', { host, network: 'none' })
  await signOut(phone)
  act('network', { host, network: 'wifi' })
  // The query for the requests fails at first. If the phone still had the list of the user before,
  // it would show here in place of the error.
  act('answers', { of: 'GET_ZENDESKID_ZENDESKPUSHID', error: 500 })
  const account = { email: 'us@orvane.test', password: 'password1' }
  await phone.getByLabel('Email').fill(account.email)
  await phone.getByLabel('Password', { exact: true }).fill(account.password)
  await press(phone, 'Sign in')
  await openSupport(phone)
  await press(phone, 'My requests')
  await phone.getByText('This couldn’t be loaded').waitFor()
  // Without an error the query is answered as usual again, and “Try again” must bring the second
  // user's list.
  act('answers', { of: 'GET_ZENDESKID_ZENDESKPUSHID' })
  await press(phone, 'Try again')
  await phone.getByRole('button', { name: called('The lamp blinks') }).waitFor()
  // This user has a request about the lamp, too, so only the one that the first user wrote can
  // tell the lists apart. It must not be there.
  await expect.poll(() => phone.getByRole('button', { name: /Devices and the app/ }).count()).toBe(0)

  await goBack(phone)
  await goBack(phone)
  await press(phone, 'Common questions')
  await press(phone, 'Didn’t find what you need?')
  await press(phone, 'Something else')
  await phone.getByLabel('Please describe what happened').fill(words)
  const sent = getDesk().logs.length
  await press(phone, 'Send')
  await expect.poll(() => getDesk().logs.length).toBe(sent + 1)
  // Makes sure that there is a report to search: an empty text would contain no secret either, and
  // the check below would pass for nothing.
  await expect.poll(() => readStorageReport().split('\n').length).toBeGreaterThan(10)
  const { accounts, things } = simulator.world
  // Looks for the data of all accounts and things, not just those of the user who is signed in.
  // Missing values are dropped, because a search for undefined looks for that word, and an empty
  // text is found everywhere.
  const secrets = [
    ...accounts.flatMap(({ apikey, email, phoneNumber }) => [apikey, email, phoneNumber]),
    ...things.flatMap(({ itemData }) => [itemData['deviceid'], itemData['devicekey']]),
  ].filter(Boolean)
  await expect.poll(() => secrets.filter((secret) => readStorageReport().includes(secret))).toEqual([])
  simulator.forgetProblems() // of the time without a network
})

test('touching a notification about an answer from support opens that request', async () => {
  const phone = await openHome(simulator, undefined, { os: 'ios' })
  await phone.getByRole('button', { name: 'Desk lamp, details' }).waitFor()
  await settle(phone) // notices are heard a moment after the first page is there
  const { apikey } = simulator.world.accounts[0]!
  const { id } = getDesk().getFirst(simulator.world.accounts[0]!)
  // The notification carries the request's number as text and the key of the account it is meant
  // for.
  const payload = { msg_type: 'zendeskReplyNotify_v2', ticketID: String(id), apikey }
  act('native', { event: 'PUSH_MANAGER_RECEIVE_MESSAGE', payload })
  await phone.getByText('Some switches let a little current').waitFor()
  await settle(phone)

  // the talk is open already, or that of another request
  act('deskAnswer', { id, body: 'One more idea' })
  act('native', { event: 'PUSH_MANAGER_RECEIVE_MESSAGE', payload })
  await phone.getByText('One more idea').waitFor()
  await settle(phone)
  // A second request of the same user is needed to show that a notification replaces the open talk
  // by the one it names, rather than just refreshing it.
  const { identity } = getDesk().getFirst(simulator.world.accounts[0]!)
  const other = getDesk().create(identity, 'The other request', 'Another story', [])
  const ofOther = { ...payload, ticketID: String(other.id) }
  act('native', { event: 'PUSH_MANAGER_RECEIVE_MESSAGE', payload: ofOther })
  await phone.getByRole('heading', { name: 'The other request' }).waitFor()
  await phone.getByText('Another story').waitFor()
  // The answer in the first talk must be gone from the page, not merely covered by the other talk.
  await expect.poll(() => phone.getByText('One more idea').count()).toBe(0)
})
