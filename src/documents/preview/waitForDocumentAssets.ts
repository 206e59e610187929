/** Waits until the measuring pages can be trusted: displayed, with their fonts and pictures. */
export const waitForDocumentAssets = async (host: HTMLElement, signal: AbortSignal) => {
  await untilDisplayed(host, signal);
  await document.fonts.ready;
  await Promise.all([...host.querySelectorAll("img")].map(decode));
  await nextFrame();
  await nextFrame();
  await untilDisplayed(host, signal);
};

export const isImageUsable = (image: HTMLImageElement) =>
  image.complete && image.currentSrc !== "" && image.naturalWidth > 0 && image.naturalHeight > 0;

/** Under `display: none` everything measures 0 and seems to fit. Measuring also starts the loading of the fonts. */
const untilDisplayed = (host: HTMLElement, signal: AbortSignal) =>
  new Promise<void>((resolve) => {
    if (host.offsetWidth > 0 || signal.aborted) return resolve();
    const finish = () => {
      observer.disconnect();
      resolve();
    };
    const observer = new ResizeObserver(() => host.offsetWidth > 0 && finish());
    observer.observe(host);
    signal.addEventListener("abort", finish);
  });

/** A picture can be lost on the way: it is asked for again, after these pauses. */
const retryDelaysMs = [500, 2000, 5000];

const load = async (image: HTMLImageElement, attempt = 0): Promise<void> => {
  try {
    await image.decode();
  } catch (error) {
    const delay = retryDelaysMs[attempt];
    if (delay === undefined || image.src.startsWith("data:")) throw error;
    await new Promise((resolve) => setTimeout(resolve, delay));
    image.setAttribute("src", image.src);
    return load(image, attempt + 1);
  }
};

const decode = async (image: HTMLImageElement) => {
  const subject = `L’image du document « ${image.alt} »`;
  image.loading = "eager";
  try {
    await load(image);
  } catch (error) {
    throw new Error(
      error instanceof Error
        ? `${subject} n’a pas pu être décodée : ${error.message}`
        : `${subject} a produit une erreur de décodage invalide.`,
    );
  }
  if (!isImageUsable(image)) throw new Error(`${subject} est incomplète.`);
};

const nextFrame = () => new Promise(requestAnimationFrame);
