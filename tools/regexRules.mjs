// An oxlint plugin for what the types don't notice: Safari before 16.4 can't read a file with a lookbehind in it.
const checkLookbehind = (context) => ({
  Literal(node) {
    if (/\(\?<[=!]/.test(node.regex?.pattern))
      context.report({ node, message: "Old browsers can't look behind in a regular expression." })
  },
})

export default { meta: { name: 'regex' }, rules: { 'no-lookbehind': { create: checkLookbehind } } }
