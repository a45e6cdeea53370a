/** How an operation of the Matter bridge fails; the numbers stand beside the native module. */
export class Exception extends Error {
  constructor(
    readonly errorCode: number,
    readonly errorMessage: string,
  ) {
    super(errorMessage)
  }
}
