/**
 * Lists the promotions by which players can filter retailers, together with the texts and the
 * button around them. A small builder fills in what the promotions share, and an entry that
 * differs spreads the result and then sets its own field. That order matters, since a field set
 * before the spread would be overwritten. This schedule, with its dates as day/month/year, is one
 * object shared by the entries that keep it.
 */
const ALWAYS = { enabled: true, dataInizio: '01/01/2024', dataFine: '31/12/2035' }

/**
 * The list of descriptions by retailer starts empty, and its cast names the element type that an
 * empty literal lacks. "Festa" shows how to end a promotion early: it copies the schedule and
 * changes only dataFine, leaving the shared one as it was.
 */
const promotion = (
  name: string,
  filterCode: string,
  color: string,
  description: string,
  retailerCodes: string[],
) => ({
  nome: name,
  codiceFiltro: filterCode,
  idRivenditori: retailerCodes,
  scheduler: ALWAYS,
  coloreEtichetta: color,
  descrizione: description,
  descrizioneBonusPerRivenditore: [] as { idRivenditore: string; descrizione: string }[],
})

/** The retailers' promotions, info/data/config/bonusRivenditoriConfig.json. */
export const RETAILER_BONUSES = {
  iniziativaOrsk: {
    promo: ['1035::a'],
    scadenzaPromo: '31/12/2035',
    button: {
      title: 'Scopri di più',
      type: 'OPEN-LINK-INT',
      target: '{hostResource}info/pages/generiche/rivenditori.html',
    },
  },
  rivenditori: {
    titoloFiltro: 'Filtra per promozioni',
    promo: [
      {
        ...promotion('Bonus benvenuto', 'BENVENUTO', '#ffbe00', 'Un bonus per chi apre il conto', [
          '1001',
          '1011',
          '2001',
        ]),
        descrizioneBonusPerRivenditore: [
          { idRivenditore: '1001', descrizione: 'Fino a 20 € per chi apre il conto' },
        ],
      },
      promotion('Prima ricarica', 'RICARICA', '#02bfda', '5 € con la prima ricarica da 10 €', [
        '1002',
        '1005',
      ]),
      promotion('Scalfito', 'SCALFITO', '#004795', 'Un biglietto in omaggio', ['1002', '2000']),
      {
        ...promotion('Festa', 'FESTA', '#c23b22', 'Valido solo nel 2024', ['1003']),
        scheduler: { ...ALWAYS, dataFine: '31/12/2024' },
      },
    ],
    multiPromoConfig: {
      descrizione: 'Più promozioni attive: scoprile sul sito',
      descrizioneBonusPerRivenditore: [],
    },
  },
}
