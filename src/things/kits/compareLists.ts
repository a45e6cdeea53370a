/** For tests: finds the device types that a list lacks, and those that it shouldn't have. */
export const compareLists = (list: Iterable<unknown>, types: readonly unknown[]) => {
  const listed = [...list]
  return {
    lacks: types.filter((uiid) => !listed.includes(uiid)),
    hasTooMany: listed.filter((uiid) => !types.includes(uiid)),
  }
}
/** The result of `compareLists` if nothing is wrong. */
export const alike = { lacks: [], hasTooMany: [] }
