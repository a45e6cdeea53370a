import type { PanelState } from './commands'
import type { Phones } from './phone'

/** Sends a command to the simulated world; see `commands.ts`. */
export type Run = (command: string, fields?: object) => Promise<void>

/**
 * A part of the panel. `draw` is called again with each change of the world; nodes that are there already stay and take on
 * the looks and handlers of the new ones, so a handler finds its node in the event.
 */
export interface Section {
  title: string
  /** The place on the panel: sections with small numbers come first. */
  order: number
  draw(state: PanelState, run: Run, phones: Phones): (Node | string)[]
}

type Child = Node | string | false | undefined
/** Creates an element. */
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
/** Creates a group of buttons. */
export const actions = (...children: Child[]): HTMLElement => make('div', { className: 'actions' }, ...children)
/** Creates a switch. */
export const toggle = (label: string, isOn: boolean, turn: () => unknown, disabled = false): HTMLInputElement =>
  make('input', { type: 'checkbox', className: 'switch', label, checked: isOn, disabled, onchange: turn })
/** Creates a list from which one option is chosen, by its id. */
export const select = (
  label: string,
  options: readonly { id: string; name: string }[],
  chosen: string | undefined,
  choose: (id: string) => unknown,
): HTMLSelectElement =>
  make(
    'select',
    { label, onchange: ({ currentTarget }) => choose((currentTarget as HTMLSelectElement).value) },
    ...options.map(({ id, name }) => make('option', { value: id, selected: id === chosen }, name)),
  )
/** Creates a row with a few options side by side, of which one is chosen. */
export const choice = <T extends string>(
  label: string,
  options: Record<T, string>,
  chosen: string | undefined,
  choose: (value: T) => unknown,
): HTMLElement => {
  const buttons = (Object.entries(options) as [T, string][]).map(([value, name]) =>
    button(name, () => choose(value), value === chosen),
  )
  const group = make('div', { className: 'choice', role: 'group', label }, ...buttons)
  return make('div', { className: 'row' }, make('span', { className: 'name' }, label), group)
}
/** Creates a row with a name and controls. */
export const row = (name: string, ...children: Child[]): HTMLElement =>
  make('div', { className: 'row' }, make('span', { className: 'name', title: name }, name), ...children)
