/*
 * Turns a key into a test identifier of this step.
 */
import { buildE2eId, TEST_ID_MAPS } from '@/core/testIdentifiers'

export const optionsId = (key: string) => buildE2eId(key, TEST_ID_MAPS['10emarbo-step2'])
