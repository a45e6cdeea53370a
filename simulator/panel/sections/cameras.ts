/*
 * Draws the controls for the cameras, their storage cards and the way clips load. It keeps no
 * state of its own: `draw` reads everything from the panel state and handlers only send commands
 * through `run`, so a button takes its new look when the section is drawn again. Rows for the
 * phone and the cloud come first, then a block for each entry of `cameras`, then one from
 * `drawLine` for each entry of `lines`. The on/off controls send the opposite of the value they
 * were drawn with.
 */
import type { LineState } from '../../native/cameras/lines'
import { actions, button, choice, row, type Run, type Section, toggle } from '../section'

/** States of a camera's storage card. */
const cards = { 0: 'fine', 1: 'none', 2: 'state 2', 3: 'state 3', 4: 'formatting' }
/** How the clips of the cloud load. */
const clips = { '': 'whole', cut: 'cut off', stands: 'stop half-way' }
/** How a camera answers requests about its settings. */
const answers = { '': 'as usual', refuse: 'code 3', reject: 'fail', silence: 'never come', lose: 'get lost' }
/** Requests that a camera can leave without an answer. */
const silences = { '': 'nothing', snapshot: 'photo', flip: 'flip' }

/**
 * The device type whose line gets neither the light nor the mute button.
 */
const tablet = 223

/** Draws a camera or tablet that connects over WebRTC. */
function drawLine({ id, name, uiid, faults, torch, siren, isWatched, call, hears, isHeard }: LineState, run: Run) {
  // Conditions that don't hold leave falsy entries, which the filter drops. A watched camera with
  // its siren on is labelled “watched, siren”; with no signs left, the row shows the bare name.
  const signs = [
    isWatched && 'watched',
    call === 'rings' && 'rings',
    call === 'answered' && 'in a call',
    isHeard && 'is heard',
    hears && 'hears the phone',
    siren && 'siren',
  ].filter(Boolean)
  // Returns a handler rather than sending at once: `say('CallAnswered')` runs while the line is
  // drawn, and the text may only go out on a click.
  const say = (text: string) => () => run('sayOnLine', { id, text })
  // `make` leaves out children that are `false`, so “Answer” and “Refuse” exist only while a call
  // rings, and “Hang up” only once it is answered. The light is reported as a number: a `torch` of
  // 1 makes the click send 0, and 0 makes it send 1.
  return [
    row(signs.length ? `${name}: ${signs.join(', ')}` : name),
    actions(
      button('Disconnect', () => run('takeLine', { id })),
      button('Cut the line for 2 s', () => run('cutLines', { seconds: 2 })),
      button('Busy', () => run('lineFaults', { id, isBusy: !faults.isBusy }), Boolean(faults.isBusy)),
      button(
        'No photos',
        () => run('lineFaults', { id, hidesPhotos: !faults.hidesPhotos }),
        Boolean(faults.hidesPhotos),
      ),
      uiid !== tablet && button('Light', () => run('report', { id, params: { torch: torch ? 0 : 1 } }), torch === 1),
      uiid !== tablet &&
        button('May be muted', () => run('lineFaults', { id, mayMute: !faults.mayMute }), Boolean(faults.mayMute)),
      call === 'rings' && button('Answer', say('CallAnswered')),
      call === 'rings' && button('Refuse', say('CallRefused')),
      call === 'answered' && button('Hang up', say('CallEnded')),
    ),
  ]
}

/** What happens in front of the cameras, and their faults. */
const section: Section = {
  title: 'Cameras',
  order: 8,
  // Object keys are text, so the card's state is compared as a string and turned back into a
  // number for the command: “formatting” is chosen as '4' and sent as 4. A camera without a rule
  // gets no “Films” row, and at most its first three recordings are listed.
  draw({ cameras, lines, isPhoneFull, videoFaults, sound }, run) {
    return [
      row(`Microphone ${sound.microphone}, loudspeaker ${sound.isLoud ? 'on' : 'off'}`),
      row(
        'Phone full',
        toggle('Phone full', isPhoneFull, () => run('fillPhone', { isFull: !isPhoneFull })),
      ),
      choice('Clips of the cloud', clips, videoFaults.clip ?? '', (clip) =>
        run('videoFaults', { clip: clip || undefined }),
      ),
      row(
        'One picture missing',
        toggle('One picture missing', Boolean(videoFaults.losesPicture), () =>
          run('videoFaults', { losesPicture: !videoFaults.losesPicture }),
        ),
      ),
      ...cameras.flatMap(({ id, name, faults, cardState, settings, rule, recordings }) => [
        row(name),
        actions(
          button('Somebody passes by', () => run('passBy', { id })),
          button(
            'Picture frozen',
            () => run('cameraFaults', { id, isFrozen: !faults.isFrozen }),
            Boolean(faults.isFrozen),
          ),
          button(
            'Too many viewers',
            () => run('cameraFaults', { id, isCrowded: !faults.isCrowded }),
            Boolean(faults.isCrowded),
          ),
          button('Cut for 2 s', () => run('cutCamera', { id, seconds: 2 })),
          button('Cut for 20 s', () => run('cutCamera', { id, seconds: 20 })),
        ),
        choice('Never answers', silences, faults.silent ?? '', (silent) =>
          run('cameraFaults', { id, silent: silent || undefined }),
        ),
        choice('Its answers', answers, faults.answers ?? '', (how) =>
          run('cameraFaults', { id, answers: how || undefined, only: undefined }),
        ),
        row(
          'Never ready after a format',
          toggle(`${name}, never ready`, Boolean(faults.formatsForEver), () =>
            run('cameraFaults', { id, formatsForEver: !faults.formatsForEver }),
          ),
        ),
        ...Object.entries(settings).map(([key, value]) => row(`${key}: ${value}`)),
        choice('Card', cards, String(cardState), (state) => run('cameraCard', { id, state: Number(state) })),
        ...(rule ? [row(`Films: ${rule}`)] : []),
        ...recordings.slice(0, 3).map(({ event, time }) => row(`${new Date(time).toLocaleTimeString()} ${event}`)),
      ]),
      ...lines.flatMap((line) => drawLine(line, run)),
    ]
  },
}

export default section
