/** Makes a style sheet that is read like a fixed record but always gives the styles of the present colour scheme. */
export const followScheme = <T extends object>(build: () => T): Readonly<T> =>
  Object.defineProperties(
    {},
    Object.fromEntries(
      (Object.keys(build()) as (keyof T)[]).map((key) => [key, { enumerable: true, get: () => build()[key] }]),
    ),
  ) as T
