/**
 * Draws the scene behind a poster or a backdrop as a string of SVG shapes. drawScene picks one
 * drawing by the words of the title, else by the genres, else falls back to the initial, and
 * paints it over a sky. The drawings share the canvas: they place things by parts of its width and
 * height, as it may be upright or wide, and paint from back to front. Random numbers come from one
 * sequence, so the number and order of calls to random decide what a given picture looks like.
 */
export type Canvas = {
  width: number;
  height: number;
  sky: string;
  middle: string;
  front: string;
  light: string;
  accent: string;
  /** The next number from 0 to 1. */
  random: () => number;
  /** The title's first letter. */
  letter: string;
};

type Draw = (canvas: Canvas) => string;

/**
 * Position and radius are rounded to whole units: a radius of 1.5 is written as 2.
 */
const disc = (x: number, y: number, radius: number, fill: string, more = "") =>
  `<circle cx="${x.toFixed()}" cy="${y.toFixed()}" r="${radius.toFixed()}" fill="${fill}" ${more}/>`;
const shape = (d: string, fill: string, more = "") => `<path d="${d}" fill="${fill}" ${more}/>`;
/**
 * Calls make in order of index, which matters when it takes random numbers.
 */
const range = <Item>(count: number, make: (index: number) => Item) =>
  Array.from({ length: count }, (_, index) => make(index));
const repeat = (count: number, draw: (index: number) => string) => range(count, draw).join("");
/**
 * Takes one number from the sequence. The result can equal the lower bound but stays below the
 * upper one as long as random stays below 1.
 */
const between = ({ random }: Canvas, least: number, most: number) => least + random() * (most - least);

/** A band of waves from this height to the bottom. */
const wave = ({ width, height }: Canvas, y: number, length: number, amplitude: number, shift: number, fill: string) =>
  shape(
    `M${-shift} ${y}q${length / 4} ${-amplitude} ${length / 2} 0${`t${length / 2} 0`.repeat(Math.ceil((width + shift) / length) * 2)}V${height}H0z`,
    fill,
  );

/**
 * The sun's disc reaches below the horizon, and the first wave, painted after it, hides that part.
 * The five bars of reflection lose 22 in width per row and start 11 further right, so they stay
 * centred under the sun: 140 wide, then 118, 96, 74 and 52.
 */
const sea: Draw = (canvas) => {
  const { width, height, light, accent, middle, front } = canvas;
  const horizon = height * 0.44;
  const sun = between(canvas, 0.3, 0.7) * width;
  // A wave starts to the left of the edge by its shift and repeats until it has passed the right
  // one. Here, on a width of 400, six half waves of 80 follow the first: 7 × 80 − 30 reaches 530.
  return `${disc(sun, horizon - height * 0.04, height * 0.16, accent)}
    ${wave(canvas, horizon, 160, 10, 30, middle)}
    ${repeat(5, (row) => `<rect x="${sun - 70 + row * 11}" y="${horizon + 16 + row * 17}" width="${140 - row * 22}" height="5" rx="3" fill="${light}" opacity=".6"/>`)}
    ${shape(`M${width * 0.24} ${height * 0.53}l14 18h56l18-18zM${width * 0.24 + 42} ${height * 0.53 - 8}v-86l44 78z`, light)}
    ${wave(canvas, height * 0.56, 120, 14, 80, front)}`;
};

const lighthouse: Draw = (canvas) => {
  const { width, height, light, accent, middle, front } = canvas;
  // The lamp's centre, from which the beam, the tower and the lantern are placed. The beam's far
  // end lies outside the left edge, and the last wave is painted over the tower's foot: on a
  // height of 600 the tower ends at 418 and that wave starts near 402.
  const [x, top] = [width * 0.66, height * 0.26];
  return `${repeat(26, () => disc(between(canvas, 0, width), between(canvas, 0, height * 0.5), 1.5, light))}
    ${shape(`M${x} ${top}L${-width * 0.2} ${top - 90}V${top + 110}z`, accent, 'opacity=".45"')}
    ${wave(canvas, height * 0.58, 220, 26, 60, middle)}
    ${shape(`M${x - 22} ${top + 22}h44l16 ${height * 0.4}h-76z`, light)}${shape(`M${x - 26} ${top + 80}h52l4 46h-60z`, accent)}
    ${shape(`M${x - 20} ${top + 22}v-34l20-20 20 20v34z`, front)}${disc(x, top, 11, accent)}
    ${wave(canvas, height * 0.67, 260, 40, 190, front)}`;
};

