import type { PanelState } from './commands'

/** Sends a command to the simulated world; see `commands.ts`. */
export type Run = (command: string, fields?: object) => Promise<void>

/** A part of the panel. `draw` is called again with each change of the world. */
export interface Section {
  title: string
  /** Smaller stands higher. */
  order: number
  draw(state: PanelState, run: Run, phone: HTMLIFrameElement): (Node | string)[]
}

type Child = Node | string | false | undefined
export function make<K extends keyof HTMLElementTagNameMap>(
  tag: K,
  props: Partial<Omit<HTMLElementTagNameMap[K], 'style'>> & { pressed?: boolean; label?: string } = {},
  ...children: Child[]
): HTMLElementTagNameMap[K] {
  const { pressed, label, ...rest } = props
  const node = Object.assign(document.createElement(tag), rest)
  if (pressed !== undefined) node.setAttribute('aria-pressed', String(pressed))
  if (label) node.setAttribute('aria-label', label)
  node.append(...children.filter((child): child is Node | string => Boolean(child)))
  return node
}
export const button = (text: string, onclick: () => unknown, pressed?: boolean): HTMLButtonElement =>
  make('button', { onclick, pressed }, text)
export const actions = (...children: Child[]): HTMLElement => make('div', { className: 'actions' }, ...children)
export const row = (name: string, ...children: Child[]): HTMLElement =>
  make('div', { className: 'row' }, make('span', { className: 'name', title: name }, name), ...children)
