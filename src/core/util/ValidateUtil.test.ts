import { expect, test } from 'vitest'
import { ValidateUtil } from './ValidateUtil'

const validations: Record<string, { yes: string[]; no: string[] }> = {
  _validatePassword: { yes: ['12345678'], no: ['1234567'] },
  _validatePhoneNumber: { yes: ['0123'], no: ['', '+49', '1 2', '1\n'] },
  _validateEmail: {
    yes: ['a.b+c@d-e.org', '"a b"@x.io', 'é@[1.2.3.4]'],
    no: ['a@b', 'a..b@c.de', '.a@b.de', 'a b@c.de', 'a@b.c', 'a@b.de ', 'a,b@c.de', '@b.de'],
  },
  _isContainChinese: { yes: ['a中'], no: ['é', 'あ'] },
  _valiNumber: { yes: ['-007', '0'], no: ['+1', '-', '1.5'] },
  _valiIPAdress: { yes: ['1.2.3.4.5', 'http://10.0.0.255/', '0.0.0.0'], no: ['1.2.3', '1.2.x.4'] },
  _CheckSBC: { yes: ['中', 'Ā'], no: ['ÿ', 'a'] },
  _validateNumber: { yes: ['0', '0.05', '10.5'], no: ['1.50', '01', '1.', '-1', '.5'] },
  _validateNumberNegative: { yes: ['-0.5', '+1', '3'], no: ['--1', '-1.0'] },
}

test.each(Object.entries(validations))('%s', (name, { yes, no }) => {
  const isValid = ValidateUtil[name as '_validateEmail']
  expect(yes.filter((text) => !isValid(text))).toEqual([])
  expect(no.filter(isValid)).toEqual([])
})
