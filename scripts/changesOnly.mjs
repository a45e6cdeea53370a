/** The requests that send whole tags or settings. */
const writes = ['saveTags', 'saveBatchTags', 'mergeTags', 'renameChannelName', 'updateThingSetting']

/**
 * A lint rule against sending whole tags and settings: several phones change them, and each would undo the others'
 * changes.
 */
export default {
  meta: { name: 'changes' },
  rules: {
    'in-turn': {
      create: (context) => ({
        MemberExpression(node) {
          if (node.object.name === 'ThingHttp' && writes.includes(node.property.name))
            context.report({
              node,
              message:
                'Write lists and records by `tagOf` or `settingOf`, single choices by `putTags` (things/changes)',
            })
        },
      }),
    },
  },
}
