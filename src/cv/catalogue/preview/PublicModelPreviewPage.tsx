/*
 * Shows the public page of one model, chosen by the `modelId` in the route. The id is looked up in
 * the catalogue, then the same entry feeds the header, the live preview and the guide below it.
 * The main button sends the visitor to the editor with that model selected.
 */
import { useState } from "react";
import { cvModelsPath } from "@/core/navigation/appPaths";
import { notFound } from "@/core/navigation/routes/routeErrors";
import { useWorkspaceParams, useWorkspaceRouter } from "@/core/navigation/workspaceNavigation";
import { Button } from "@/ui/buttons/Button";
import { Checkbox } from "@/ui/inputs/Checkbox";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { useExactDocumentTitle } from "@/ui/page/header/useDocumentTitle";
import { findPublicModel, getPublicModelCreateHref, type PublicModelEntry } from "../publicModels";
import { ModelPreviewFrame } from "./ModelPreviewFrame";
import { PublicModelGuide } from "./PublicModelGuide";

/**
 * `DemoPreview` is keyed by the entry's id, so moving to a related model mounts a new one and the
 * photo box is ticked again.
 */
const PublicModelPreviewPage = () => {
  const router = useWorkspaceRouter();
  // The lines below read `entry` without a check, so `notFound` must not return.
  const entry = findPublicModel(useWorkspaceParams().modelId) ?? notFound();
  // Sets the tab title in full; `PageHeader` gets `manageDocumentTitle={false}` so that it leaves
  // this title alone.
  useExactDocumentTitle(`${entry.pageTitle} | TASMIO`);

  return (
    <PageHeader
      titre={entry.pageTitle}
      infos={entry.description}
      manageDocumentTitle={false}
      backHref={cvModelsPath}
      action={
        <Button
          look="main"
          aria-label="Utiliser ce modèle"
          onClick={() => router.push(getPublicModelCreateHref(entry))}
        >
          <span>
            Utiliser<span className="max-sm:hidden"> ce modèle</span>
          </span>
        </Button>
      }
    >
      <DemoPreview key={entry.id} entry={entry} />
      <PublicModelGuide model={entry} />
    </PageHeader>
  );
};

/**
 * Holds the photo choice for the preview. The checkbox exists only for CVs, so for the other types
 * the value stays true and goes unused.
 */
const DemoPreview = ({ entry }: { entry: PublicModelEntry }) => {
  const [withPhoto, setWithPhoto] = useState(true);
  return (
    <section aria-label={`Aperçu du modèle ${entry.name}`} className={`pb-8 ${entry.type === "cv" ? "" : "pt-4"}`}>
      <div data-tasmio-model-preview={entry.id} className="mx-auto w-full max-w-[210mm]">
        {entry.type === "cv" && (
          <div className="flex justify-end">
            <Checkbox label="Avec photo" value={withPhoto} onChange={setWithPhoto} />
          </div>
        )}
        <ModelPreviewFrame entry={entry} withPhoto={withPhoto} />
      </div>
    </section>
  );
};

export default PublicModelPreviewPage;
