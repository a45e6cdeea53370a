const functions = /Function|Method/
/** Whether a statement may end the function. */
const returns = (node) =>
  node?.type === 'ReturnStatement' ||
  (node?.type === 'IfStatement' && (returns(node.consequent) || returns(node.alternate))) ||
  (node?.type === 'BlockStatement' && node.body.some(returns))

/** Whether a branch or an earlier return may skip this place. */
function isConditional(node) {
  const { parent } = node
  if (!parent || functions.test(parent.type)) return false
  const isBranch =
    (parent.type === 'LogicalExpression' && node === parent.right) ||
    (parent.type === 'ConditionalExpression' && node !== parent.test) ||
    (parent.type === 'IfStatement' && node !== parent.test) ||
    (parent.type === 'BlockStatement' && parent.body.slice(0, parent.body.indexOf(node)).some(returns))
  return isBranch || isConditional(parent)
}

/** A lint rule for the `use()` of styles. The usual rule only finds hooks with names like `useFocused`. */
export default {
  meta: { name: 'styles' },
  rules: {
    'always-used': {
      create: (context) => ({
        CallExpression(node) {
          const { callee } = node
          const isHook = callee.type === 'MemberExpression' && /[sS]tyles$/.test(callee.object.name ?? '')
          if (isHook && callee.property.name === 'use' && isConditional(node))
            context.report({ node, message: 'React needs this call in every drawing: make it before any branch' })
        },
      }),
    },
  },
}
