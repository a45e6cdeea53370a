// What is asked of the library for phone numbers, by `import()`: its own index would bring all that it hands on.
export { getCountryCallingCode, isSupportedCountry, parsePhoneNumberFromString } from 'libphonenumber-js/min'
