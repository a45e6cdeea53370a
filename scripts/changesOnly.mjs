const writes = ['saveTags', 'saveBatchTags', 'mergeTags', 'renameChannelName', 'updateThingSetting']

/** Several phones write the same tags and settings, each of them whole: sending what this phone knows undoes the others' changes. */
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
