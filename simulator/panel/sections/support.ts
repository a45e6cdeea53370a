/*
 * Plays the support team: it shows a request, answers it, solves or closes it, and sets how the
 * desk fails. The desk's state isn't part of the panel's state, so each drawing starts a fetch and
 * meanwhile shows what was loaded before. If the reply differs, the panel is drawn again, which
 * fetches once more, until a reply equals the last one. The typed answer, the picked file and the
 * chosen request are kept outside the drawing.
 */
import type { DeskFault, getSupportDesk } from '../../cloud/support'
import { actions, button, make, row, type Run, type Section, select } from '../section'

type State = Pick<ReturnType<typeof getSupportDesk>, 'requests' | 'logs' | 'fault'>

/**
 * The empty key stands for a desk without a fault, as a list entry needs a text. It is turned into
 * undefined before it is sent.
 */
const faults: Record<DeskFault | '', string> = {
  '': 'Works',
  silent: 'Is silent',
  request: 'Refuses messages',
  upload: 'Breaks off uploads',
}
const states = { new: 'New', open: 'Open', pending: 'Answered', solved: 'Solved', closed: 'Closed' }
/** How many logs the panel shows. */
const maxLogs = 5

/**
 * Undefined until the first reply arrives, and the section stays empty until then.
 */
let state: State | undefined
/** The state for which the panel was last drawn, as JSON. */
let drawnState = ''
let chosenRequestId = ''
let answerText = 'Please take the device off the mains for ten seconds.'
let file: { name: string; type: string; content: string } | undefined

/** Loads the desk's state, and draws the panel again if it has changed. */
async function update(run: Run): Promise<void> {
  const reply = await fetch('/sim/native/SupportPanel/getState', { method: 'POST', body: '{}' })
  const text = await reply.text()
  // This ends the circle of drawing and fetching: an unchanged reply causes no new drawing.
  if (text === drawnState) return
  // Must be set before the redraw below, because that drawing calls this function again and would
  // otherwise see the same reply as new.
  drawnState = text
  state = JSON.parse(text).result
  await run('state')
}

/** Reads the file that is sent with the next answer. */
function readFile(picked: File | undefined): void {
  // The earlier file is dropped at once, so it can't go out with an answer while the new one is
  // still loading, or after the field was emptied.
  file = undefined
  if (!picked) return
  const reader = new FileReader()
  // Reading ends later, and only then is there a file to send. The replacement cuts the head off
  // the data URL: "data:image/png;base64,AAAA" becomes "AAAA".
  reader.onload = () =>
    void (file = { name: picked.name, type: picked.type, content: String(reader.result).replace(/^.*,/, '') })
  reader.readAsDataURL(picked)
}
const getInput = ({ currentTarget }: Event) => currentTarget as HTMLInputElement

/** Answers users' requests in place of the support team. */
const section: Section = {
  title: 'Support desk',
  order: 4,
  draw(_, run) {
    // Not awaited, since a drawing must return its elements at once.
    void update(run)
    if (!state) return []
    const { requests, logs, fault = '' } = state
    // Falls back to the first request if none was chosen or the chosen one is gone. It is
    // undefined if there are no requests.
    const request = requests.find(({ id }) => String(id) === chosenRequestId) ?? requests[0]
    const answer = (fields: object) => run('deskAnswer', { id: request?.id, ...fields })
    const options = Object.entries(faults).map(([id, name]) => ({ id, name }))
    return [
      row(
        'The desk',
        select('The desk', options, fault, (next) => run('deskFault', { fault: next || undefined })),
      ),
      ...(request
        ? [
            select(
              'Request',
              requests.map(({ id, subject, status }) => ({ id: String(id), name: `${subject} (${states[status]})` })),
              String(request.id),
              (id) => {
                // The id is kept as text, like the ids in the list, so the search above compares
                // texts.
                chosenRequestId = id
                return run('state')
              },
            ),
            row(request.comments.at(-1)?.body.split('\n')[0] ?? ''),
            row(
              'Answer',
              make('input', {
                label: 'Answer',
                value: answerText,
                // Kept on each change, so that a new drawing fills the field with the same text.
                onchange: (event) => void (answerText = getInput(event).value),
              }),
            ),
            row(
              'With a file',
              make('input', {
                type: 'file',
                accept: 'image/*,video/*',
                label: 'Picture or video',
                onchange: (event) => readFile(getInput(event).files?.[0]),
              }),
            ),
            actions(
              button('Answer', () => {
                // The file is taken out before the variable is cleared, so it goes with this
                // answer and not with the next one too.
                const sent = file
                file = undefined // the panel draws a new, empty field
                return answer({ body: answerText, file: sent })
              }),
              button('Solve', () => answer({ status: 'solved' })),
              button('Close', () => answer({ status: 'closed' })),
            ),
          ]
        : [row('Nobody has written yet')]),
      ...logs
        .slice(0, maxLogs)
        .map(({ title, file: token, size }) =>
          row(
            title,
            make(
              'a',
              { href: `/region/us/desk/file?token=${token}&name=log.zip`, target: '_blank' },
              `log.zip, ${Math.ceil(size / 1024)} kB`,
            ),
          ),
        ),
    ]
  },
}

export default section
