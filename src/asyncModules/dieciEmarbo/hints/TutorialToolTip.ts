import { shallowRef } from 'vue'
import { fetchDocument } from '@/core/http/fetchDocument'
import { isRecord } from '@/core/isRecord'
import { logInfo } from '@/core/Logger'

interface ToolTip {
  /** The place that it points at: "TT1" and its like. */
  idElement: string
  txt: string
  waitSec: number
  durationSec: number
}

/** Shows the operator's tips on the step screens, one at a time and each at most once. */
export class TutorialToolTip {
  private readonly shown = shallowRef<ToolTip>()
  private sections = new Map<string, ToolTip[]>()
  private section: string | undefined
  private pending: ToolTip | undefined
  private isRunning = false
  private timer: ReturnType<typeof setTimeout> | undefined
  /** Counts the ends: a file that comes after one starts nothing. */
  private visit = 0

  get currentTT(): ToolTip | '' {
    return this.shown.value ?? ''
  }

  /** The place of the tip that waits or shows. */
  get nextIdElement(): string {
    return this.pending?.idElement ?? ''
  }

  get currentSection(): string {
    return this.section ?? ''
  }

  /** The text to show at a place just now. */
  textAt(idElement: string): string {
    return this.shown.value?.idElement === idElement ? this.shown.value.txt : ''
  }

  async loadConfigEndStart(address: string, section: string): Promise<void> {
    const { visit } = this
    try {
      const file = await fetchDocument(address)
      if (visit !== this.visit || !isRecord(file) || file.enabled !== true) return
      this.sections = readSections(file.sections)
      this.start(section)
    } catch (error) {
      logInfo('TutorialTT', 'ERROR getConfig', String(error))
    }
  }

  start(section: string, keepPending = false): void {
    const tips = this.sections.get(section)
    if (!tips) return
    this.section = section
    this.isRunning = true
    this.hide()
    if (!keepPending) this.pending = tips.shift()
    const tip = this.pending
    if (!tip) return
    this.timer = setTimeout(() => {
      this.shown.value = tip
      this.timer = setTimeout(() => this.start(section), tip.durationSec * 1000)
    }, tip.waitSec * 1000)
  }

  /** Moves on from a tip that shows; one that still waits begins its wait again, unless forced. */
  next(force = false): void {
    if (this.isRunning && this.section) this.start(this.section, !force && !this.shown.value)
  }

  stop(): void {
    this.isRunning = false
    clearTimeout(this.timer)
  }

  play(): void {
    if (this.section) this.start(this.section, true)
  }

  remove(section: string, ids: readonly string[]): void {
    if (!this.isRunning || section !== this.section) return
    const left = this.sections.get(section)?.filter((tip) => !ids.includes(tip.idElement))
    this.sections.set(section, left ?? [])
    if (ids.includes(this.nextIdElement)) this.next(true)
  }

  end(): void {
    this.visit += 1
    this.section = undefined
    this.pending = undefined
    this.isRunning = false
    this.hide()
  }

  private hide(): void {
    clearTimeout(this.timer)
    this.shown.value = undefined
  }
}

function readSections(sections: unknown): Map<string, ToolTip[]> {
  const entries = Object.entries(isRecord(sections) ? sections : {})
  return new Map(entries.map(([name, tips]) => [name, Array.isArray(tips) ? readTips(tips) : []]))
}

function readTips(tips: unknown[]): ToolTip[] {
  return tips
    .filter(isRecord)
    .filter((tip) => tip.enabled === true)
    .map((tip) => ({
      idElement: String(tip.idElement),
      txt: typeof tip.txt === 'string' ? tip.txt : '',
      waitSec: Number(tip.waitSec) || 0,
      durationSec: Number(tip.durationSec) || 0,
    }))
}
