/** A page that shows one of the texts below without cleaning it gets this title. */
const harm = "document.title='hijacked'";

const friendly = [
  'The rules say <b>nothing</b> about it.<br/><br/>We let the tied players share the win.',
  'That is how we play it, too. <blockquote>share the win</blockquote> Everybody likes it &amp; it is quick.',
];

const links = [
  'See the <a href="/boardgame/2/answers">other game</a>, <a href="boardgame/3">a third one</a>, <a href="//example.org/rules">this page</a> or <a href="https://example.org/faq?a=1&amp;b=2" target="_blank">that one</a>.',
  `Do not try <a href="javascript:${harm}">this</a>, <a href=" JaVa&#9;ScRiPt:${harm}">this</a>, <a href="&#106;avascript&colon;${harm}">this</a>, <a href="data:text/html,<script>alert(1)</script>">this</a> or <svg><a xlink:href="javascript:${harm}"><text y="20">this</text></a></svg>.`,
];

const scripts = [
  `Words before <script>${harm}</script><scr<script></script>ipt>${harm}</script> and after a script.`,
  `Words before <img src="x" onerror="${harm}"/><svg onload="${harm}"></svg><details open ontoggle="${harm}"></details><input autofocus onfocus="${harm}"/><video><source onerror="${harm}"/></video> and after, <b onclick="${harm}" onmouseover="${harm}">with a bold one</b>.`,
  `Words before <math><mtext><table><mglyph><style><!--</style><img title="--&gt;&lt;img src=x onerror=${harm}&gt;"></table></mtext></math> and after marks that are read in two ways.`,
  `Words before <noscript><p title="</noscript><img src=x onerror=${harm}>"></p></noscript> and after marks that depend on scripts.`,
];

const disguises = [
  `Words before <iframe srcdoc="<script>parent.${harm}</script>"></iframe><object data="javascript:${harm}"></object><embed src="javascript:${harm}"/><base href="https://example.org/"/><meta http-equiv="refresh" content="0;url=https://example.org/"/> and after other pages.`,
  '<style>body { display: none }</style><div style="position: fixed; inset: 0; background: white" class="MuiDialog-root" id="root"><form action="https://example.org/"><label>Your BGG password <input type="password" name="password"/></label><button>Sign in</button></form></div>Words after a false sign-in.',
  'Words before <img src="x" usemap="#all"/><map name="all"><area shape="default" href="https://example.org/"/></map> and after a picture that leads away.',
];

const broken = [
  '</p></div></div></main>Words after too many ends, <b>bold <i>both</b> slanted</i>, <table><td>in a cell without a row',
  `A tag that nobody closed <img src="x" onerror="${harm}" <b>and words after it</b>`,
  'A comment that nobody closed <!-- and what it hides',
  `Averylongwordwithoutanyblank${'oooooh'.repeat(40)}`,
];

/** Most writers are friendly, and some try everything that a forum might let through. */
export const conversations = [
  { subject: 'What if two players tie?', posts: friendly },
  { subject: 'Links & other places', posts: links },
  { subject: 'Is <b>this</b> a rule? <script>', posts: [...scripts, ...disguises] },
  { subject: 'Can I place it sideways?', posts: broken },
] as const;

/** A text about a designer or publisher. */
export const aboutMaker = (name: string) =>
  `<p>${name} has been part of the hobby for a long time.</p><p>${links[0]}</p><img src="x" onerror="${harm}"/>`;
