/**
 * Gives TypeScript callers the build's result type; a build that exits with an error still
 * resolves, with `ok` false.
 */
export function makeApp(): Promise<{ folder: string; ok: boolean; text: string }>
