/** A logo whose server doesn’t answer must not keep the tickets from being printed. */
const logoWaitMs = 3000;

/** Opens the print dialog for a sheet of `WifiVoucherPrintCards`, once its pictures can be drawn. */
export const printSheet = async (sheet: HTMLElement | null, signal?: AbortSignal) => {
  if (!sheet) return;
  await Promise.allSettled(
    [...sheet.querySelectorAll("img")].map((image) =>
      image.src.startsWith("data:")
        ? image.decode()
        : Promise.race([image.decode(), new Promise((resolve) => setTimeout(resolve, logoWaitMs))]),
    ),
  );
  await new Promise(requestAnimationFrame);
  if (signal?.aborted || !sheet.isConnected) return;
  // The last sheet of the body is the one that prints.
  document.body.append(sheet);
  window.print();
};
