/*
 * Registers the retailer side on the operator it is given: four registrars add the handlers for
 * login, account, movements and pages, and two configuration documents are served beside them.
 * Nothing is returned, so the whole effect lies in the operator.
 */
import type { Operator } from '../Operator'
import { PROFILE_CONFIG } from '../resources/profileConfig'
import { RETAILER_BONUSES } from '../resources/retailerBonuses'
import { accountServices } from './retailers/accountServices'
import { loginServices } from './retailers/loginServices'
import { movementServices } from './retailers/movementServices'
import { sitePages } from './retailers/sitePages'

/** The retailers' sites, where the players have their accounts, and the account documents. */
export function retailerService(operator: Operator) {
  loginServices(operator)
  accountServices(operator)
  movementServices(operator)
  sitePages(operator)

  operator.serveDocument('info/data/config/profileConfig.json', () => PROFILE_CONFIG)
  operator.serveDocument('info/data/config/bonusRivenditoriConfig.json', () => RETAILER_BONUSES)
}
