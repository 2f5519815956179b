/*
 * Builds the operator's page as one string of HTML, from the state passed in and from fixed tables
 * of outcomes, failures and sample logins. Each order is a form made by order(), mostly with
 * inputs made by field(); the script of the page sends its fields as a JSON body. The attribute
 * data-json marks a value that the script parses first, so 5000 arrives as a number and an
 * unmarked 5000 as a text. The ids, names and data attributes in the markup are what the script
 * looks up, so both have to change together.
 */
import { escapeMarkup } from '../../src/core/messages/fillPlaceholders'
import { inRome } from '../clock'
import type { Fault } from '../Faults'
import { SAMPLE_LOGINS } from '../resources/sampleLogins'
import { SOON_GAMES } from '../services/draws/drawSoon'
import type { Outcome } from '../Slip'

/**
 * The keys are what is sent and the labels are what people read. The button "Loses" posts {"next":
 * ["PERDENTE"]}: an array, because its value is written as JSON. The Record type makes the
 * compiler ask for a label when Outcome gains a member.
 */
const OUTCOMES: Record<Outcome, string> = {
  VINCENTE: 'Wins',
  PERDENTE: 'Loses',
  NON_NOTO: 'Not known yet',
}

/** Each kind of failure with the fields that describe it. */
const FAULTS: Record<Fault['kind'], { label: string; fields: string }> = {
  status: {
    label: 'an error status',
    fields: field(
      'Status',
      'name="status" data-json type="number" min="200" max="599" value="500"',
    ),
  },
  cut: {
    label: 'a cut connection',
    fields: `<label class="check"><input type="checkbox" name="afterwards" data-json value="true"> The request is carried out first</label>`,
  },
  late: {
    label: 'the true answer, but late',
    fields: field('Milliseconds', 'name="delayMs" data-json type="number" min="0" value="5000"'),
  },
  text: { label: 'a text', fields: field('Text', 'name="text" value="no JSON"') },
  data: { label: 'other data', fields: field('JSON', `name="data" data-json value="{}"`) },
  refusal: {
    label: 'a refusal',
    fields: field('esito', 'name="esito" value="KO"') + field('messaggio', 'name="messaggio"'),
  },
}

/**
 * What changes from one request to the next. The time is in milliseconds and fills the clock field
 * as Rome's wall time; the accounts are listed with their passwords in plain sight, for people to
 * copy. One document name, static/configurations.json, is chosen beforehand if the list has it, as
 * the example change below it is written for that document.
 */
interface OperatorPage {
  now: number
  accounts: readonly { username: string; password: string }[]
  documentNames: readonly string[]
  partnerOrigin: string
}

