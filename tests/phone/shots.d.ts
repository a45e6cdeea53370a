/** All `shots.ts` of the app, by their paths. */
declare module 'shots' {
  const files: Record<string, import('../../src/ui/gallery/shots').Shots>
  export default files
}
