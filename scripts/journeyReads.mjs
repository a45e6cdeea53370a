const reads = /Call|Member|Await/
/** Whether the checked value is read from the page or the simulator. */
const isRead = (node) => reads.test(node?.type) || (node?.type === 'ArrayExpression' ? node.elements : []).some(isRead)

/** A lint rule for journeys: a single look may come before the phone's write has arrived, so they have to poll. */
export default {
  meta: { name: 'journeys' },
  rules: {
    'read-by-poll': {
      create: (context) => ({
        CallExpression(node) {
          if (node.callee.name === 'expect' && isRead(node.arguments[0]))
            context.report({ node, message: 'Read it by `await expect.poll(() => …)`, which waits until it is so' })
        },
      }),
    },
  },
}
