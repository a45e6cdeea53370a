/** Where the blades are, in turns, and how many turns they make in a second. */
export interface Turning {
  angle: number
  speed: number
}

/** Seconds in which the blades get most of the way to a new speed, while they speed up and while they slow down. */
const drive = 0.6
const drag = 1.7
/** Slows the blades a little more, so that they come to a stop. */
const friction = 0.05

/** Returns the blades' angle and speed some seconds later, while the fan brings them to the wanted speed. */
export function advance({ angle, speed }: Turning, wanted: number, seconds: number): Turning {
  const isDriven = wanted > speed
  const share = 1 - Math.exp(-seconds / (isDriven ? drive : drag))
  const next = speed + (wanted - speed) * share - (isDriven ? 0 : friction * seconds)
  const reached = isDriven ? next : Math.max(wanted, next)
  return { angle: (angle + ((speed + reached) / 2) * seconds) % 1, speed: reached }
}

/** Seconds in one step, at most: a phone that was busy doesn't make the blades jump. */
const maxStep = 0.05
/** The share of its speed at which a fan runs now, when its wind comes and goes like a breeze. */
const gust = (seconds: number): number => 0.7 + 0.2 * Math.sin(seconds * 0.9) + 0.1 * Math.sin(seconds * 2.3)

/** The animation of a fan's blades: calls `show` with their new angle in each frame, for as long as they move. */
export class Spin {
  private state: Turning
  private wanted = 0
  private isGusty = false
  private frame: number | undefined
  private last = 0

  /** `speed` is the blades' speed when the page opens; they have it at once. */
  constructor(
    speed: number,
    private readonly show: (state: Turning, seconds: number) => void,
  ) {
    this.state = { angle: 0, speed }
  }

  /** Speeds the blades up or slows them down to a speed; with 0 they come to a stop. */
  setSpeed(wanted: number, isGusty = false): void {
    this.wanted = wanted
    this.isGusty = isGusty && wanted > 0
    if (this.frame !== undefined) return
    this.last = performance.now()
    this.frame = requestAnimationFrame(this.draw)
  }
  /** Stops the animation at once. */
  stop(): void {
    if (this.frame !== undefined) cancelAnimationFrame(this.frame)
    this.frame = undefined
  }

  /** Shows the next frame, and requests another one as long as the blades move. */
  private readonly draw = (now: number): void => {
    const seconds = Math.min(maxStep, Math.max(0, (now - this.last) / 1000))
    this.last = now
    this.state = advance(this.state, this.wanted * (this.isGusty ? gust(now / 1000) : 1), seconds)
    this.show(this.state, seconds)
    this.frame = this.wanted || this.state.speed ? requestAnimationFrame(this.draw) : undefined
  }
}