const hills: Draw = (canvas) => {
  const { width, height, light, middle, front, accent } = canvas;
  // A ridge runs through nine points, half a step off the edge: on a width of 400 they stand at
  // 25, 75 and so on up to 425, past the right side. Each point takes one random number and moves
  // the line up by at most 9% of the height or down by at most 7%.
  const ridge = (y: number, fill: string, more: string) =>
    shape(
      `M0 ${height}V${y}${range(9, (step) => `L${(step + 0.5) * (width / 8)} ${y + between(canvas, -0.09, 0.07) * height}`).join("")}V${height}z`,
      fill,
      more,
    );
  return `${disc(between(canvas, 0.25, 0.75) * width, height * 0.27, height * 0.13, light)}
    ${ridge(height * 0.42, middle, 'opacity=".45"')}${ridge(height * 0.52, middle, "")}${ridge(height * 0.64, front, "")}
    ${shape(`M${width * 0.5} ${height}q-90-${height * 0.16} 10-${height * 0.22}t-16-${height * 0.12}q60 ${height * 0.08} 16 ${height * 0.14}t60 ${height * 0.2}z`, accent, 'opacity=".85"')}`;
};

const baobabs: Draw = (canvas) => {
  const { width, height, light, middle, front, accent } = canvas;
  const ground = height * 0.61;
  // The tree is drawn around the foot of its trunk at 0,0, so scaling leaves the foot in place.
  // The foot sits 6 below the ground line, and the ground is painted afterwards in the same
  // colour, so the two merge.
  const tree = (x: number, scale: number) =>
    `<g transform="translate(${x} ${ground + 6}) scale(${scale})">${shape("M-26 0q10-120-4-190l-40-34 46 16 4-40 16 34 18-40 4 44 44-22-36 42q-14 70-2 190z", front)}
      ${repeat(6, (leaf) => `<ellipse cx="${-78 + leaf * 31}" cy="${-232 - (leaf % 2) * 22}" rx="34" ry="15" fill="${front}"/>`)}</g>`;
  // Takes no random number: with the same palette and size, this drawing comes out the same for
  // any picture.
  return `${disc(width * 0.5, ground - height * 0.1, height * 0.24, accent)}${disc(width * 0.5, ground - height * 0.1, height * 0.17, light, 'opacity=".5"')}
    ${wave(canvas, ground - 16, 300, 20, 60, middle)}${tree(width * 0.24, 0.85)}${tree(width * 0.68, 1.25)}${tree(width * 0.92, 0.6)}
    <rect y="${ground}" width="${width}" height="${height}" fill="${front}"/>`;
};

const city: Draw = (canvas) => {
  const { width, height, light, middle, front, accent } = canvas;
  // The columns are rounded up so that the last tower passes the right edge: a width of 400 takes
  // 7 towers of 59 in the back row and 6 of 77 in front.
  const towers = (fill: string, top: number, step: number, windows: string) =>
    repeat(Math.ceil(width / step), (column) => {
      // The top varies within 20% of the height below the given level, so the skyline is uneven.
      const [x, y] = [column * step, Math.round(height * between(canvas, top, top + 0.2))];
      // Eighteen window places in three columns and six rows, each lit with a chance of 4 in 10. A
      // random number is used up for unlit places too.
      const lit = repeat(18, (cell) =>
        canvas.random() < 0.4
          ? `<rect x="${x + 10 + (cell % 3) * ((step - 14) / 3)}" y="${y + 14 + Math.floor(cell / 3) * 24}" width="8" height="12" fill="${windows}"/>`
          : "",
      );
      // One unit wider than the step, so that no line of sky shows between neighbours. The full
      // height runs past the bottom edge, which cuts it off.
      return `<rect x="${x}" y="${y}" width="${step + 1}" height="${height}" fill="${fill}"/>${lit}`;
    });
  return `${disc(between(canvas, 0.2, 0.8) * width, height * 0.2, height * 0.09, light)}
    ${towers(middle, 0.2, 59, light)}${towers(front, 0.36, 77, accent)}`;
};

