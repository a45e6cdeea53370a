import type { Module } from '../../src/core/module'
import type { Thing } from '../../src/things/model/Thing'
import type { ShotPhone, Shots } from '../../src/ui/gallery/shots'

/** A page to photograph; `take` opens it. */
export interface Shot {
  module: string
  name: string
  take(): unknown
}
/** The parts of the running app with which its pages are listed and opened. */
interface App {
  modules: readonly Module[]
  things: readonly Thing[]
  phone: ShotPhone
  /** Opens a page by its name alone. */
  openPlain(route: string): unknown
  openDevice(thing: Thing): unknown
}

/** Every page that can be reached now: those that need no params, those that the `shots.ts` describe, and each device's. */
export function listPages(app: App, shotFiles: Record<string, Shots>, plainRoutes: readonly string[]): Shot[] {
  const { modules, things, phone } = app
  const described = Object.entries(shotFiles).flatMap(([path, shots]) => {
    const [, area, folder] = /src\/(\w+)\/([\w-]+)/.exec(path)!
    const module = ['families', 'features'].includes(area!) ? folder! : area!
    return Object.entries(shots).map(([name, take]) => ({ module, name, take: () => take(phone) }))
  })
  const isDescribed = (route: string) => described.some(({ name }) => name === route)
  const plain = modules.flatMap(({ name: module, screens = {} }) =>
    Object.keys(screens)
      .filter((route) => plainRoutes.includes(route) && !isDescribed(route))
      .map((route) => ({ module, name: route, take: () => app.openPlain(route) })),
  )
  const owners = new Map(modules.flatMap(({ name, screens = {} }) => Object.keys(screens).map((key) => [key, name])))
  const devices = things.map((thing) => ({
    module: owners.get(thing.template.detailTemplate.name) ?? 'things',
    name: thing.name,
    take: () => app.openDevice(thing),
  }))
  return [...plain, ...described, ...devices]
}
