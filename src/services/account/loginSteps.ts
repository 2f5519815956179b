/** What `AuthService` needs of the login and of the retailer's pages, as one piece. */
export { noConfirmTermsPlatform } from './captchaLogin'
export { confirmTerms, login, noConfirmTerms, respChangePass } from './login'
export { respPopUpChangeData } from './reminders'
export { getOneShotToken, openPageReseller, openRetailerPage } from './retailerPages'
