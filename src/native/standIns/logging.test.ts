import { unzipSync } from 'fflate'
import { expect, test } from 'vitest'
import { files } from '../files'
import { AndroidReactModule } from '../general'
import { VossaAuth } from '../logging'

test('signs with HMAC-SHA256 under the segment secret', async () => {
  const signature = await VossaAuth.getKey('The quick brown fox jumps over the lazy dog', false, 'key')
  expect(signature).toBe('97yD9DBThCSxMpjmqm+xQ+9NWaFJRhdZl0edvC0aPNg=')
})

// Looks the entry up as `a.log`, so the folder must be dropped from its name. "é" takes two bytes
// in UTF-8.
test('packs files into one archive', async () => {
  const folder = `${files.documentPath}/zip`
  await files.makeFolder(folder)
  await files.writeText(`${folder}/a.log`, 'é')
  await AndroidReactModule.compressFiles([`${folder}/a.log`], `${folder}/all.zip`)
  const archive = unzipSync(await files.readBytes(`${folder}/all.zip`))
  expect(new TextDecoder().decode(archive['a.log'])).toBe('é')
  await files.remove(folder)
})
