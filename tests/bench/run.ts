import { readdirSync } from "node:fs";
import { startApplication } from "../helpers/application";
import buildApplication from "../helpers/buildApplication";
import { median, type Scenario } from "./scenario";

const runs = 3;

/** Each run has its own platform and browser, so that no size inherits the data or the warm caches of another. */
const play = async ({ measure }: Scenario, size: number) => {
  const application = await startApplication();
  try {
    const time = await measure(application, size);
    const [pageError] = application.pageErrors;
    if (pageError) throw pageError;
    return time;
  } finally {
    await application.close();
  }
};

/** Prints a scenario's line, and tells whether it is within its limit. */
const compareSizes = async (scenario: Scenario) => {
  const { name, unit, sizes, limit } = scenario;
  const smallTimes: number[] = [];
  const largeTimes: number[] = [];
  for (let run = 0; run < runs; run += 1) {
    smallTimes.push(await play(scenario, sizes[0]));
    largeTimes.push(await play(scenario, sizes[1]));
  }
  const [small, large] = [median(smallTimes), median(largeTimes)];
  const isWithinLimit = large / small <= limit;
  console.log(
    `${isWithinLimit ? "ok  " : "SLOW"} ${name}: ${small.toFixed(1)} ms at ${sizes[0]} ${unit}, ` +
      `${large.toFixed(1)} ms at ${sizes[1]}, ratio ${(large / small).toFixed(2)}, limit ${limit}`,
  );
  return isWithinLimit;
};

// `npm run bench -- search` plays only the files with that word in their name.
const [word = ""] = process.argv.slice(2);
const files = readdirSync(import.meta.dirname).filter((file) => file.endsWith(".bench.ts") && file.includes(word));
if (files.length === 0) throw new Error(`No scenario matches "${word}".`);

await buildApplication();
for (const file of files) {
  const { default: scenario }: { default: Scenario } = await import(`./${file}`);
  if (!(await compareSizes(scenario))) process.exitCode = 1;
}