const planet: Draw = (canvas) => {
  const { width, height, light, middle, front, accent } = canvas;
  const [x, y, radius] = [width * 0.5, height * 0.38, height * 0.2];
  // Draws half of the ring. The flag "1" gives the upper half, painted before the planet and so
  // partly hidden by it; "0" gives the lower half, painted over it. Swapping the two calls would
  // turn the ring the other way round.
  const ring = (half: string) =>
    `<path d="M${x - radius * 1.7} ${y}a${radius * 1.7} ${radius * 0.42} 0 0 ${half} ${radius * 3.4} 0" fill="none" stroke="${accent}" stroke-width="13" transform="rotate(-18 ${x} ${y})"/>`;
  return `<rect width="${width}" height="${height}" fill="${front}"/>
    ${repeat(60, () => disc(between(canvas, 0, width), between(canvas, 0, height), between(canvas, 1, 3), light))}
    ${ring("1")}${disc(x, y, radius, middle)}${shape(`M${x - radius} ${y}a${radius} ${radius} 0 0 0 ${radius * 2} 0q-${radius} ${radius * 0.7}-${radius * 2} 0z`, front, `opacity=".4" transform="rotate(-18 ${x} ${y})"`)}${ring("0")}
    ${disc(width * 0.8, height * 0.13, height * 0.03, light)}`;
};

const encounter: Draw = (canvas) => {
  const { width, height, light, middle, accent, front } = canvas;
  const [radius, y] = [height * 0.2, height * between(canvas, 0.32, 0.4)];
  // Between 0.45 and 0.75 of the radius, so the two discs overlap without one covering the other.
  // It also keeps the square root below from getting a negative number.
  const gap = radius * between(canvas, 0.45, 0.75);
  const x = width / 2;
  // Half the height of the lens where the discs cross, by Pythagoras: with a radius of 120 and a
  // gap of 72, √(14400 − 5184) = 96. The lens's two arcs start and end at these points.
  const half = Math.sqrt(radius ** 2 - gap ** 2);
  return `${disc(x - gap, y, radius, middle)}${disc(x + gap, y, radius, accent)}
    ${shape(`M${x} ${y - half}A${radius} ${radius} 0 0 1 ${x} ${y + half}A${radius} ${radius} 0 0 1 ${x} ${y - half}z`, light)}
    <path d="M0 ${y + radius * 1.35}H${width}" stroke="${front}" stroke-width="3"/>`;
};

const doors: Draw = (canvas) => {
  const { width, height, light, middle, front, accent } = canvas;
  const floor = height * 0.62;
  // An upright rectangle standing on the floor, 2.7 times as high as half its width.
  const frame = (half: number, fill: string) =>
    shape(`M${width / 2 - half} ${floor}V${floor - half * 2.7}h${half * 2}V${floor}z`, fill);
  // The frames go from the largest to the smallest, each painted over the one before. The
  // innermost has a fixed half width of 46, so the height must stay above about 418 for the third
  // frame to surround it; at 540 that frame measures 59.
  return `<rect width="${width}" height="${height}" fill="${front}"/>${frame(height * 0.2, middle)}${frame(height * 0.15, front)}${frame(height * 0.11, middle)}${frame(46, accent)}
    ${shape(`M${width / 2 - 46} ${floor}h92l90 ${height}h-272z`, accent, 'opacity=".5"')}
    ${disc(width / 2, floor - 62, 9, front)}${shape(`M${width / 2 - 12} ${floor + 4}l3-54q9-8 18 0l3 54z`, front)}
    ${disc(width / 2 + 32, floor - 55, 4, light)}`;
};

