/** What `AuthService` loads when somebody logs in, as one piece. */
export { noConfirmTermsPlatform } from './captchaLogin'
export { confirmTerms, login, noConfirmTerms, respChangePass } from './login'
export { respPopUpChangeData } from './reminders'
