import { maxTapDistance } from '../sliders/Drag'

const stoppedAfter = 80 // ms after which a finger has stopped
const runsOnFor = 220 // ms that a wheel keeps its speed

/** Computes from the finger's last moves how far the wheel runs on after it is let go. */
export class Flick {
  private held = false
  private from = 0
  private last = 0
  private time = 0
  private speed = 0

  start(y: number, now: number): void {
    this.held = true
    this.from = this.last = y
    this.time = now
    this.speed = 0
  }

  follow(y: number, now: number): void {
    if (y === this.last) return
    const speed = (y - this.last) / Math.max(now - this.time, 1)
    this.speed = this.speed ? (this.speed + speed) / 2 : speed
    this.last = y
    this.time = now
  }

  /** Ends the touch. The wheel runs on by `runsOn` points; `tapped` is the place of a finger that only tapped. */
  end(now: number): { runsOn: number; tapped?: number } {
    const wasHeld = this.held
    this.held = false
    if (!wasHeld) return { runsOn: 0 } // a key
    if (Math.abs(this.last - this.from) < maxTapDistance) return { runsOn: 0, tapped: this.from }
    return { runsOn: now - this.time > stoppedAfter ? 0 : this.speed * runsOnFor }
  }
}
