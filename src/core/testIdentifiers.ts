/** The names under which end-to-end tests find the controls of one screen. */
export interface TestIdMap {
  section: string
  actions?: Record<string, string>
  labels?: Record<string, string>
  containers?: Record<string, string>
  images?: Record<string, string>
}

interface ControlCounts {
  buttons?: number
  labels?: number
  containers?: number
  images?: number
}

const CONTROL_COUNTS = {
  'global-popup-alert': { buttons: 4, labels: 4, containers: 2 },
  'main-header': { buttons: 2, labels: 1, containers: 1, images: 1 },
  '10emarbo-step1': { buttons: 7, labels: 2, containers: 2, images: 1 },
  '10emarbo-step2': { buttons: 23, labels: 7, containers: 3, images: 1 },
  '10emarbo-step3': { buttons: 7, labels: 7, containers: 2, images: 1 },
  '10emarbo-step4': { buttons: 13, labels: 3, containers: 2, images: 1 },
  '10emarbo-step4b': { buttons: 6, labels: 6, containers: 2, images: 1 },
  '10emarbo-KeyBoard': { buttons: 3, labels: 5, containers: 5, images: 1 },
  auth: { containers: 1 },
  profile: { buttons: 4, containers: 1 },
  'User-logged': { buttons: 13, labels: 9, containers: 6, images: 1 },
  Summary: { buttons: 13, labels: 9, containers: 2, images: 1 },
  Reminders: { containers: 1 },
  profileButtons: { buttons: 4, labels: 4, containers: 1 },
  rechargeButton: { buttons: 4, labels: 4, containers: 1 },
  movimentiegiocate: { buttons: 4, labels: 4, containers: 1 },
  movimentiegiocatefiltro: { buttons: 4, labels: 4, containers: 1 },
  transactionList: { buttons: 4, labels: 4, containers: 1 },
  transactionItem: { buttons: 4, labels: 4, containers: 1 },
  transactionDetail: { buttons: 4, labels: 4, containers: 1 },
  transactionRechargeDetail: { buttons: 4, labels: 4, containers: 1 },
  transactionBonusDetail: { buttons: 4, labels: 6, containers: 1 },
  transactionWithdrawalDetail: { buttons: 4, labels: 4, containers: 1 },
  transactionGameDetail: { buttons: 4, labels: 4, containers: 1 },
  transactionDefaultDetail: { buttons: 4, labels: 4, containers: 1 },
} as const satisfies Record<string, ControlCounts>

type TestSection = keyof typeof CONTROL_COUNTS

/** The map of every screen that takes part, by its section. */
export const TEST_ID_MAPS = Object.fromEntries(
  Object.entries(CONTROL_COUNTS).map(([section, counts]) => [section, testIdMap(section, counts)]),
) as Record<TestSection, TestIdMap>

function testIdMap(section: string, counts: ControlCounts): TestIdMap {
  const { buttons, labels, containers, images } = counts
  return {
    section,
    ...(buttons && { actions: numbered('btn', 'button', buttons) }),
    ...(labels && { labels: numbered('lbl', 'lbl', labels) }),
    ...(containers && { containers: numbered('ctn', 'ctn', containers) }),
    ...(images && { images: numbered('img', 'img', images) }),
  }
}

function numbered(key: string, name: string, count: number): Record<string, string> {
  const numbers = Array.from({ length: count }, (_, index) => index + 1)
  return Object.fromEntries(numbers.map((number) => [`${key}${number}`, `${name}_${number}`]))
}

const FIELD_OF_FRAGMENT = [
  ['btn', 'actions'],
  ['lbl', 'labels'],
  ['ctn', 'containers'],
  ['img', 'images'],
] as const

/** The element identifier for a short key such as "btn2"; a screen binds it to its own map. */
export function buildE2eId(key: string, map: TestIdMap): string {
  if (key === 'section') return map.section

  const field = FIELD_OF_FRAGMENT.find(([fragment]) => key.includes(fragment))?.[1]
  if (field) {
    const name = map[field]?.[key]
    if (name) return `${map.section}_${name}`
    console.warn('no e2e data', `"${key}" is not among the ${field} of "${map.section}"`)
  }
  return `_${Date.now()}`
}
