import type { Family } from './template'
import type { DeviceTemplate, TemplateRow } from './template'
import { un_support_template } from './unsupported'

/** Knows every device type of the app. The families bring their rows while the app starts. */
class Registry {
  private rows = new Map<number, TemplateRow>()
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
  }

  getRows(): TemplateRow[] {
    return [...this.rows.values()]
  }

  /** A type without a row is never an error: it gets the record of unsupported devices, or that of plug-ins. */
  getDeviceTemplate(uiid: number | string, word1?: string, word2?: string, isPlugin = false): DeviceTemplate {
    const row = this.rows.get(Number(uiid)) as (TemplateRow & Record<string, DeviceTemplate>) | undefined
    if (!row) return isPlugin ? this.pluginTemplate : this.getUnSupport()
    const variants = [`${word1}_${word2}`, word1, word2]
    const variant = variants.find((name) => name && name in row)
    return variant ? row[variant]! : row.default
  }

  findDeviceTemplateByUiid(uiid: number | string): DeviceTemplate | false {
    return this.rows.get(Number(uiid))?.default ?? false
  }

  getUnSupport(): DeviceTemplate {
    return un_support_template.default
  }
}

export const DeviceTemplateRegistry = new Registry()
