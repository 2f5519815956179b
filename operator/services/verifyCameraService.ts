/*
 * Serves two fixed camera configurations as JSON documents of the operator, each under its own
 * path in info/data/config.
 */
import type { Operator } from '../Operator'
import { SERIAL_CAMERA, VERIFY_CAMERA } from '../resources/verifyCameras'

/** The cameras of the verifications. */
export function verifyCameraService(operator: Operator) {
  operator.serveDocument('info/data/config/cameraConfig.json', () => VERIFY_CAMERA)
  operator.serveDocument('info/data/config/cameraConfigKdv.json', () => SERIAL_CAMERA)
}