/**
 * The letter is written into the SVG text without escaping, so the test for a letter also keeps
 * out characters such as an ampersand. A title that starts with a digit or a quotation mark gets
 * the bars and the disc with an empty text.
 */
const initial: Draw = ({ width, height, letter, accent, middle, light }) =>
  `${disc(width * 0.72, height * 0.2, height * 0.11, accent)}
    <text x="${width / 2}" y="${height * 0.66}" font-size="${height * 0.86}" font-weight="900" text-anchor="middle" font-family="Inter, Roboto, Arial, sans-serif" fill="${middle}">${/\p{L}/u.test(letter) ? letter : ""}</text>
    ${repeat(3, (row) => `<rect x="0" y="${height * (0.3 + row * 0.09)}" width="${width * (0.34 + row * 0.1)}" height="9" fill="${light}"/>`)}`;

const rays: Draw = (canvas) => {
  const { width, height, middle, light, front, accent } = canvas;
  const [x, y] = [width / 2, height * 0.37];
  // Twelve wedges stand 30 degrees apart and are about 15 degrees wide, so rays and gaps are
  // nearly equal. They reach 1.2 widths from the centre, beyond the corners of both the upright
  // and the wide format.
  return `<g transform="translate(${x} ${y}) rotate(${between(canvas, 0, 15)})">${repeat(12, (ray) => shape(`M0 0L${width * 1.2} -${width * 0.16}V${width * 0.16}z`, middle, `transform="rotate(${ray * 30})"`))}</g>
    ${disc(x, y, height * 0.19, accent)}${disc(x, y, height * 0.15, light)}
    ${shape(`M${x - 62} ${y + 40}q0 22 20 22h84q20 0 20-22v-24l-24-40h-76l-24 40z`, front)}${shape(`M${x - 30} ${y - 14}h60l14 26h-88z`, light)}
    ${disc(x - 34, y + 60, 15, front)}${disc(x + 34, y + 60, 15, front)}${disc(x - 44, y + 30, 6, accent)}${disc(x + 44, y + 30, 6, accent)}`;
};

const eye: Draw = (canvas) => {
  const { width, height, middle, light, front, accent } = canvas;
  // The smaller of the two limits wins, so the eye fits both formats: 168 for 400 × 600, where the
  // width decides, and 194.4 for 960 × 540, where the height does.
  const [x, y, half] = [width / 2, height * 0.36, Math.min(width * 0.42, height * 0.36)];
  // The rings shrink from 1.9 to 0.7 times the half width while their opacity grows from 0.25 to
  // 0.85.
  return `${repeat(7, (ring) => `<circle cx="${x}" cy="${y}" r="${half * 1.9 - ring * half * 0.2}" fill="none" stroke="${middle}" stroke-width="3" opacity="${0.25 + ring * 0.1}"/>`)}
    ${shape(`M${x - half} ${y}Q${x} ${y - half * 1.1} ${x + half} ${y}Q${x} ${y + half * 1.1} ${x - half} ${y}z`, light)}
    ${disc(x, y, half * 0.43, middle)}${disc(x, y, half * 0.22, front)}${disc(x + half * 0.13, y - half * 0.15, half * 0.09, accent)}`;
};

const flower: Draw = (canvas) => {
  const { width, height, middle, light, front, accent } = canvas;
  const [x, y, long] = [width * 0.5, height * 0.33, height * 0.2];
  // Gives 6 to 10 petals. Each is drawn above the centre and then turned around it by its share of
  // 360 degrees, so with 8 petals the step is 45.
  const petals = 6 + Math.floor(canvas.random() * 5);
  return `<path d="M${x} ${y}q-34 ${height * 0.25} 6 ${height * 0.5}" fill="none" stroke="${front}" stroke-width="9"/>
    ${shape(`M${x - 6} ${height * 0.62}q90-90 130-70-10 70-130 70z`, front)}
    ${repeat(petals, (petal) => `<ellipse cx="${x}" cy="${y - long * 0.62}" rx="${long * 0.27}" ry="${long * 0.56}" fill="${petal % 2 ? middle : accent}" transform="rotate(${(petal * 360) / petals} ${x} ${y})"/>`)}
    ${disc(x, y, long * 0.25, light)}`;
};

