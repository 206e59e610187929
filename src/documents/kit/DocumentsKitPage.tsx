import { Download } from "lucide-react";
import { useMemo, useState } from "react";
import { useRouter, useSearchParams } from "@/core/navigation/routerHooks";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { Button } from "@/ui/buttons/Button";
import { useAction } from "@/ui/data/useAction";
import { Select } from "@/ui/inputs/Select";
import { createLetterDocumentDefinition } from "../letters/createLetterDocumentDefinition";
import { createTasmioDocumentDefinition } from "../model/createTasmioDocumentDefinition";
import { cvModelCatalog } from "../model/cvModelCatalog";
import { documentPdfFileName, exportDocumentPdf } from "../pdf/exportDocumentPdf";
import { useDownloadCv } from "../pdf/useDownloadCv";
import { DocumentPreview } from "../preview/DocumentPreview";
import { documentModels } from "../records/documentModels";
import { type CvSampleName, cvSampleNames, sampleCv } from "../samples/cvSamples";
import { sampleJobRequest, sampleLetter } from "../samples/letterSamples";

/** The demo CV and the demo letter of the Café, under whose id the PDFs of the samples are asked for. */
const demoRecordId = 1;
const letterPrefix = "lettre-";
const requestPrefix = "demande-";

const modelOptions = [
  ...cvModelCatalog.map(({ id }) => ({ value: id, label: `CV ${id}` })),
  ...documentModels.map(({ model }) => ({ value: letterPrefix + model, label: `Lettre ${model}` })),
  ...documentModels.map(({ model }) => ({ value: requestPrefix + model, label: `Demande ${model}` })),
];
const sampleOptions = cvSampleNames.map((name) => ({ value: name, label: name }));
const zoomOptions = ["0.45", "0.75", "1", "1.5"].map((value) => ({ value, label: value }));

/**
 * Every model with a made-up document, and its real PDF: `?model=ats|lettre-moderne|…&sample=short|long|hostile&zoom=…`.
 * A CV also takes `photo`, a stored path, `couleur`, and `experiences`, how many it lists.
 */
const DocumentsKitPage = () => {
  const router = useRouter();
  const query = useSearchParams();
  const model = query.get("model") ?? "classique";
  const sample = cvSampleNames.find((name) => name === query.get("sample")) ?? "short";
  const zoom = query.get("zoom") ?? "1";
  const photo = query.get("photo");
  const couleur = query.get("couleur");
  const experiences = query.get("experiences");

  const { cv, definition } = useMemo(
    () => buildSample(model, sample, { photo, couleur, experiences }),
    [model, sample, photo, couleur, experiences],
  );

  const [root, setRoot] = useState<HTMLElement | null>(null);
  const { downloadCv, isDownloading } = useDownloadCv();
  const letterExport = useAction(exportDocumentPdf);
  const download = () => {
    if (!root) return;
    // Only for the file's name, where the hostile sample's own would be refused.
    const title = `${model} ${sample}`;
    if (cv) {
      const dataCv = { ...cv, id: demoRecordId, content: { ...cv.content, nom: title } };
      return downloadCv({ dataCv, resolveCvRootElement: () => root });
    }
    const filename = documentPdfFileName({ titre: title });
    return letterExport.run({ documentId: demoRecordId, rootEl: root, title, filename });
  };

  const choose = (name: string) => (value: string) => {
    const next = new URLSearchParams(query);
    next.set(name, value);
    router.replace(`/kit/documents?${next}`);
  };

  return (
    <div className="mx-auto flex max-w-[1200px] flex-col gap-6 p-4 sm:p-6">
      <h1 className="font-semibold text-2xl">Documents</h1>
      <div className="grid grid-cols-2 items-end gap-3 md:grid-cols-5">
        <Select mode="label" label="Modèle" value={model} options={modelOptions} onChange={choose("model")} />
        <Select mode="label" label="Exemple" value={sample} options={sampleOptions} onChange={choose("sample")} />
        <Select mode="label" label="Zoom" value={zoom} options={zoomOptions} onChange={choose("zoom")} />
        <PayingEspaceSelect />
        <Button
          look="main"
          className="max-md:col-span-2"
          icon={Download}
          busy={isDownloading || letterExport.isPending}
          onClick={download}
        >
          Télécharger le PDF
        </Button>
      </div>
      <section
        ref={setRoot}
        aria-label="Aperçu du document"
        // biome-ignore lint/a11y/noNoninteractiveTabindex: the keyboard must be able to scroll it
        tabIndex={0}
        className="flex justify-center-safe overflow-x-auto p-px"
      >
        <DocumentPreview definition={definition} zoom={Number(zoom)} />
      </section>
    </div>
  );
};

type CvSettings = Record<"photo" | "couleur" | "experiences", string | null>;

const buildSample = (model: string, sample: CvSampleName, { photo, couleur, experiences }: CvSettings) => {
  if (model.startsWith(letterPrefix)) {
    const letter = sampleLetter(model.slice(letterPrefix.length), sample);
    return { cv: null, definition: createLetterDocumentDefinition(letter) };
  }
  if (model.startsWith(requestPrefix))
    return {
      cv: null,
      definition: createLetterDocumentDefinition(sampleJobRequest(model.slice(requestPrefix.length))),
    };
  const { content, ...settings } = sampleCv(model, sample);
  const cv = { ...settings, content: { ...content, photo: photo ?? content.photo } };
  if (couleur) cv.render.couleurCv = couleur;
  if (experiences) cv.content.experiences = Array(Number(experiences)).fill(content.experiences[0]);
  return { cv, definition: createTasmioDocumentDefinition(cv) };
};

const PayingEspaceSelect = () => {
  const { espaces, contexte, selectEspace } = useEspaceActive();
  const select = useAction((espaceId: string) => selectEspace(Number(espaceId)));
  return (
    <Select
      mode="label"
      label="Espace qui paie le PDF"
      placeholder={espaces.length > 0 ? "Choisir" : "Connectez-vous"}
      value={String(contexte?.espace.espaceId ?? "")}
      options={espaces.map(({ espaceId, nom }) => ({ value: String(espaceId), label: nom }))}
      onChange={select.run}
    />
  );
};

export default DocumentsKitPage;
