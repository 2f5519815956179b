const SWITCH_KEY = 'disableLog'
const EXCLUDED_CALLERS_KEY = 'loggerExcludedCaller'
const NOTICE_STYLE = 'color: red; font-weight: bold;'

/** The developer switches of the app's log, called by name from the web view's console. */
export class Logger {
  /** Callers give their name as text: class names do not survive the build. */
  static log(caller: string, ...parts: unknown[]): void {
    if (!isExcluded(caller)) logInfo(caller, ...parts)
  }

  static disableConsoleLog(): void {
    localStorage.setItem(SWITCH_KEY, 'true')
    silenceInfoLevel()
    warn(
      'Log level info DISABLED. Call Logger.enableConsoleLog() to enable it again (it will refresh page).',
    )
  }

  static enableConsoleLog(): void {
    localStorage.removeItem(SWITCH_KEY)
    location.reload()
  }

  static addExcludedCaller(caller: string): void {
    const callers = [...excludedCallersToChange(), caller]
    localStorage.setItem(EXCLUDED_CALLERS_KEY, JSON.stringify(callers))
    warn('Add excluded caller', callers)
  }

  static removeExcludedCaller(caller: string): void {
    const callers = excludedCallersToChange()
    const position = callers.indexOf(caller)
    if (position >= 0) callers.splice(position, 1)
    localStorage.setItem(EXCLUDED_CALLERS_KEY, JSON.stringify(callers))
    warn('Remove excluded caller', callers)
  }
}

/** The app's ordinary log output; warnings and errors go straight to the console. */
export function logInfo(...parts: unknown[]): void {
  console.info(...parts)
}

/** Takes the console's own functions away, so that scripts loaded at run time fall silent, too. */
function silenceInfoLevel(): void {
  console.log = console.info = console.debug = () => {}
}

function warn(text: string, ...parts: unknown[]): void {
  console.warn(`%c${text}`, NOTICE_STYLE, ...parts)
}

function isExcluded(caller: string): boolean {
  try {
    return storedExcludedCallers().includes(caller)
  } catch {
    return false // a damaged list is reported when it is changed, not with every line
  }
}

function excludedCallersToChange(): unknown[] {
  try {
    return storedExcludedCallers()
  } catch (error) {
    console.error('The list of excluded callers cannot be read', error)
    return []
  }
}

function storedExcludedCallers(): unknown[] {
  const callers: unknown = JSON.parse(localStorage.getItem(EXCLUDED_CALLERS_KEY) ?? '[]')
  return Array.isArray(callers) ? callers : []
}

// from the first module on, before the start-up repeats the notice
if (localStorage.getItem(SWITCH_KEY)) silenceInfoLevel()
