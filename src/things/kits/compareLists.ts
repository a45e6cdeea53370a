/** For tests of lists that must name the same types: which one lacks, and which it has too many. */
export const compareLists = (list: Iterable<unknown>, types: readonly unknown[]) => {
  const listed = [...list]
  return {
    lacks: types.filter((uiid) => !listed.includes(uiid)),
    hasTooMany: listed.filter((uiid) => !types.includes(uiid)),
  }
}
export const alike = { lacks: [], hasTooMany: [] }
