import '../src/native/installStandIns'
import '../src/expectedWarnings'
import { configure } from 'mobx'
import { tableLanguages } from '../src/core/config/languages'
import type { TextTable } from '../src/core/module'
import { I18n } from '../src/core/texts/I18n'
import { loadCipher } from '../src/core/util/crypto'

const tables = import.meta.glob<TextTable>('../src/**/texts.ts', { eager: true, import: 'default' })
// A text's place in its row decides its language. If two tables share a key, the later one wins.
for (const [column, language] of tableLanguages.entries())
  I18n.translations[language] = Object.fromEntries(
    Object.values(tables).flatMap((table) => Object.entries(table).map(([key, texts]) => [key, texts[column]!])),
  )

await loadCipher() // the app has it soon after its first page
configure({ enforceActions: 'never' }) // as the app does
