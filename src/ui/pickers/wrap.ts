/** The row at a position of a round wheel, also beyond its ends. */
export const wrap = (row: number, count: number): number => ((row % count) + count) % count
