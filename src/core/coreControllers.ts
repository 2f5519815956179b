/**
 * The background services of the draws. Each listens from its import on, and asks the server
 * nothing before a session is valid or somebody requests its data.
 */
import './draws/CountdownFrequenteController'
import './draws/NextExtractionMarboController'
import './draws/NextExtractionCinqueEMarboController'
import './draws/DieciEMarboCommonServices'
import './draws/MarboCommonServices'
