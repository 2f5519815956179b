/*
 * Makes the two standing sample accounts, makes others on demand from a user name that stands for
 * a scene, and writes the movements that precede a first login. The functions meet in the user
 * name: 'nuovo' gets neither balances nor history. Some ticket ids in the history are also the
 * keys by which the sample slips find their movements, so the two must change together.
 */
import { Account, type NewMovement } from './Account'
import { soldDaysAgo } from './resources/lotteryYear'
import { readLoginScript, readReminderScript } from './resources/sampleLogins'

export function sampleAccounts(): Account[] {
  // Each call makes new accounts, so changes to one set don't reach the next.
  const giulia = new Account('555001', 'giulia', 'Prova123', 'Giulia', {
    ZEVO: 12_550,
    SCF: 4_000,
    KDV: 2_500,
  })
  giulia.reminders = [
    { type: 'scadenzaDocumento', isBlocking: false, visibility: 0, dueInDays: 19 },
  ]
  return [giulia, new Account('555002', 'marco', 'Prova123', 'Marco', { ZEVO: 150 })]
}

/** The account behind a user name that plays a prepared scene; it takes any password. */
export function scriptedAccount(username: string, id: string): Account | undefined {
  const reminder = readReminderScript(username)
  // `??` passes on only from null and undefined, so the list of names is asked last. For a name
  // that nothing recognises this ends as false, and the caller gets undefined.
  const isKnown = reminder ?? readLoginScript(username) ?? SPECIAL_NAMES.includes(username)
  if (!isKnown) return undefined
  const balances = username === 'nuovo' ? {} : { ZEVO: 5_000, SCF: 5_000, KDV: 5_000 }
  const account = new Account(id, username, '', username, balances)
  if (reminder) account.reminders = [reminder]
  return account
}

const SPECIAL_NAMES = ['otp', 'nuovo', 'scaduto']
const DAY_MS = 86_400_000

/** What happened before the first login: some weeks of plays, wins, top-ups and withdrawals. */
export function sampleHistory({ username }: Account, now: number): NewMovement[] {
  if (username === 'nuovo') return []
  // Each moment lies a further 3,723 seconds back, so `daysAgo(0)` is 1 h 2 min 3 s before `now`.
  // A negative count looks ahead: `daysAgo(-26)`, the bonus's expiry, falls almost 26 days after
  // `now`.
  const daysAgo = (days: number) => now - days * DAY_MS - 3_723_000
  // Money that leaves is negative and money that arrives positive: -150 for the Dorabella play,
  // 125,000 for its win, which carries the same ticket id.
  const play = { type: 'GIOCATA' } as const
  const win = { type: 'VINCITA' } as const
  const transfer = { method: 'Bonifico bancario', from: 'ZEVO' } as const
  return [
    {
      ...play,
      at: soldDaysAgo(75, now),
      title: 'Giocata Nivarra',
      amountCents: -500,
      game: 'NV',
      ticketId: 'F 204817',
    },
    { at: daysAgo(44), type: 'RICARICA', title: 'Ricarica con carta', amountCents: 5_000 },
    {
      ...play,
      at: daysAgo(12),
      title: 'Giocata Dorabella',
      amountCents: -150,
      game: 'DORABELLA',
      ticketId: 'DRB-0412-7781',
    },
    { at: daysAgo(9), type: 'STORNO', title: 'Storno giocata Marbo', amountCents: 200 },
    {
      ...win,
      at: daysAgo(7),
      title: 'Vincita Dorabella',
      amountCents: 125_000,
      game: 'DORABELLA',
      ticketId: 'DRB-0412-7781',
    },
    {
      at: daysAgo(6),
      type: 'PRELIEVO',
      title: 'Prelievo su conto corrente',
      amountCents: -100_000,
      withdrawal: { ...transfer, state: 'Eseguito' },
    },
    {
      at: daysAgo(4),
      type: 'BONUS',
      title: 'Bonus benvenuto Scalfito',
      amountCents: 500,
      game: 'SCF',
      bonus: {
        promotion: 'Benvenuto',
        code: 'CIAO5',
        remainingCents: 350,
        expiresAt: daysAgo(-26),
      },
    },
    {
      ...play,
      at: daysAgo(3),
      title: 'Giocata Scalfito',
      amountCents: -300,
      game: 'SCF',
      ticketId: '0711-338204',
    },
    {
      ...play,
      at: daysAgo(2),
      title: 'Giocata Marbo',
      amountCents: -300,
      game: 'MARBO',
      ticketId: 'MRB-0911-2046',
    },
    { at: daysAgo(1), type: 'RICARICA', title: 'Ricarica con carta', amountCents: 2_000 },
    {
      at: daysAgo(0.5),
      type: 'PRELIEVO',
      title: 'Prelievo su conto corrente',
      amountCents: -5_000,
      withdrawal: { ...transfer, state: 'In attesa' },
    },
    {
      ...win,
      at: daysAgo(0.1),
      title: 'Vincita 10eMarbo',
      amountCents: 1_200,
      game: 'DIECIEMARBO',
      ticketId: '10E-1174-0228',
    },
    {
      ...play,
      at: daysAgo(0),
      title: 'Giocata 10eMarbo',
      amountCents: -500,
      game: 'DIECIEMARBO',
      ticketId: '10E-1201-0931',
    },
  ]
}
