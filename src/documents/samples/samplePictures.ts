/**
 * Draws a portrait and a signature as SVG and packs each into a data URL, so the samples need no
 * picture file and no request. The size and the view box use the same numbers, which makes one
 * drawing unit one pixel at natural size. The encoding is required: a bare "#" starts the fragment
 * of a URL, so the first colour would cut the picture short, whereas "#dde6ec" travels as
 * "%23dde6ec". Both pictures are built once, when the module loads.
 */
const svgDataUrl = (width: number, height: number, drawing: string) =>
  `data:image/svg+xml,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${drawing}</svg>`,
  )}`;

/** A drawn portrait, centred so that a square, a circle or a tall frame can crop it. */
export const samplePortrait = svgDataUrl(
  720,
  720,
  `<rect width="720" height="720" fill="#dde6ec"/>
  <circle cx="360" cy="340" r="285" fill="#e9eff3"/>
  <circle cx="360" cy="128" r="66" fill="#1f1715"/>
  <ellipse cx="360" cy="284" rx="140" ry="152" fill="#271d1a"/>
  <path d="M96 720c8-118 62-162 196-196h136c134 34 188 78 196 196z" fill="#27415a"/>
  <path d="M300 522h120l6 198H294z" fill="#f7f5f1"/>
  <path d="M312 420h96v96c0 34-24 66-48 78-24-12-48-44-48-78z" fill="#a06a47"/>
  <path d="M312 430h96v44c-30 26-66 26-96 0z" fill="#8b5839"/>
  <path d="M306 510l-58 34 20 70 26 8-14 30 62 68h14zM414 510l58 34-20 70-26 8 14 30-62 68h-14z" fill="#1d3348"/>
  <ellipse cx="247" cy="330" rx="16" ry="26" fill="#a06a47"/><ellipse cx="473" cy="330" rx="16" ry="26" fill="#a06a47"/>
  <circle cx="246" cy="364" r="8" fill="#e3b653"/><circle cx="474" cy="364" r="8" fill="#e3b653"/>
  <path d="M248 296c0-76 48-122 112-122s112 46 112 122c0 96-52 168-112 168s-112-72-112-168z" fill="#b17a54"/>
  <path d="M240 312c-10-100 44-156 120-156s130 56 120 156c-14-52-44-84-84-104-34 36-122 36-156 104z" fill="#271d1a"/>
  <g fill="none" stroke-linecap="round">
    <path d="M288 290q24-14 48-3M384 287q24-11 48 3" stroke="#271d1a" stroke-width="7"/>
    <path d="M342 366q18 14 36 0" stroke="#8b5839" stroke-width="6"/>
    <path d="M293 319q20-17 40 0M387 319q20-17 40 0" stroke="#1f1715" stroke-width="5"/>
  </g>
  <circle cx="314" cy="320" r="10" fill="#1f1715"/><circle cx="406" cy="320" r="10" fill="#1f1715"/>
  <path d="M320 396q40 6 80 0-12 32-40 32t-40-32z" fill="#8c3f38"/>
  <path d="M329 400q31 5 62 0-10 14-31 14t-31-14z" fill="#fff"/>`,
);

/**
 * There is no background shape, unlike the portrait, so the page shows through. The path needs
 * fill "none", because SVG fills shapes in black by default. The last stroke runs from x 62 to 62
 * + 226 = 288, within the width of 320.
 */
export const sampleSignature = svgDataUrl(
  320,
  160,
  `<path d="M24 122c18-30 34-74 30-92-10 10-16 66-12 96m-22-46c24-8 50-10 70-10m0-38c-8 26-14 66-10 88 10-2 18-26 28-26-10 6-10 24-2 22s12-16 14-22c-2 12 0 22 8 20s10-22 18-20c6 4 0 20 8 20 16-4 34-60 28-78-12 8-12 62-4 76 8 4 14-22 24-22-8 8-6 22 4 18s14-20 22-18c4 6 2 16 12 14 14-2 36-14 54-24M62 142c70-16 150-20 226-16" fill="none" stroke="#1e2f6b" stroke-width="3.5" stroke-linecap="round" stroke-linejoin="round"/>`,
);
