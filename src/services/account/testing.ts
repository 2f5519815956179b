/*
 * Puts the shared account state back to a known start and stands in for the network, so that a
 * test can drive the login code and see what it sent and showed. startAccount resets CLIENT and
 * accountState in place, then replaces the global fetch with one that records each request and
 * answers from the given table. The returned functions read the same two growing lists of requests
 * and messages, so they show the state at the moment they are called.
 */
import { vi } from 'vitest'
import { subscribe } from '@/core/events/broadcast'
import type { MessageRequest } from '@/core/messageRequests'
import { CLIENT, type Retailer } from '@/core/store'
import { accountState, emptyFormSession, newLogin } from './accountState'

/** What a service answers: a text or a record, a status that is no success, or nothing at all. */
type Answer = string | object | number | Error

interface SentRequest {
  url: string
  body: string
  headers: Record<string, string>
}

/**
 * Copied when the module loads, so CLIENT must still be untouched then. The copy is shallow: a
 * nested object changed in place stays changed.
 */
const emptyClient = { ...CLIENT }

/** A fresh account, and servers that answer by the end of an address without its query. */
export function startAccount(answers: Record<string, Answer | Answer[]>) {
  Object.assign(CLIENT, emptyClient)
  Object.assign(accountState, {
    configuration: {
      services: {
        login_url: { value: 'https://host/validate' },
        resellers_list_url_lotterie: { value: 'https://host/list.xml' },
      },
    },
    formSession: emptyFormSession(),
    login: newLogin(),
    hasRegistrationConsent: false,
    hasValidationFailed: false,
  })

  const sent: SentRequest[] = []
  vi.stubGlobal('fetch', (url: string, { body = '', headers }: RequestInit) => {
    sent.push({ url, body: String(body), headers: headers as Record<string, string> })
    const path = url.split('?')[0] ?? ''
    // The first key that fits wins: "login" also answers "scf/login" unless the longer ending
    // stands before it.
    const found = Object.keys(answers).find((ending) => path.endsWith(ending))
    const entry = found === undefined ? new Error(`nobody answers at ${path}`) : answers[found]
    // A list is used up one answer per call, and once it is empty the next call fails like a lost
    // network.
    const answer = Array.isArray(entry) ? entry.shift() : entry
    if (answer instanceof Error || answer === undefined) return Promise.reject(new Error('network'))
    if (typeof answer === 'number') return Promise.resolve(new Response('', { status: answer }))
    const text = typeof answer === 'string' ? answer : JSON.stringify(answer)
    return Promise.resolve(new Response(text))
  })

  const messages: MessageRequest[] = []
  const stop = subscribe('alert:emit:toModule', (request) => {
    messages.push(request ?? {})
  })
  return {
    sent,
    stop,
    paths: () => sent.map(({ url }) => url.replace('https://host/', '')),
    /** The message that stays on screen; undefined when the last one was closed. */
    shown: () => messages.at(-1)?.message,
    // Gives back the args of the button in the latest message and emits nothing itself; a message
    // with `buttons: true` has no list to search and throws.
    press(label: string) {
      const { buttons } = messages.at(-1) ?? {}
      const button =
        Array.isArray(buttons) && buttons.find(({ properties }) => properties === label)
      if (!button) throw new Error(`no button "${label}"`)
      return button.args as never
    },
  }
}

export const RETAILER: Retailer = {
  codice: '102::B',
  nome: 'Alfa',
  game: 'ZEVO-SCF',
  login_url: 'https://host/login?c={client}&v={version}',
  logout_url: 'https://host/logout',
  saldo_url: 'https://host/balance',
  scfLogIn: { login_url: 'https://host/scf/login', saldo_url: 'https://host/scf/balance' },
}

export function loginXml(root: 'rivenditore' | 'login', code: string, token = 'T'): string {
  return `<${root}><codiceRisultato>${code}</codiceRisultato><idContoGioco>55</idContoGioco>
    <saldoContoGioco>12.50</saldoContoGioco><token>${token}</token></${root}>`
}
