/** The origins of the national lottery. */
export interface LotteryHosts {
  services: string
  receipts: string
}

export function remoteTicketsUrl({ services }: LotteryHosts): string {
  return `${services}/cache/user/getTickets`
}

/** The V1 form carries the account in its query. */
export function receiptTemplates({ receipts }: LotteryHosts) {
  const template = (account: string) =>
    `${receipts}/receipt/ricevuta.html?IDConcorso=$IDCONCORSO&kind=web${account}&IDTransazione=$IDTRANSAZIONE&IDRivenditore=$IDRIVENDITORE&showPrintButton=false`
  return {
    remoteDetailUrl: template(''),
    remoteDetailUrl_V1: template('&IDContoGioco=$IDCONTOGIOCO&Token=$TOKEN'),
  }
}
