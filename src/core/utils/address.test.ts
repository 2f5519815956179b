import { afterEach, expect, it } from 'vitest'
import { getParamsData, getUrlVars, getUrlVarsFromString, gtCookie } from './address'

const startAddress = location.href
afterEach(() => history.replaceState(null, '', startAddress))

it('reads the parameters of an address', () => {
  expect(
    getUrlVarsFromString('https://a.example?idRivenditore=1&&token=a%3Cb%3Ec(d)&flag&x=1&x=2'),
  ).toEqual({ idRivenditore: '1', token: 'ac', x: '2' })
})

it('picks the asked parameters of the page', () => {
  history.replaceState(null, '', '?idContoGioco=55&x=1&idRivenditore=7#/home?y=2')
  expect(getUrlVars()).toEqual({ idContoGioco: '55', x: '1', idRivenditore: '7' })
  expect(getParamsData(['idRivenditore', 'idContoGioco', 'token'])).toEqual({
    obj: { idContoGioco: '55', idRivenditore: '7' },
    qs: 'idContoGioco=55&idRivenditore=7',
  })
  expect(getParamsData(['token'])).toBe(false)
})

it('tells a cookie from one whose name ends alike', () => {
  document.cookie = 'mycode=1'
  document.cookie = 'code=a%20b=c'
  expect(gtCookie('code')).toBe('a%20b=c')
  expect(gtCookie('cod')).toBe('')
})
