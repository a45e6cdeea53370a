/** Properties of a node that aren't attributes. */
const states = ['checked', 'disabled', 'selected', 'onclick', 'onchange', 'oninput'] as const
type Control = Element & { value?: string } & { [state in (typeof states)[number]]?: unknown }

/** Gives an element on the page the attributes, handlers and children of a new one. */
function patchElement(old: Control, next: Control): void {
  for (const name of old.getAttributeNames()) if (!next.hasAttribute(name)) old.removeAttribute(name)
  for (const { name, value } of next.attributes) if (old.getAttribute(name) !== value) old.setAttribute(name, value)
  for (const state of states) if (old[state] !== next[state]) Object.assign(old, { [state]: next[state] })
  if (next.value && old.value !== next.value && old !== document.activeElement) old.value = next.value
  patch(old, next.childNodes)
}

/**
 * Makes a part of the page look like these new nodes, and keeps the old nodes where it can: focus, open lists and
 * half-typed words stay.
 */
export function patch(parent: Node, drawn: Iterable<Node | string>): void {
  const wanted = [...drawn].map((node) => (typeof node === 'string' ? document.createTextNode(node) : node))
  wanted.forEach((next, place) => {
    const old = parent.childNodes[place]
    if (!old) parent.appendChild(next)
    else if (old === next) return
    else if (next.parentNode === parent) parent.insertBefore(next, old)
    else if (old.nodeName !== next.nodeName) parent.replaceChild(next, old)
    else if (next instanceof Element) patchElement(old as Element, next)
    else if (old.nodeValue !== next.nodeValue) old.nodeValue = next.nodeValue
  })
  while (parent.childNodes.length > wanted.length) parent.lastChild!.remove()
}
