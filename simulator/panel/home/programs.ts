import type { WidgetTask } from '../../../src/native/widgets'
import { make } from '../section'

/** Programs that serve widgets. `app` is the app without its screens. */
export const programNames = ['app', 'device', 'remote', 'scene', 'status'] as const
export type ProgramName = (typeof programNames)[number]

/** A running program, in a hidden frame. */
interface Program {
  frame: HTMLIFrameElement
  /** Completes with the name of the task that it serves. */
  ready: Promise<string>
}

/** Starts each program with its first task, as a phone does, and keeps it until the panel ends it. */
export class Programs {
  private readonly running = new Map<ProgramName, Program>()

  /** `getAddress` describes the phone. `changed` is called when a program starts or ends. */
  constructor(
    private readonly getAddress: () => URLSearchParams,
    private readonly changed: () => void,
  ) {}

  isRunning(name: ProgramName): boolean {
    return this.running.has(name)
  }
  /** Hands a task to a program, which is started if it isn't running. */
  async run(name: ProgramName, data: WidgetTask): Promise<void> {
    const program = this.running.get(name) ?? this.start(name)
    const task = await program.ready
    program.frame.contentWindow?.postMessage({ task, data }, location.origin)
  }
  private start(name: ProgramName): Program {
    const frame = make('iframe', { hidden: true, src: `/program/${name}?${this.getAddress()}` })
    frame.title = `Program: ${name}`
    const program = { frame, ready: awaitTask(() => frame.contentWindow) }
    this.running.set(name, program)
    document.body.append(frame)
    this.changed()
    return program
  }
  end(name: ProgramName): void {
    this.running.get(name)?.frame.remove()
    this.running.delete(name)
    this.changed()
  }
}

/** Waits until a program is ready and has named the task that it serves. */
export const awaitTask = (getWindow: () => Window | null): Promise<string> =>
  new Promise((done) => {
    const onMessage = ({ source, data }: MessageEvent<{ registered?: string } | null>) => {
      if (source !== getWindow() || !data?.registered) return
      removeEventListener('message', onMessage)
      done(data.registered)
    }
    addEventListener('message', onMessage)
  })