/** Every order of the operator as a form; `site/orders.js` sends them and shows what they answer. */
export function operatorPage({
  now,
  accounts,
  documentNames,
  partnerOrigin,
}: OperatorPage): string {
  // Some of the markup is bound to the script by its structure. The lists of bookings and captchas
  // hold a template for one row, and the paragraph directly after each list is the text for an
  // empty one, which the script hides; nothing may come between them. Each fieldset's data-kind
  // must equal the value of an option of "kind", or its fields never appear. Values that are JSON
  // stand in single quotes, since JSON itself needs the double ones. The clock field takes its
  // value in the form 2030-01-31T20:00, the one that datetime-local accepts.
  return `<!doctype html>
<html lang="en">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>Brivana: the local operator</title>
<link rel="icon" href="data:,">
<link rel="stylesheet" href="/partner/stile/tokens.css">
<link rel="stylesheet" href="/operator/page/operator.css">
<link rel="stylesheet" href="/operator/page/orders.css">
<script type="module" src="/operator/page/orders.js"></script>

<header>
<h1>The local operator</h1>
<p>It stands in for every service behind the app. Keep this page beside the app. After a jump of the clock reload the app, and log in again.</p>
<nav class="row" aria-label="App">
<a class="button" href="/" target="brivana">Open or reload the app</a>
<a class="button" href="/?device=android" target="brivana">The same as a phone</a>
</nav>
</header>

<main>
<section>
<h2>Log in</h2>
<ul>${accounts.map(({ username, password }) => `<li><code>${escapeMarkup(username)}</code> / <code>${escapeMarkup(password)}</code></li>`).join('')}</ul>
<p class="quiet">At any retailer. <code>giulia</code> can pay, <code>marco</code> has 1,50 €.</p>
<details>
<summary>User names that show what else a login can lead to</summary>
<p class="quiet">With any password. Some differ at a retailer with a captcha, such as Brivana Play.</p>
<ul>${SAMPLE_LOGINS.map(loginMarkup).join('')}</ul>
</details>
${order('end-sessions', '<button>Log everyone out</button>')}
</section>

<section>
<h2>Watch a draw</h2>
<p>Sets the clock 20 seconds before the next draw, on which <code>giulia</code> then has plays. Follow it from the app’s home.</p>
${order('draw-soon', SOON_GAMES.map((game) => `<button name="game" value="${game}">${game}</button>`).join(''))}
<h3>The next immediate draw</h3>
${order(
  'outcomes',
  Object.entries(OUTCOMES)
    .map(
      ([outcome, label]) =>
        `<button name="next" data-json value='["${outcome}"]'>${label}</button>`,
    )
    .join(''),
)}
</section>

<section>
<h2>Play a booking in the shop</h2>
<ul id="bookings"><template><li><code></code> <small></small>${order(
    'terminal',
    `<input type="hidden" name="code"><button>Play</button><button name="close" data-json value="true">Play and close</button>`,
  )}</li></template></ul>
<p>No booking yet. Fill the cart in the app and book it, or take sample cards.</p>
<p><a class="button" href="/operator/sample-cards" target="brivana">Put sample cards into the app</a></p>
<p class="quiet">They replace the favourites and the cart of this browser.</p>
</section>

<section>
<h2>Check a ticket</h2>
<p><a class="button" href="/operator/samples">Sample receipts and tickets</a></p>
<p class="quiet">One for every outcome, to hold before the camera or to copy.</p>
<h3>Letters of the open captchas</h3>
<ul id="captchas"><template><li class="letters"></li></template></ul>
<p>None. The prize draw for a winning receipt asks for one.</p>
</section>

<section>
<h2>Set the clock</h2>
${order('clock', `${field('Date and time in Rome', `name="now" type="datetime-local" required value="${inRome(now).toFormat("yyyy-MM-dd'T'HH:mm")}"`)}<button>Set the clock</button>`)}
${order('clock', '<button id="true-time" name="now" data-json>Back to the true time</button>')}
</section>

<section>
<h2>Let something fail</h2>
${order(
  'fail',
  `${field('Address', 'name="path" list="paths" required value="/serviziFE/timestamp.do"')}
<datalist id="paths"></datalist>
<label>It answers with<select name="kind">${Object.entries(FAULTS)
    .map(([kind, { label }]) => `<option value="${kind}">${label}</option>`)
    .join('')}</select></label>
${Object.entries(FAULTS)
  .map(([kind, { fields }]) => `<fieldset data-kind="${kind}">${fields}</fieldset>`)
  .join('\n')}
${field('Times', 'name="times" data-json type="number" min="1" value="1" required')}
<button>Let it fail</button>`,
)}
<p class="quiet">The field offers what the app has asked for. <a href="/operator/requests">All requests</a></p>
</section>

<section>
<h2>Change a document</h2>
${order(
  'document',
  `<label>Document<select name="name">${documentNames.map((name) => `<option${name === 'static/configurations.json' ? ' selected' : ''}>${escapeMarkup(name)}</option>`).join('')}</select></label>
<label>Changed members<textarea name="change" data-json rows="3" required>{"check_version": {"MANUTENZIONE": true}}</textarea></label>
<button>Change it</button>`,
)}
<p class="quiet">This example shuts the app for maintenance.</p>
</section>

<section>
<h2>Start afresh</h2>
<p>True time, sample accounts, no bookings, failures or changes.</p>
${order('reset', '<button>Reset the operator</button>')}
<p class="quiet">The partners’ pages stand at ${escapeMarkup(partnerOrigin)}</p>
</section>
</main>

<footer>
<p>In Rome it is <time></time></p>
<p role="status"><b>What an order answers is shown here.</b> <code></code></p>
</footer>
</html>`
}

/**
 * The name becomes the last part of the address, so "clock" posts to /operator/clock. The fields
 * go in as raw markup: a caller escapes any text that it puts into them. As a const it exists only
 * once the module has run this far, which is early enough for operatorPage but would not be for
 * the tables at the top.
 */
const order = (name: string, fields: string) =>
  `<form class="row" method="post" action="/operator/${name}">${fields}</form>`

/**
 * Has to remain a function declaration: FAULTS calls it while the module is still loading, which
 * works only because declarations are hoisted. Label and attributes are inserted as they are, so a
 * value in them must already be fit for a double-quoted attribute.
 */
function field(label: string, attributes: string) {
  return `<label>${label}<input ${attributes}></label>`
}

/**
 * Takes one entry of SAMPLE_LOGINS: the user name, how the login ends in general, and how it ends
 * where a captcha is asked for.
 */
function loginMarkup([name, eachPlatform, captcha]: (typeof SAMPLE_LOGINS)[number]) {
  // Two equal ends are told once. Ends A and B read "A; with a captcha: B", while A and A read
  // just "A".
  const ends =
    eachPlatform === captcha ? eachPlatform : `${eachPlatform}; with a captcha: ${captcha}`
  // The ends are escaped after they are joined, so the whole text is covered once and nothing is
  // escaped twice.
  return `<li><code>${escapeMarkup(name)}</code> <small>${escapeMarkup(ends)}</small></li>`
}