const creature: Draw = (canvas) => {
  const { width, height, middle, light, front, accent } = canvas;
  const [x, y, half] = [width / 2, height * 0.34, height * 0.2];
  // Short or long ears, with even chances.
  const ears = canvas.random() < 0.5 ? 0.5 : 0.95;
  // The side is −1 for left and 1 for right, which mirrors the offsets. The pupil's offset is
  // slightly smaller than that of the white, so both eyes look a little inward.
  const eyeAt = (side: number) =>
    `${disc(x + side * half * 0.36, y + 8, half * 0.23, light)}${disc(x + side * half * 0.32, y + 12, half * 0.11, front)}`;
  return `${disc(width * 0.16, height * 0.14, height * 0.06, light)}
    ${[-1, 1].map((side) => `<ellipse cx="${x + side * half * 0.62}" cy="${y - half * 0.75}" rx="${half * 0.24}" ry="${half * ears}" fill="${middle}" transform="rotate(${side * 18} ${x + side * half * 0.62} ${y})"/>`).join("")}
    ${shape(`M${x - half} ${height}V${y}a${half} ${half} 0 0 1 ${half * 2} 0V${height}z`, middle)}
    ${eyeAt(-1)}${eyeAt(1)}<path d="M${x - 26} ${y + half * 0.46}q26 24 52 0" fill="none" stroke="${front}" stroke-width="7" stroke-linecap="round"/>
    ${disc(x - half * 0.68, y + half * 0.42, half * 0.12, accent)}${disc(x + half * 0.68, y + half * 0.42, half * 0.12, accent)}
    ${wave(canvas, height * 0.62, 150, 34, 40, front)}`;
};

const strata: Draw = (canvas) => {
  const { width, height, middle, light, front, accent } = canvas;
  // Nine waves start 5% of the height apart, from 26% down to 66%, and each covers what lies below
  // its line. They flatten from 50 to 18 and shift further left, so the crests don't line up. The
  // colours repeat in threes and the ninth is the front colour, which therefore fills the bottom,
  // as in the band under a poster's title.
  return `${disc(width * 0.7, height * 0.2, height * 0.1, accent)}${repeat(9, (layer) =>
    wave(
      canvas,
      height * (0.26 + layer * 0.05),
      width * 0.9,
      50 - layer * 4,
      30 + layer * 26,
      [middle, light, front][layer % 3] ?? front,
    ),
  )}`;
};

const umbrella: Draw = (canvas) => {
  const { width, height, middle, light, front, accent } = canvas;
  const [x, y, half] = [width / 2, height * 0.42, height * 0.2];
  // Three scallops of twice this width lead back along the canopy's lower edge: on a height of
  // 600, half is 120 and 3 × 80 closes the 240 exactly. The middle panel spans one scallop.
  const scallop = half / 3;
  // The drops can start past the right edge and above the top, because each falls 14 to the left
  // and 38 down.
  return `${repeat(46, () => {
    const [left, top] = [between(canvas, 0, width * 1.1), between(canvas, -0.1, 0.75) * height];
    return `<path d="M${left} ${top}l-14 38" stroke="${light}" stroke-width="3" stroke-linecap="round" opacity=".7"/>`;
  })}
    <path d="M${x} ${y - half}v${half * 1.9}q0 22-20 22t-20-20" fill="none" stroke="${front}" stroke-width="8" stroke-linecap="round"/>
    ${shape(`M${x - half} ${y}a${half} ${half} 0 0 1 ${half * 2} 0${`q${-scallop} ${-scallop * 0.7} ${-scallop * 2} 0`.repeat(3)}z`, accent)}
    ${shape(`M${x - scallop} ${y}q0-${half * 0.7} ${scallop}-${half}q${scallop} ${half * 0.3} ${scallop} ${half}q${-scallop} ${-scallop * 0.7} ${-scallop * 2} 0z`, middle)}`;
};

