import { createAtom } from 'mobx'
import { loadBehind } from '../../core/launch/firstPage'
import type { DeviceTemplate, Family, TemplateRow } from './template'
import { un_support_template } from './unsupported'

/**
 * All device types that have been loaded. At the start these are the home's families; a question about another type loads the
 * rest, and observers that have asked are rendered again then.
 */
class Registry {
  private rows = new Map<number, TemplateRow>()
  /** Renders observers again when more types are loaded. */
  private readonly arrivals = createAtom('device types')
  private hasAsked = false
  /** Completes when the types of all families are loaded. Set by `src/start`. */
  loadAll = async (): Promise<void> => undefined
  /** The name of each type's family. */
  private readonly owners = new Map<number, string>()
  /** The record of device types that plug-ins serve. */
  pluginTemplate: DeviceTemplate = un_support_template.default

  /** Loads the types of these families. */
  async load(families: readonly Family[]): Promise<void> {
    const loaded = await Promise.all(families.map(({ templates }) => templates()))
    loaded.forEach(({ default: rows }, index) => this.add(families[index]!.name, rows))
  }
  /** The name of the family that has this type; undefined until it is loaded. */
  findOwner(uiid: number): string | undefined {
    return this.owners.get(uiid)
  }

  /** Adds the types of a family. Throws if another family has one of them. */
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

  /** All types that are loaded. */
  getRows(): TemplateRow[] {
    return [...this.rows.values()]
  }
  /** Loads the types of all families, if that hasn't begun yet. The observer that asked is rendered again then. */
  private loadOthers(): void {
    this.arrivals.reportObserved()
    if (this.hasAsked) return
    this.hasAsked = true
    void loadBehind(() => this.loadAll())
  }

  /**
   * The record of a type; `word1` and `word2` name a variant of it, if there is one. Unknown types get the record of
   * unsupported devices, or of plug-ins.
   */
  getDeviceTemplate(uiid: number | string, word1?: string, word2?: string, isPlugin = false): DeviceTemplate {
    const row = this.rows.get(Number(uiid)) as (TemplateRow & Record<string, DeviceTemplate>) | undefined
    if (!row && isPlugin) return this.pluginTemplate
    if (!row) {
      this.loadOthers()
      return this.getUnSupport()
    }
    const variants = [`${word1}_${word2}`, word1, word2]
    const variant = variants.find((name) => name && name in row)
    return variant ? row[variant]! : row.default
  }

  /** The record of a type; false if it is unknown or not loaded yet. */
  findDeviceTemplateByUiid(uiid: number | string): DeviceTemplate | false {
    const row = this.rows.get(Number(uiid))
    if (!row) this.loadOthers()
    return row?.default ?? false
  }

  getUnSupport(): DeviceTemplate {
    return un_support_template.default
  }
}

export const DeviceTemplateRegistry = new Registry()
