import { unparse } from 'papaparse'
import { LogUtil } from '../../core/log/LogUtil'
import { files } from '../../native/files'

/** Without this mark at the beginning, spreadsheet apps don't read the file as UTF-8. */
const utf8Mark = '\uFEFF'
/** Makes a text safe as the name of a file: a device's name in it must not lead to another folder. */
const toFileName = (name: string): string => name.replaceAll(/[/\\]/g, '-')

/** Writes rows into a CSV file, with a column for each field. Returns the file's path, or an empty text after a failure. */
export async function json2Excel(rows: readonly object[], name: string, sheet = 'sheet'): Promise<string> {
  const path = `${files.documentPath}/${toFileName(name)}.csv`
  LogUtil.info('json2Excel ', sheet, ' ', rows.length, ' rows')
  try {
    await files.writeText(path, utf8Mark + unparse([...rows]))
    return path
  } catch (error) {
    LogUtil.error('json2Excel ', (error as Error).message)
    return ''
  }
}
