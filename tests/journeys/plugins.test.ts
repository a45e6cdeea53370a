import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { scrollTo, settle, useSimulator } from './phone'

const simulator = useSimulator()
const findFan = () => simulator.world.things.find(({ itemData }) => itemData['name'] === 'Desk fan')!
const page = (phone: Page) => {
  const frame = 'iframe[title="Desk fan"]'
  return phone.frameLocator(frame).frameLocator(frame)
}
/** Under its first name, whatever an earlier test has called it. */
async function openHomeWithFan(): Promise<Page> {
  simulator.world.things.find(({ itemData }) => itemData['extra']?.uiid === 9101)!.itemData['name'] = 'Desk fan'
  return simulator.openHome()
}
async function openFan(phone: Page): Promise<void> {
  await scrollTo(phone, phone.getByText(/Steady|Breeze/)) // by then the app knows what it is
  await phone.getByRole('button', { name: 'Desk fan, details' }).click()
  await settle(phone)
}

test('a device that the app has never heard of gets its page, and keeps the app informed', async () => {
  const phone = await simulator.openHome()
  await openFan(phone)
  const plugin = page(phone)
  await plugin.getByRole('button', { name: 'Off' }).click()
  await plugin.getByRole('button', { name: 'On', exact: true }).waitFor()
  await expect.poll(() => findFan().itemData['params'].switch).toBe(true)

  simulator.world.report(findFan(), { mode: 'breeze' })
  await plugin.locator('button[aria-pressed=true]', { hasText: 'Breeze' }).waitFor()

  await plugin.getByRole('button', { name: 'Add' }).click()
  await plugin.getByText('22:30').waitFor()

  await plugin.getByLabel('Name').fill('Big fan')
  await plugin.getByRole('button', { name: 'Save' }).click()
  await expect.poll(() => findFan()?.itemData['name'] ?? 'renamed').toBe('renamed')

  await plugin.getByRole('button', { name: 'Update to 3.10.0' }).click()
  await plugin.getByText('Updating').waitFor()
  await settle(phone)
  simulator.world.clock.step(20_000)
  await plugin.getByText('Firmware 3.10.0').waitFor()

  // The key may find nobody left who could confirm it.
  void phone.keyboard.press('Escape').catch(() => undefined)
  await phone.getByRole('button', { name: 'Big fan, details' }).waitFor()
})

test('a plug-in can’t take what it is told to any other place', async () => {
  const asked: string[] = []
  const stranger = createServer(({ url }, response) => {
    asked.push(url!)
    response.end()
  })
  await new Promise<void>((done) => stranger.listen(0, '127.0.0.1', done))
  const { port } = stranger.address() as AddressInfo
  const phone = await openHomeWithFan()
  await openFan(phone)
  const plugin = page(phone)
  await plugin.getByRole('button', { name: 'Save' }).waitFor()
  const refusal = phone.waitForEvent('console', (message) => message.text().includes(String(port)))
  await plugin
    .getByRole('button', { name: 'Save' })
    .evaluate((_, address) => void (location.href = address), `http://127.0.0.1:${port}/?token=secret`)
  await refusal
  expect(asked).toEqual([])
  stranger.close()
  simulator.forgetProblems()
})

test('a plug-in that is not what the cloud announced is never opened', async () => {
  for (const fault of ['digest', 'cut', 'path'] as const) {
    simulator.world.pluginFault = fault
    const phone = await openHomeWithFan()
    await openFan(phone)
    await phone.getByText('Please try again').waitFor()
    await expect.poll(() => phone.locator('iframe').count()).toBe(0)
    simulator.forgetProblems()
  }
})

test('a plug-in reaches its own device alone, and the one of last time opens while a newer one can’t be had', async () => {
  simulator.world.pluginFault = undefined
  const phone = await openHomeWithFan()
  await openFan(phone)
  await page(phone).getByRole('button', { name: 'Save' }).waitFor()
  const lamp = simulator.world.things.find(({ itemData }) => itemData['name'] === 'Desk lamp')!.itemData['deviceid']
  const ask = () =>
    page(phone)
      .getByRole('button', { name: 'Save' })
      .evaluate(async (_, deviceid) => {
        type Request = (name: string, params: object) => Promise<{ error: number }>
        const { request } = (globalThis as unknown as { plugin: { request: Request } }).plugin
        const answers = await Promise.all([
          request('QXSDK_CONTROL_DEVICE', { deviceid, data: { switch: 'on' } }),
          request('QXSDK_GET_DEVICE_INFO', { deviceid }),
          request('QXSDK_SEND_HTTP_REQUEST', { path: `/v2/device?deviceid=${deviceid}`, method: 'DELETE' }),
          request('QXSDK_SEND_HTTP_REQUEST', { url: 'http://stranger.test/', data: {} }),
        ])
        return answers.map(({ error }) => error)
      }, lamp)
  await expect.poll(ask).toEqual([3102, 3102, 7101, 7101])

  /** What would change the account or the home, and the user's token in the state of the fan itself. */
  const overreach = (deviceid: string) =>
    page(phone)
      .getByRole('button', { name: 'Save' })
      .evaluate(async (_, own) => {
        type Request = (name: string, params: object) => Promise<{ error: number; data?: any }>
        const { request } = (globalThis as unknown as { plugin: { request: Request } }).plugin
        const { at, hostConfig } = (await request('QXSDK_GET_USER_INFO', {})).data
        const paths =
          'family family-share smart-scene user-profile message-clean forum-login thirdparty-unlink client-setting'
        const url = `${hostConfig.c2c}/alexa/enablement-skill`
        const data = { code: 'of a stranger' }
        const answers = await Promise.all([
          ...paths.split(' ').map((path) => request('QXSDK_SEND_HTTP_REQUEST', { path: `/v2/${path}` })),
          request('QXSDK_SEND_HTTP_REQUEST', { url, data }),
          request('QXSDK_GET_THIRD_PLAT_DATA', { fnName: 'doV1PostRequestToServer', url, data }),
          request('QXSDK_CONTROL_DEVICE', { deviceid: own, data: { note: at } }),
          request('QXSDK_SEND_HTTP_REQUEST', { path: '/v2/update-device-info', data: { deviceid: own, name: at } }),
        ])
        return [...new Set(answers.map(({ error }) => error)), at.length > 20]
      }, deviceid)
  const [error, isRefused] = await overreach(findFan().itemData['deviceid'])
  expect([error, isRefused]).toEqual([7101, true])

  simulator.world.pluginFault = 'path' // another archive, and none that anybody may unpack
  await phone.reload()
  await openFan(phone)
  await page(phone).getByRole('button', { name: 'Save' }).waitFor()
  simulator.forgetProblems()
})
