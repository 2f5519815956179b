import { logInfo } from '@/core/Logger'
import { cloneJSObject } from '@/core/utils/records'
import { LOG } from '../logPrefixes'
import { playsOro } from './optionsRecord'
import type { ParameterSet } from './parameterSet'
import type { Slip } from './slip'
import { ALL_WHEELS_KEY } from './wheels'

/** Cents, but for `massimoImportoVincita`, which is euro. */
interface PotentialWin {
  min: number
  max: number
  /** `max` with the symbols' prize on top. */
  vincitaDedadudozi: number
  massimoImportoVincita: number
}

type CalculatorInput = ReturnType<typeof calculatorInput>

/** Of a slip without a number or a wheel, which no calculator is asked about. */
const NO_WIN: PotentialWin = { min: 0, max: 0, vincitaDedadudozi: 0, massimoImportoVincita: 0 }

declare global {
  /** Downloaded at the start, and nobody waits for it. */
  var calcoloMinMaxMarbo: { calcola(input: CalculatorInput): PotentialWin } | undefined
}

/**
 * Notes what the checked bets may win, and answers the highest win in euro. Without a working
 * calculator there is no answer, and the chances are unknown.
 */
export function _calcMinMaxWin_(slip: Slip, set: ParameterSet): number | undefined {
  const { options } = slip
  const isEmpty = options.valueNumbersSelected === 0 || options.numberRuoteSelected === 0
  const win = isEmpty
    ? globalThis.calcoloMinMaxMarbo && NO_WIN
    : askCalculator(calculatorInput(slip, set))
  options.chanceWinMin = win?.min
  options.chanceWinMax = win?.max
  options.chanceDedadudozi = win?.vincitaDedadudozi
  return win?.massimoImportoVincita
}

function calculatorInput({ options, checkedBets }: Slip, set: ParameterSet) {
  const { ruotaDedadudoziInPromozione: ruota, moltiplicatoriSimboli: moltiplicatori } = options
  const allWheels = options.ruote.find(({ promoKey }) => promoKey === ALL_WHEELS_KEY)
  return {
    numeriSelezionati: options.selectedNumbers,
    numeroRuoteSelezionate: options.numberRuoteSelected,
    ruotaTutteSelezionata: allWheels?.selected === true,
    sortiSelezionate: checkedBets,
    numeroAbbonamentiSelezionati: options.subscriptionSelected,
    numeroGiocateMultiplaSelezionate: options.multipleSelected,
    sistemaSelezionato: options.sistemSelected,
    numeriSistema: options.sistemNumberGroup,
    dedadudoziData: ruota && moltiplicatori ? { ruota, moltiplicatori } : null,
    numeroOroSelected: playsOro(options),
    moltiplicatoriBase: set.moltiplicatoriBase,
  }
}

/** It gets a copy: it is not our code, and may sort or change what it is given. */
function askCalculator(input: CalculatorInput): PotentialWin | undefined {
  try {
    return globalThis.calcoloMinMaxMarbo?.calcola(cloneJSObject(input))
  } catch (error) {
    logInfo(LOG.options, 'no potential win', error)
    return undefined
  }
}
