/*
 * Offers commands that make the cloud's answers incomplete, and remembers the two lasting choices
 * in module variables so that a new draw shows them.
 */
import { button, choice, row, type Section, toggle } from '../section'

const parts = { none: 'None', params: 'State', tags: 'Tags', deviceFeature: 'Modes', scenes: 'Scenes' }
let isHeld = false
let lacking = 'none'

const section: Section = {
  title: 'Half an answer',
  order: 4,
  draw: (_, run) => [
    row(
      'Only a home’s first page comes',
      toggle('Only a home’s first page comes', isHeld, () => {
        isHeld = !isHeld
        return run('halfAnswers', { isHeld })
      }),
    ),
    choice('Left out of devices', parts, lacking, (part) => {
      lacking = part
      // “None” is a key of the panel only, so it is translated before it is sent.
      return run('halfAnswers', { lacking: part === 'none' ? '' : part, of: 'THING', times: 0 })
    }),
    row(
      'The next answer with scenes',
      button('Without them', () => run('halfAnswers', { lacking: 'scenes', of: '', times: 1 })),
    ),
  ],
}

export default section
