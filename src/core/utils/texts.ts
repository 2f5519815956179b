// Texts are inserted through functions: in a plain replacement "$&" would act as a pattern.

export function capitalizeFirstCharater(text: string): string {
  return text.charAt(0).toUpperCase() + text.slice(1)
}

export function soloNumeriElettere(text: string): string {
  return text.replace(/[^a-z\d]/gi, '')
}

export function replaceAllFromArray(
  text: string,
  replacements: readonly { token: string; txt: string }[],
): string {
  return replacements.reduce((result, { token, txt }) => result.replaceAll(token, () => txt), text)
}

export function emailValidation(text: string): boolean {
  return /^[\w.-]+@(\[\d{1,3}(\.\d{1,3}){3}\]|([\w-]+\.)+[a-z]{2,10})$/i.test(text)
}

/** Fills the first "${idContoGioco}" and the first "${token}" of a retailer's page address. */
export function parseUrlRivenditore(
  template: string,
  { idContoGioco, token }: { idContoGioco: string; token: string },
): string {
  return template
    .replace('${idContoGioco}', () => idContoGioco)
    .replace('${token}', () => encodeURIComponent(token))
}
