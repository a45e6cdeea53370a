/*
 * Draws the moving picture of a simulated camera on a canvas, and describes it in words.
 * `runTestPicture` asks `getLook` for the current settings at each tick, draws the scene under its
 * turns and shifts, blurs it unless it is sharp, and writes time and name on top. The scene
 * depends only on the look and the time, so a recording shows the same picture again for the same
 * moment.
 */
import { wantsLessMotion } from '../../web/motion'

/** What a simulated camera shows, and with which settings. */
export interface CameraLook {
  name: string
  isPlaying: boolean
  isFlipped?: boolean
  isMirrored?: boolean
  isSharp?: boolean
  isFrozen?: boolean
  isLit?: boolean
  /** Steps to the right and upwards. */
  pan?: number
  tilt?: number
  /** Of a recording: the moment it shows, in ms. */
  time?: number
}

const [width, height] = [640, 360]
const getFramePause = () => (wantsLessMotion() ? 250 : 50)
/** How far one step of the camera moves the picture, in pixels. */
const stepSize = 28
/** A person walks through the picture: how long that takes, and how often one comes. */
const walk = { lasts: 7000, every: 11_000 }

type Brush = CanvasRenderingContext2D

function fillBox(brush: Brush, color: string, x: number, y: number, wide: number, high: number, round = 0): void {
  brush.fillStyle = color
  brush.beginPath()
  brush.roundRect(x, y, wide, high, round)
  brush.fill()
}
function drawHouse(brush: Brush, isLit: boolean): void {
  // The wall reaches one picture size beyond each edge, so panned views stay filled: 22 steps of
  // 28 pixels are 616, still within 640.
  fillBox(brush, isLit ? '#efe3cb' : '#b9c4c9', -width, -height, width * 3, height * 3)
  for (let y = -height; y < 290; y += 22) fillBox(brush, '#00000012', -width, y, width * 3, 2)
  fillBox(brush, isLit ? '#a79a86' : '#7f8a8d', -width, 290, width * 3, height * 2)
  fillBox(brush, '#f4f1ea', 256, 66, 128, 228, 4)
  fillBox(brush, '#8a4f3a', 266, 76, 108, 214, 3)
  for (const [x, y] of [
    [280, 92],
    [326, 92],
    [280, 190],
    [326, 190],
  ])
    fillBox(brush, '#00000026', x!, y!, 34, 82, 3)
  fillBox(brush, '#e5c26b', 358, 186, 8, 8, 4)
  fillBox(brush, '#4d3b32', 250, 294, 140, 14, 5)
  fillBox(brush, '#58626a', 418, 112, 14, 26, 4)
  fillBox(brush, isLit ? '#fff3c4' : '#dfe3d7', 414, 122, 22, 24, 8)
  fillBox(brush, '#9c6b4e', 150, 262, 44, 36, 6)
  brush.fillStyle = '#5d8a5b'
  for (const [x, y, size] of [
    [156, 240, 22],
    [186, 234, 24],
    [172, 214, 24],
  ]) {
    brush.beginPath()
    // 7 radians is more than a full turn, so the circle closes.
    brush.arc(x!, y!, size!, 0, 7)
    brush.fill()
  }
}
function drawPasser(brush: Brush, time: number): void {
  // At 3500 ms `way` is 0.5 and `x` is 320, the middle; after 7000 ms it exceeds 1, and nobody is
  // there until 11,000 ms.
  const way = (time % walk.every) / walk.lasts
  if (way > 1) return
  const x = -60 + way * (width + 120)
  const swing = Math.sin(time / 130) * 12
  fillBox(brush, '#2b3440', x - 9 + swing / 2, 266, 10, 48, 5)
  fillBox(brush, '#38424f', x + 1 - swing / 2, 266, 10, 48, 5)
  fillBox(brush, '#c8553d', x - 15, 190, 32, 84, 14)
  fillBox(brush, '#e8c4a2', x - 10, 160, 22, 26, 11)
}
function writeText(brush: Brush, text: string, x: number, y: number): void {
  Object.assign(brush, { direction: 'ltr', textAlign: 'left' })
  brush.font = '600 17px system-ui, sans-serif'
  brush.lineWidth = 3
  brush.strokeStyle = '#00000080'
  brush.fillStyle = 'white'
  // The outline comes first, as it would otherwise cover the edges of the white letters.
  brush.strokeText(text, x, y)
  brush.fillText(text, x, y)
}

function drawScene(brush: Brush, look: CameraLook, time: number): void {
  const { isFlipped, isMirrored, isLit, pan = 0, tilt = 0 } = look
  brush.save()
  if (isMirrored) {
    brush.translate(width, 0)
    brush.scale(-1, 1)
  }
  if (isFlipped) {
    brush.translate(width, height)
    brush.rotate(Math.PI)
  }
  // Shifts after the turns, so it follows the scene's own axes: `pan` 2 moves the house 56 pixels
  // left, or right on the screen when mirrored.
  brush.translate(-pan * stepSize, tilt * stepSize)
  drawHouse(brush, Boolean(isLit))
  drawPasser(brush, time)
  brush.restore()
}

/** Keeps drawing the test picture: black while nothing plays, still while frozen. Returns a function that stops this. */
export function runTestPicture(canvas: HTMLCanvasElement, getLook: () => CameraLook): () => void {
  Object.assign(canvas, { width, height })
  const brush = canvas.getContext('2d')
  if (!brush) return () => undefined
  const coarse = Object.assign(document.createElement('canvas'), { width: width / 5, height: height / 5 })
  const draw = () => {
    const look = getLook()
    // Leaves the last picture standing. A frozen camera that stops playing still goes dark.
    if (look.isFrozen && look.isPlaying) return
    if (!look.isPlaying) return fillBox(brush, '#101317', 0, 0, width, height)
    const time = look.time ?? Date.now()
    drawScene(brush, look, time)
    // Blurs by shrinking to 128 by 72 and enlarging again; the text, written afterwards, stays
    // crisp.
    if (!look.isSharp) {
      const small = coarse.getContext('2d')!
      small.drawImage(canvas, 0, 0, coarse.width, coarse.height)
      brush.drawImage(coarse, 0, 0, width, height)
    }
    writeText(brush, `${new Date(time).toLocaleTimeString('en-GB')}  ${look.name}`, 16, 28)
  }
  draw()
  // The pause is read once, so a changed motion preference counts from the next run.
  const timer = setInterval(draw, getFramePause())
  return () => clearInterval(timer)
}

/**
 * Zero steps give an empty text, which `describeLook` filters out; -3 for `pan` gives "3 left".
 */
const describeShift = (steps: number, more: string, less: string) =>
  steps ? `${Math.abs(steps)} ${steps > 0 ? more : less}` : ''
/** Describes the picture for screen readers and tests: "Front door, live, upside down". */
export function describeLook(look: CameraLook): string {
  const { name, isPlaying, isFlipped, isMirrored, isSharp, isFrozen, isLit, pan = 0, tilt = 0 } = look
  if (!isPlaying) return `${name}, dark`
  const state = isFrozen ? 'frozen' : look.time === undefined ? 'live' : 'recorded'
  const moved = [describeShift(pan, 'right', 'left'), describeShift(tilt, 'up', 'down')]
  const settings = [isFlipped && 'upside down', isMirrored && 'mirrored', isSharp && 'sharp', isLit && 'lit', ...moved]
  return [name, state, ...settings].filter(Boolean).join(', ')
}
