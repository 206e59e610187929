/** Drawing and networking inside the browser's own process: the tests are bound by the CPU, and this spares some of it. */
export const leanChromium = ["--disable-gpu", "--in-process-gpu", "--enable-features=NetworkServiceInProcess2"];

/** A test ends before optimised code would repay its compilation; a measurement doesn't. */
export const noOptimizer = "--js-flags=--no-maglev --no-turbofan";
