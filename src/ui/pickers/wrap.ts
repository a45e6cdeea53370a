/**
 * Turns the position of a picker's wheel into the index of a row. A round wheel can be turned beyond its first and
 * last row.
 */
export const wrap = (row: number, count: number): number => ((row % count) + count) % count
