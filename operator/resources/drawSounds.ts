/** A struck tone that fades away. */
interface Tone {
  hertz: number
  atSeconds: number
}

/**
 * Used for the header as well as for the samples; pitch and length are right only while both
 * agree.
 */
const RATE = 22_050
/**
 * After this time a tone is down to 1/e, about 37 % of its strength.
 */
const FADE_SECONDS = 0.09
const VOLUME = 0.3

/**
 * tones(0.18, 523, 659) starts the second tone 0.18 s after the first; a gap of 0 strikes them
 * together as a chord.
 */
const tones = (gapSeconds: number, ...pitches: number[]): Tone[] =>
  pitches.map((hertz, index) => ({ hertz, atSeconds: index * gapSeconds }))

/** The sounds of the draws by folder and name, as their tones; add a row for a further one. */
const SOUNDS: Record<string, Tone[]> = {
  'common/silence': [],
  'common/countdown': tones(0, 880),
  'sound/gong': tones(0, 131, 196, 262),
  'speeches/speech_start_estrazione': tones(0.18, 392, 523, 659, 784),
  'speeches/speech_start_A_oro': tones(0.18, 523, 659),
  'speeches/speech_start_B_doppioOro': tones(0.18, 523, 659, 659),
  'speeches/speech_start_Extra': tones(0.18, 587, 740, 880),
  'speeches/speech_start_Gong_A_premi': tones(0.18, 262, 392, 523),
  'soundVV/winDramaticOrchestra': tones(0.14, 523, 659, 784, 1047),
  'soundVV/loseDramaticOrchestra': tones(0.22, 392, 330, 262),
  // The last tone fades for as long as the gap, so that the theme repeats in its own rhythm.
  'fastGame/10EMarbo_MainTheme': tones(
    0.45,
    131,
    196,
    262,
    196,
    147,
    220,
    294,
    220,
    131,
    196,
    262,
    330,
  ),
  'fastGame/SFX_Header_Enter': tones(0.08, 330, 440),
  'fastGame/SFX_Button_Show': tones(0, 659),
  'fastGame/SFX_Button_Click': tones(0, 440),
  'fastGame/SFX_Giocate_Panel_Enter': tones(0.08, 294, 392),
  'fastGame/SFX_Giocata_Numero_Show': tones(0, 784),
  'fastGame/SFX_Giocata_Hide': tones(0.08, 392, 294),
  'fastGame/SFX_Numero_Estratto_Show_v1': tones(0.05, 523, 587),
  'fastGame/SFX_Numero_Estratto_Show_v2': tones(0.05, 523, 659),
  'fastGame/SFX_Numero_Estratto_Show_v3': tones(0.05, 523, 698),
  'fastGame/SFX_Numero_Estratto_Show_v4': tones(0.05, 523, 784),
  'fastGame/SFX_Numero_Estratto_Show_v5': tones(0.05, 523, 880),
  'fastGame/SFX_Numero_Estratto_Hide': tones(0.05, 587, 440),
  'fastGame/SFX_Numero_DoppioOro_Match': tones(0.07, 784, 988, 1175),
  'fastGame/SFX_Numero_Oro_Match': tones(0.07, 784, 988, 1319),
  'fastGame/SFX_Numero_Extra_Match': tones(0.07, 880, 1109, 1319),
  'fastGame/SFX_Numeri_Estratti_Panel_Numero_Show': tones(0, 988),
  'fastGame/SFX_Numeri_Estratti_Panel_Exit': tones(0.08, 440, 330),
  'fastGame/SFX_Numeri_Extra_Panel_Exit': tones(0.08, 330, 494),
  'fastGame/SFX_lBackground_Color_Switch': tones(0.1, 262, 330, 392),
  'fastGame/SFX_Esito_Vincente': tones(0.12, 523, 659, 784, 1047, 1319),
  'fastGame/SFX_Esito_Perdente': tones(0.2, 392, 330),
}

/** Two tones stand for the voice that reads a number: its tens, then its units. */
function numberTones(number: number): Tone[] {
  // For 47: 262 + 33 × 4 = 394 Hz, then 0.15 s later 523 + 44 × 7 = 831 Hz.
  return tones(0.15, 262 + 33 * Math.floor(number / 10), 523 + 44 * (number % 10))
}

/** A WAV file; undefined when the draws have no such sound. */
export function drawSound(folder: string, name: string): Buffer | undefined {
  // Accepts 1 to 90 without leading zeros. "07" or "91" goes on to the table, finds no row there
  // and yields undefined.
  const isNumber = folder === 'numbers' && /^([1-9]|[1-8]\d|90)$/.test(name)
  const found = isNumber ? numberTones(Number(name)) : SOUNDS[`${folder}/${name}`]
  return found && waveFile(found)
}

function waveFile(sound: Tone[]): Buffer {
  // Five fade times, 0.45 s, follow the last start; by then that tone is below 1 % and ends
  // without a click. The 0 gives a sound without tones a length too, where Math.max of nothing
  // would be -Infinity.
  const seconds = Math.max(0, ...sound.map(({ atSeconds }) => atSeconds)) + 5 * FADE_SECONDS
  const sampleCount = Math.round(seconds * RATE)
  // 44 bytes of header, then two bytes for each sample.
  const file = Buffer.alloc(44 + sampleCount * 2)
  file.write('RIFF', 0)
  // RIFF counts the bytes after this field, so without the first eight.
  file.writeUInt32LE(file.length - 8, 4)
  file.write('WAVEfmt ', 8)
  file.writeUInt32LE(16, 16)
  file.writeUInt16LE(1, 20) // plain samples
  file.writeUInt16LE(1, 22) // one channel
  file.writeUInt32LE(RATE, 24)
  // Bytes per second: two for each sample of the one channel. This, the two bytes per frame and
  // the 16 bits below must change together.
  file.writeUInt32LE(RATE * 2, 28)
  file.writeUInt16LE(2, 32)
  file.writeUInt16LE(16, 34)
  file.write('data', 36)
  file.writeUInt32LE(sampleCount * 2, 40)

  for (let index = 0; index < sampleCount; index += 1) {
    const level = sound.reduce((sum, { hertz, atSeconds }) => {
      // Time since the tone's own start, so its wave begins at zero whenever it sets in.
      const since = index / RATE - atSeconds
      if (since < 0) return sum
      return sum + Math.sin(2 * Math.PI * hertz * since) * Math.exp(-since / FADE_SECONDS)
    }, 0)
    // Each tone adds at most 1, so dividing by their count keeps the sum within the 16-bit range,
    // with a peak near 9,830. More tones make each one quieter, even when they sound one after
    // another. The 1 avoids 0/0 for silence.
    const sample = Math.round((level / Math.max(1, sound.length)) * VOLUME * 32_767)
    file.writeInt16LE(sample, 44 + index * 2)
  }
  return file
}
