/** Points of sale. `business` lists their services: "wil" is wifi, "mcp" a premium shop. */
export const SHOPS = (
  [
    [101, 'Tabaccheria', 'Via dei Lampioni 3', ['wil'], 41.8986, 12.4769],
    [102, 'Ricevitoria', 'Piazza delle Sette Fontane 12', ['wil', 'mcp'], 41.9056, 12.4823],
    [103, 'Bar', 'Corso del Gran Pavese 48', [], 41.8894, 12.4708],
    [104, 'Edicola', 'Largo del Mercato 1', ['mcp'], 45.4642, 9.19],
    [105, 'Tabaccheria', 'Vicolo delle Finestre 7', ['wil'], 40.8518, 14.2681],
  ] as const
).map(([id_ps, categoria, indirizzo, business, latitudine, longitudine]) => ({
  id_ps,
  categoria,
  indirizzo,
  business,
  latitudine,
  longitudine,
}))
