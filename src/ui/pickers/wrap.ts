export const wrap = (row: number, count: number): number => ((row % count) + count) % count
