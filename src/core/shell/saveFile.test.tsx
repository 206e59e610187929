import { Filesystem } from "@capacitor/filesystem";
import { afterEach, expect, test, vi } from "vitest";
import { offerDownload } from "./offerDownload";
import { saveFile, saveFileOnDevice } from "./saveFile";
import { standInPlugins } from "./shellPlugins";

vi.mock("./offerDownload", () => ({ offerDownload: vi.fn() }));
vi.mock("@capacitor/filesystem", () => ({
  Directory: { Cache: "CACHE" },
  Filesystem: { writeFile: vi.fn(async () => ({ uri: "file://facture" })), appendFile: vi.fn() },
}));

const exportDocument = vi.fn(async () => {});
standInPlugins.BrevantilDocuments = { export: exportDocument };

afterEach(() => vi.clearAllMocks());

test.each([
  [0, [0]],
  [786_432, [786_432]],
  [2_097_153, [786_432, 786_432, 524_289]],
])("a file of %i bytes is written in slices of %j, then handed over once", async (size, slices) => {
  const content = "0123456789".repeat(size / 10 + 1).slice(0, size);

  await saveFileOnDevice(new Blob([content]), "facture.pdf");

  const writes = [...vi.mocked(Filesystem.writeFile).mock.calls, ...vi.mocked(Filesystem.appendFile).mock.calls];
  const written = writes.map(([{ data }]) => atob(String(data)));
  expect(written.map(({ length }) => length)).toEqual(slices);
  expect(written.join("")).toBe(content);
  expect(exportDocument).toHaveBeenCalledExactlyOnceWith({
    uri: "file://facture",
    filename: "facture.pdf",
    mimeType: "application/octet-stream",
  });
});

test.each(["", " facture.pdf", "../facture.pdf", "a\\b.pdf", "a\tb.pdf"])("the name %j is refused", (name) =>
  expect(saveFile(new Blob(), name)).rejects.toThrow("Le nom du fichier est invalide."),
);

test("without a device the browser offers the file as a download", async () => {
  const blob = new Blob(["a"]);
  await saveFile(blob, "facture de mars.pdf");
  expect(offerDownload).toHaveBeenCalledExactlyOnceWith(blob, "facture de mars.pdf");
});
