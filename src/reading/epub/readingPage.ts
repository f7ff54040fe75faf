import { html, type Markup } from '../../platform/markup';

/** Where the page lies in the package. */
export const READING_PAGE = 'epub/epubload';

/** The document of the EPUB reading page; the build and the preview each give it their script. */
export const readingPage = (script: Markup): string =>
  html`<!doctype html>
<html>
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width,initial-scale=1">
<title>Book</title>
<link rel="stylesheet" href="epubload.css">
${script}
</head>
<body>
<header>
<button type="button" aria-label="Back" onclick="goback()"><img src="../images/backbutton.png" alt=""></button>
<h1 id="appname" dir="auto"></h1>
<div class="font-box">
<button type="button" aria-label="Smaller" onclick="window.decreaseFont?.()">-</button><span id="font">Font</span>
<button type="button" aria-label="Larger" onclick="window.increaseFont?.()">+</button>
</div>
<button type="button" aria-label="Contents" onclick="window.tableofContent?.()"><img src="../images/tocicon.png" alt=""></button>
</header>
<div id="area"></div>
<div id="flipbook"></div>
<p id="failure" hidden>This book can't be opened.</p>
<p id="missing" hidden>This chapter is missing from the book.</p>
<button type="button" id="prev" hidden onclick="prePage()">‹</button>
<button type="button" id="next" hidden onclick="nextPage()">›</button>
</body>
</html>
`.toString();
