import { Accounts } from './Accounts'
import { Answer, json } from './answers'
import { Clock } from './clock'
import { Faults, type Fault } from './Faults'
import type { Handler } from './OperatorRequest'
import { RequestLog } from './RequestLog'
import { Resources } from './Resources'
import { Site } from './Site'
import { Slips } from './Slips'

/**
 * Registers the addresses of one area. What it must remember between requests (bookings,
 * purchases) stands in constants inside this function: a reset calls it again and so starts afresh.
 * Services set no timers; what happens "later" is worked out from `operator.clock` when asked for.
 */
export type Service = (operator: Operator) => void

/** A small model of the lottery operator: every outside service that the app talks to. */
export class Operator {
  readonly clock = new Clock()
  readonly accounts = new Accounts(this.clock)
  readonly slips = new Slips(this.clock)
  readonly requests = new RequestLog()
  readonly resources = new Resources()
  readonly site = new Site()
  /** Pages of partners and retailers, on an origin of their own. */
  readonly partnerSite = new Site()
  readonly faults = new Faults()

  /** Known as soon as the operator listens. */
  origin = ''
  partnerOrigin = ''

  constructor(private readonly services: readonly Service[]) {
    this.registerServices()
  }

  /**
   * Registers an address of the game service or resource host. The handler gives back plain data
   * (sent as JSON) or an answer made with `text`, `xml`, `html` … of answers.ts.
   * A path under "/serviziFE/jsonrest/" answers without "/jsonrest", too.
   */
  answer(method: 'GET' | 'POST' | 'PUT' | 'DELETE', path: string, handler: Handler) {
    this.site.answer(method, path, this.afterSettlement(handler))
  }

  /** Registers a page or service on the partners' origin. */
  answerPartner(method: 'GET' | 'POST', path: string, handler: Handler) {
    this.partnerSite.answer(method, path, this.afterSettlement(handler))
  }

  /** Serves a JSON document of the resource host, for instance "static/configurations.json". */
  serveDocument(name: string, read: () => unknown) {
    this.resources.addDocument(name, read)
    this.answer('GET', `/app/${name}`, () => {
      const body = JSON.stringify(this.resources.document(name))
      return new Answer(200, JSON_TYPE, this.fillPartnerOrigin(body), NOT_CACHED)
    })
  }

  /**
   * Serves code that the app downloads and runs. The address begins with "{hostService}" or
   * "{hostResource}"; its digest goes into the configuration document by itself.
   */
  serveCode(address: string, source: string) {
    this.resources.addCode(address, source)
    const path = address.replace('{hostService}', '').replace('{hostResource}', '/app/')
    const type = path.endsWith('.css') ? 'text/css' : 'text/javascript'
    this.answer('GET', path, () => new Answer(200, `${type}; charset=utf-8`, source))
  }

  fillPartnerOrigin(text: string): string {
    return text.replaceAll('{partnerOrigin}', this.partnerOrigin)
  }

  /** Lets the next requests of a path (of either origin) fail. */
  fail(path: string, fault: Fault, times = 1) {
    this.faults.add(path, fault, times)
  }

  /** Changes members of a served document until the next reset; null removes a member. */
  changeDocument(name: string, change: unknown) {
    this.resources.change(name, change)
  }

  /** As freshly started: true time, sample accounts, no faults, no requests, no changes. */
  reset() {
    this.clock.reset()
    this.accounts.reset()
    this.slips.reset()
    this.requests.clear()
    this.faults.clear()
    this.resources.clear()
    this.site.clear()
    this.partnerSite.clear()
    this.registerServices()
  }

  /** No answer shows a balance, a movement or an outcome from before a draw that has been held. */
  private afterSettlement(handler: Handler): Handler {
    return (request) => {
      this.slips.settle()
      return handler(request)
    }
  }

  private registerServices() {
    for (const register of this.services) register(this)
  }
}

const JSON_TYPE = json(null).contentType
const NOT_CACHED = { 'cache-control': 'no-cache' }
