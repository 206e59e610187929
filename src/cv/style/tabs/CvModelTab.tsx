/*
 * Offers the main colour of the CV and the catalogue of models. A colour is applied at once as a
 * small patch to `render`. A model goes through `useAction` with a confirmation, because
 * `switchCvModel` works on the whole CV and the dialog warns that style, order, columns and
 * margins will change.
 */
import { Image } from "@/core/navigation/Image";
import type { CvModel } from "@/documents/model/cvModel";
import { cvModelCatalog } from "@/documents/model/cvModelCatalog";
import { getCataloguePicture, getModelThumbnail } from "@/documents/model/modelThumbnails";
import { cvModelDefaultConfigs } from "@/documents/records/cvDefaults";
import { CardAccueil } from "@/ui/cards/CardAccueil";
import { CardAccueilGrid } from "@/ui/cards/CardAccueilGrid";
import { useAction } from "@/ui/data/useAction";
import { CvColorSwatches } from "../controls/CvColorSwatches";
import { ToolCard } from "../controls/ToolCard";
import { type CvTabProps, switchCvModel } from "../cvStylePatch";

/**
 * The models' default colours come first, then the extra ones. The `Set` drops repeats and keeps
 * the first place of each, but it compares exact text: the same colour in lower case would appear
 * twice.
 */
const cvColorSuggestions = [
  ...new Set([
    ...Object.values(cvModelDefaultConfigs).map(({ render }) => render.couleurCv),
    ...["#0C4A6E", "#4B5563", "#374151", "#6B7280", "#2F4F4F", "#064E3B", "#2C1810", "#000000", "#ECE9E1", "#D2D3D5"],
  ]),
];

export const CvModelTab = ({ cv, updateCv }: CvTabProps) => {
  // Computes the switch from the CV received at update time, since the one of this render may be
  // out of date once the user has confirmed.
  const switchModel = useAction(async ({ id }: CvModel) => updateCv((latest) => switchCvModel(latest, id)), {
    confirm: ({ name }) => ({
      title: "Appliquer la configuration du modèle ?",
      text: `Le modèle ${name} appliquera son style, son ordre, ses colonnes et ses marges par défaut.`,
      confirmButtonText: "Appliquer",
    }),
  });
  return (
    <>
      <ToolCard title="Modèle & Couleur">
        <CvColorSwatches
          colors={cvColorSuggestions}
          selected={cv.render.couleurCv}
          onSelect={(couleurCv) => updateCv({ render: { couleurCv } })}
        />
      </ToolCard>
      <CardAccueilGrid variant="thumbnail">
        {cvModelCatalog.map((model) => (
          <CvModelCard key={model.id} model={model} isCurrent={model.id === cv.modelCv} onSelect={switchModel.run} />
        ))}
      </CardAccueilGrid>
    </>
  );
};

type CvModelCardProps = { model: CvModel; isCurrent: boolean; onSelect: (model: CvModel) => void };

/**
 * The width and height give the browser the picture's proportions, so the grid doesn't jump as
 * lazy images load.
 */
const CvModelCard = ({ model, isCurrent, onSelect }: CvModelCardProps) => (
  <CardAccueil
    eyebrow="Modèle de CV"
    title={model.name}
    fields={[{ label: "Usage", value: "CV professionnel personnalisable" }]}
    mediaVariant="document"
    media={
      <Image
        src={getModelThumbnail(model.id)}
        // The small picture is enough for a card: the 13 large ones weigh 4 MB, and 32 MB each once decoded.
        srcSet={getCataloguePicture("cv", model.id).src}
        alt={`Aperçu du modèle ${model.name}`}
        width={794}
        height={1123}
        loading="lazy"
        decoding="async"
      />
    }
    primaryAction={{
      label: isCurrent ? "Modèle actuel" : "Utiliser ce modèle",
      className: isCurrent ? "btn-principal" : undefined,
      disabled: isCurrent,
      // Hands over the whole model: the dialog needs its name, the switch its id.
      onClick: () => onSelect(model),
    }}
  />
);
