import { render, screen } from '@testing-library/react'
import { expect, it, test } from 'vitest'
import { findUnobserved } from '../things/detail/findUnobserved'
import { openPage } from '../things/detail/openPage'
import { aHome } from '../things/kits/aHome'
import type { Thing } from '../things/model/Thing'
import { allThere, loadSceneTypes } from '../things/templates/later'
import type { Family, SceneOperationClass, TimerTemplate } from '../things/templates/template'

const manifests = import.meta.glob<Family>('./*/module.ts', { eager: true, import: 'default' })
const families = Object.values(manifests)
const rows = (await Promise.all(families.map(async ({ templates }) => (await templates()).default))).flat()
const screens = Object.assign({}, ...families.map((family) => family.screens)) as NonNullable<Family['screens']>

test('each type stands in one place', () => {
  const uiids = rows.map(({ uiid }) => uiid)
  expect(uiids.filter((uiid, index) => uiids.indexOf(uiid) !== index)).toEqual([])
})

/** Channels that are shown as things of their own are no devices; the device they belong to has the rest. */
const devices = rows.filter(({ uiid }) => uiid < 1_000_000)

function checkTimers({ operation, listItemDescription }: TimerTemplate, thing: Thing): void {
  if (!operation) return
  const fresh = operation(undefined, thing)
  expect(listItemDescription!(fresh.toTimerDo(fresh), thing)).toEqual(expect.any(String))
}
function checkScenes(operations: Record<string, SceneOperationClass> | undefined, device: Thing): void {
  for (const [key, Operation] of Object.entries(operations ?? {}))
    expect(new Operation({ key, device }).getDesc()).toEqual(expect.any(String))
}

/** Fresh from the factory it has told nothing yet. */
it.each(devices.map(({ uiid, default: template }) => [uiid, template.name, template] as const))(
  '%i, %s: its card, its page and what it can do',
  async (uiid, _, { device, icon, detailTemplate, listItemTemplate, timerTemplate }) => {
    expect([device.size > 0, device.wave.length > 0, Boolean(icon)]).toEqual([true, true, true])
    const [thing] = aHome(rows, { uiid }).things
    const navigation = {} as any
    for (const draw of [listItemTemplate.listItemComponent, listItemTemplate.standaloneRowListItemComponent]) {
      const { unmount } = render(<>{draw(thing!, navigation)}</>)
      expect(screen.getByText('Device 0')).toBeTruthy()
      unmount()
    }

    const load = screens[detailTemplate.name as keyof typeof screens]
    expect(load, `a screen for ${detailTemplate.name}`).toBeTruthy()
    const { default: page } = await load!()
    expect(findUnobserved(() => openPage(page, thing))).toEqual([])
    expect(screen.getByRole('heading', { name: 'Device 0' })).toBeTruthy()

    if (timerTemplate) checkTimers(timerTemplate, thing!)
    await loadSceneTypes([thing!])
    checkScenes(thing!.sceneTemplate?.conditionOperations, thing!)
    checkScenes(thing!.sceneTemplate?.taskOperations, thing!)
    await allThere()
  },
)
