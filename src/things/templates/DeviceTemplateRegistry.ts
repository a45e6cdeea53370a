import { createAtom } from 'mobx'
import { loadBehind } from '../../core/launch/firstPage'
import type { DeviceTemplate, Family, TemplateRow } from './template'
import { un_support_template } from './unsupported'

/**
 * All device types that have been loaded. At the start these are the home's families; a question about another type loads the
 * rest, and observers that have asked are drawn again then.
 */
class Registry {
  private rows = new Map<number, TemplateRow>()
  private readonly arrivals = createAtom('device types')
  private hasAsked = false
  /** Completes when the types of all families are loaded. Set by the composition root. */
  loadAll = async (): Promise<void> => undefined
  private readonly owners = new Map<number, string>()
  /** The record of device types that plug-ins serve. */
  pluginTemplate: DeviceTemplate = un_support_template.default

  /** These families side by side; the things store waits for those of its types before it builds a thing. */
  async load(families: readonly Family[]): Promise<void> {
    const loaded = await Promise.all(families.map(({ templates }) => templates()))
    loaded.forEach(({ default: rows }, index) => this.add(families[index]!.name, rows))
  }
  /** The family of a type, once it is loaded. */
  findOwner(uiid: number): string | undefined {
    return this.owners.get(uiid)
  }

  add(family: string, rows: readonly TemplateRow[]): void {
    for (const row of rows) {
      const owner = this.owners.get(row.uiid)
      if (owner && this.rows.get(row.uiid) !== row)
        throw new Error(`uiid ${row.uiid} stands in the families ${owner} and ${family}`)
      this.rows.set(row.uiid, row)
      this.owners.set(row.uiid, family)
    }
    this.arrivals.reportChanged()
  }

  /** All that have come so far. */
  getRows(): TemplateRow[] {
    return [...this.rows.values()]
  }
  private expectOthers(): void {
    this.arrivals.reportObserved()
    if (this.hasAsked) return
    this.hasAsked = true
    void loadBehind(() => this.loadAll())
  }

  /** A type without a row is never an error: it gets the record of unsupported devices, or that of plug-ins. */
  getDeviceTemplate(uiid: number | string, word1?: string, word2?: string, isPlugin = false): DeviceTemplate {
    const row = this.rows.get(Number(uiid)) as (TemplateRow & Record<string, DeviceTemplate>) | undefined
    if (!row && isPlugin) return this.pluginTemplate
    if (!row) {
      this.expectOthers()
      return this.getUnSupport()
    }
    const variants = [`${word1}_${word2}`, word1, word2]
    const variant = variants.find((name) => name && name in row)
    return variant ? row[variant]! : row.default
  }

  findDeviceTemplateByUiid(uiid: number | string): DeviceTemplate | false {
    const row = this.rows.get(Number(uiid))
    if (!row) this.expectOthers()
    return row?.default ?? false
  }

  getUnSupport(): DeviceTemplate {
    return un_support_template.default
  }
}

export const DeviceTemplateRegistry = new Registry()
