import * as address from './address'
import * as amounts from './amounts'
import * as countdowns from './countdowns'
import * as dates from './dates'
import * as records from './records'
import * as scripts from './scripts'
import * as texts from './texts'

/** The helpers as one object, for scripts loaded at run time; our own code imports them by name. */
export const ZEVO_Utils = {
  ...dates,
  ...countdowns,
  ...amounts,
  ...texts,
  ...address,
  ...records,
  ...scripts,
}
