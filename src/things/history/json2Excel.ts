import { unparse } from 'papaparse'
import { LogUtil } from '../../core/log/LogUtil'
import { files } from '../../native/files'

/** Spreadsheets take a file without this mark for one in the phone's old alphabet. */
const utf8Mark = '\uFEFF'
/** A device's name may be part of the file's, and must not lead to another folder. */
const toFileName = (name: string): string => name.replaceAll(/[/\\]/g, '-')

/** Writes rows as a table that spreadsheets open; the members of a row are its columns. The file's path, or nothing. */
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
