/** Error of `MatterSdkBridge`. The codes are in `native/matter`. */
export class Exception extends Error {
  constructor(
    readonly errorCode: number,
    readonly errorMessage: string,
  ) {
    super(errorMessage)
  }
}
