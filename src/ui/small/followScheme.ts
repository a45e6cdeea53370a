/** A style sheet that is read like a fixed record and answers with the styles of the scheme in force. */
export const followScheme = <T extends object>(build: () => T): Readonly<T> =>
  Object.defineProperties(
    {},
    Object.fromEntries(
      (Object.keys(build()) as (keyof T)[]).map((key) => [key, { enumerable: true, get: () => build()[key] }]),
    ),
  ) as T
