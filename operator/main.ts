/*
 * Entry point: waits for startForPeople, whose failure ends the process with an error.
 */
import { startForPeople } from './startForPeople'

await startForPeople()
