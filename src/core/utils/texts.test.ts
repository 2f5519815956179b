import { expect, it } from 'vitest'
import { emailValidation, parseUrlRivenditore, replaceAllFromArray } from './texts'

it('inserts values as they are', () => {
  const replacements = [
    { token: '[day]', txt: "$& $' $1" },
    { token: '[hour]', txt: '20:00' },
  ]
  expect(replaceAllFromArray('[day], [day] at [hour]', replacements)).toBe(
    "$& $' $1, $& $' $1 at 20:00",
  )
  expect(
    parseUrlRivenditore('https://a.example/${idContoGioco}?t=${token}&u=${token}', {
      idContoGioco: '$&55',
      token: 'a&b=c',
    }),
  ).toBe('https://a.example/$&55?t=a%26b%3Dc&u=${token}')
})

it.each([
  ['anna.rossi-2@posta.brivana.example', true],
  ['anna@[192.168.0.1]', true],
  ['anna@localhost', false],
  ['anna rossi@posta.example', false],
  ['anna@posta.i', false],
  ['anna@posta.example>', false],
])('judges the e-mail address %s', (address, isAccepted) => {
  expect(emailValidation(address)).toBe(isAccepted)
})