const road: Draw = (canvas) => {
  const { width, height, middle, light, front, accent } = canvas;
  const [x, horizon] = [between(canvas, 0.35, 0.65) * width, height * 0.38];
  return `${disc(x, horizon, height * 0.17, accent)}<rect y="${horizon}" width="${width}" height="${height}" fill="${middle}"/>
    ${shape(`M${x - 5} ${horizon}h10L${width * 0.95} ${height}H${width * 0.05}z`, front)}
    ${repeat(5, (dash) => {
      const [y, half] = [horizon + 8 + dash ** 2 * 13, 1 + dash * 1.6];
      return `<rect x="${x - half}" y="${y}" width="${half * 2}" height="${8 + dash * 8}" fill="${light}"/>`;
    })}${repeat(4, (post) => `<path d="M${x + 40 + post * post * 24} ${horizon + 6 + post * 14}v-${30 + post * 34}m-${8 + post * 5} 8h${16 + post * 10}" stroke="${front}" stroke-width="${2 + post}"/>`)}`;
};

/** What a title speaks of, as far as there is a drawing of it. */
const subjects: [words: RegExp, draw: Draw][] = [
  [/lémurien|caméléon|baleine qui|capitaine|école|ménage/i, creature],
  [/phare|signal|cap d’|appel/i, lighthouse],
  [/parapluie|pluie|orage|cyclone|mouillé/i, umbrella],
  [/glycine|vanille|girofle|vétiver|fleur|jardin|printemps|tsubaki|mandarine/i, flower],
  [/marées?|baleine|pirate|port-|archipel|océan|digue|vagues?/i, sea],
  [/lune|orbite|astres|fusée|colosse|lumière|korrigane/i, planet],
  [/baobab|brousse/i, baobabs],
  [/taxi-|taxi pour|virages|kilomètres|facteur|tortillard|dernier train/i, road],
  [/maison|porte|auberge|ombres?|dispensaire|fantôme/i, doors],
  [/taxis?|brigade/i, rays],
  [/métro|toit|colocation|canal|juge|cartographe/i, city],
];

/**
 * The keys must match the genres' names exactly, accents included. A genre that is missing here
 * offers no drawing, and the choice falls to the work's other genres or to the initial.
 */
const scenesByGenre: Record<string, Draw[]> = {
  Animation: [creature],
  Aventure: [hills, road, sea],
  Comédie: [initial, rays],
  Documentaire: [strata, road],
  Drame: [encounter, hills, sea],
  Familial: [creature],
  Fantastique: [flower, lighthouse],
  Histoire: [strata, hills],
  Horreur: [doors, eye],
  Mystère: [eye, doors],
  Policier: [city, eye],
  Romance: [encounter],
  "Science-Fiction": [planet],
  Thriller: [eye, city],
  Western: [road, hills],
};

/** A picture that suits the title, or else the genres. */
export const drawScene = (canvas: Canvas, title: string, genres: string[]) => {
  // A drawing offered by two genres is listed twice and is more likely: Drame with Romance gives
  // encounter 2 chances in 4.
  const suited = genres.flatMap((genre) => scenesByGenre[genre] ?? []);
  // The first matching subject wins, so the order of that table counts: "baleine qui" must stand
  // before "baleine", and "taxi-" before plain "taxi". The words also match inside longer ones. A
  // random number is taken here just when no subject matches; with no suited drawing the index is
  // 0, finds nothing, and initial is used.
  const draw =
    subjects.find(([words]) => words.test(title))?.[1] ??
    suited[Math.floor(canvas.random() * suited.length)] ??
    initial;
  return `<rect width="${canvas.width}" height="${canvas.height}" fill="${canvas.sky}"/>${draw(canvas)}`;
};
