/**
 * Potential win of a Marbo slip for one draw, in cents. A stake is spread over all combinations
 * of the played numbers; a multiplier is `valore` with `precisione` decimals.
 */
globalThis.calcoloMinMaxMarbo = (() => {
  const DRAWN = 5
  const NUMBERS_OF_BET = { AMBO: 2, AMBETTO: 2, TERNO: 3, QUATERNA: 4, CINQUINA: 5 }

  function calcola(slip) {
    const groups = slip.numeriSistema?.length ? slip.numeriSistema : [slip.numeriSelezionati]
    const bets = slip.sortiSelezionate ?? []
    const slips = slip.numeroGiocateMultiplaSelezionate || 1
    const stakesPerWheel = slip.numeroRuoteSelezionate || 0

    // The best draw takes its five numbers from one group, and then from the others.
    const bestDraws = groups.map((group) => {
      const drawn = [...new Set([...group, ...groups.flat()])].slice(0, DRAWN)
      const wins = groups.flatMap((played) => {
        const hits = played.filter((number) => drawn.includes(number)).length
        return bets.filter((bet) => !isPosition(bet)).map((bet) => win(bet, played.length, hits))
      })
      // Each number stands in one position only, so one number wins on one of them.
      const positionWins = bets
        .filter(isPosition)
        .map((bet) => win(bet, group.length, 1))
        .sort((one, other) => other - one)
      return sum([...wins, ...positionWins.slice(0, drawn.length)])
    })
    const smallestWins = groups.flatMap((played) =>
      bets.map((bet) =>
        win({ ...bet, ...slip.moltiplicatoriBase?.[bet.key] }, played.length, numbersOf(bet)),
      ),
    )
    const max = Math.max(0, ...bestDraws) * stakesPerWheel * slips
    // On all wheels together a tenth of the stake lies on each.
    const min = Math.min(...smallestWins.filter((amount) => amount > 0)) / wheelsPerStake(slip)
    return {
      min: Number.isFinite(min) ? Math.floor(min) : 0,
      max: Math.floor(max),
      // The best win together with the symbols' prize; each of the slips has symbols of its own.
      vincitaDedadudozi: Math.floor(max + symbolWin(slip, bets) * slips),
      massimoImportoVincita: max / 100,
    }
  }

  function win(bet, played, hits) {
    const size = numbersOf(bet)
    const multiplier = (bet.valore ?? bet.moltiplicatore ?? 0) / 10 ** (bet.precisione || 0)
    return played < size
      ? 0
      : (bet.value * multiplier * combinations(hits, size)) / combinations(played, size)
  }

  function symbolWin({ dedadudoziData }, bets) {
    const multipliers = Object.values(dedadudoziData?.moltiplicatori ?? {}).map(
      (entry) => (entry.valore ?? entry) / 10 ** (entry.precisione || 0),
    )
    return Math.max(0, ...multipliers) * sum(bets.map((bet) => bet.value))
  }

  const isPosition = (bet) => bet.key.startsWith('ESTRATTO_DETERMINATO')
  const numbersOf = (bet) => NUMBERS_OF_BET[bet.key] ?? 1
  const wheelsPerStake = (slip) => (slip.ruotaTutteSelezionata ? 10 : 1)
  const sum = (amounts) => amounts.reduce((total, amount) => total + amount, 0)

  function combinations(from, count) {
    let result = 1
    for (let i = 1; i <= count; i += 1) result = (result * (from - count + i)) / i
    return from < count ? 0 : Math.round(result)
  }

  return { calcola }
})()
