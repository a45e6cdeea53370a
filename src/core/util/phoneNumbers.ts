// The functions that the app needs of the library for phone numbers. Load this file by `import()`: the library's own index
// would load all of it.
export { getCountryCallingCode, isSupportedCountry, parsePhoneNumberFromString } from 'libphonenumber-js/min'
