const BETS = ['ESTRATTO', 'AMBO', 'TERNO', 'QUATERNA', 'CINQUINA', 'AMBETTO']

/** `importi_piu_giocati.marbo` of the configuration file. */
export const MOST_PLAYED_STAKES = Object.fromEntries(BETS.map((bet) => [bet, [50, 100, 200, 500]]))

/** `schedinaMarbo` of the home configuration. */
export const MARBO_SLIP = {
  opzioni: {
    boxOro: {
      title: '+ Aggiungi Zevoro Rez',
      urlBanner: '{hostResource}info/assets/img/marbo/zevoro-rez-sfondo.svg',
      urlImgTopLeft: '{hostResource}info/assets/img/marbo/zevoro-rez-angolo.svg',
      info: {
        titolo: 'Zevoro Rez',
        desc: 'Lo <b>Zevoro Rez</b> è il quinto numero estratto su ogni ruota: se è tra i tuoi numeri, le vincite di ambo, terno e quaterna raddoppiano.<br>L’opzione raddoppia l’importo della giocata.',
      },
    },
  },
}

/** The message that goes with a play on the wheel of the month. */
export const WHEEL_PROMOTION = {
  name: 'ruotaDelMese',
  file: `<?xml version="1.0" encoding="UTF-8"?>
<promozione>
  <testoInformativoGiocataRuota>Con questa ruota partecipi gratis a Dedadudozi.</testoInformativoGiocataRuota>
</promozione>`,
}
