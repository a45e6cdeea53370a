const reads = /Call|Member|Await/
/** Whether the checked value is read from the page or the simulator. */
const isRead = (node) => reads.test(node?.type) || (node?.type === 'ArrayExpression' ? node.elements : []).some(isRead)

/**
 * A lint rule for journeys, the tests in a browser: what `expect` reads from the page or the simulator must be polled. A single
 * look may come too early.
 */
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
