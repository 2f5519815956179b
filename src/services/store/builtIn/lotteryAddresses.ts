/** The origins of the national lottery. */
export interface LotteryHosts {
  services: string
  /** Without it the receipts' addresses must come with the operator's configuration. */
  receipts?: string
}

const NO_ADDRESS = 'receipts.nivarra.invalid'

export function remoteTicketsUrl({ services }: LotteryHosts): string {
  return `${services}/cache/user/getTickets`
}

/** The V1 form carries the account in its query. */
export function receiptTemplates({ receipts }: LotteryHosts) {
  const template = (account: string) =>
    receipts
      ? `${receipts}/receipt/ricevuta.html?IDConcorso=$IDCONCORSO&kind=web${account}&IDTransazione=$IDTRANSAZIONE&IDRivenditore=$IDRIVENDITORE&showPrintButton=false`
      : NO_ADDRESS
  return {
    remoteDetailUrl: template(''),
    remoteDetailUrl_V1: template('&IDContoGioco=$IDCONTOGIOCO&Token=$TOKEN'),
  }
}
