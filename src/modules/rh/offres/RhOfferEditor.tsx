/*
 * Lays out the form next to a live preview of what is being typed. Both panels stay mounted, and
 * on a narrow container the chosen tab only decides which one CSS hides, so switching tabs loses
 * no input. The preview combines the form's values with the company's identity and the poster,
 * which is held outside the form.
 */
import { type PropsWithChildren, useState } from "react";
import { useWatch } from "react-hook-form";
import { Menu } from "@/ui/menu/Menu";
import { type RhPoster, rhOfferCompanyIdentity } from "../records/offer";
import type { OfferFieldsProps } from "./RhOfferForm";
import { RhOfferPreview } from "./RhOfferPreview";

type RhOfferEditorProps = PropsWithChildren<OfferFieldsProps & { poster: RhPoster | null }>;

/** The form and its preview: side by side where there is room, else one at a time. */
export const RhOfferEditor = ({ children, ...previewed }: RhOfferEditorProps) => {
  const [shown, setShown] = useState<"form" | "preview">("form");
  const tab = (key: typeof shown, label: string) => ({
    key,
    label,
    active: key === shown,
    alwaysVisible: true,
    onClick: () => setShown(key),
  });
  return (
    <div className="@container">
      <div className="mb-3 @3xl:hidden">
        <Menu embedded position="gauche" tabs={[tab("form", "Modifier l’offre"), tab("preview", "Voir l’aperçu")]} />
      </div>
      <div className="grid @3xl:grid-cols-2 items-start gap-6">
        <div className={`card min-w-0 ${shown === "form" ? "" : "@max-3xl:hidden"}`}>{children}</div>
        <section
          aria-label="Aperçu de l’offre"
          className={`flex min-w-0 flex-col gap-3 ${shown === "preview" ? "" : "@max-3xl:hidden"}`}
        >
          <p className="text-muted text-sm">
            Aperçu non publié · Les valeurs en cours de saisie ne sont pas enregistrées.
          </p>
          <FormPreview {...previewed} />
        </section>
      </div>
    </div>
  );
};

const FormPreview = ({ form, espace, offer, poster }: Omit<RhOfferEditorProps, "children">) => {
  // `useWatch` renders the preview again as fields change, and its values win over those of
  // `getValues`, which fill in whatever the watch doesn't return.
  const values = { ...form.getValues(), ...useWatch({ control: form.control }) };
  return (
    <RhOfferPreview
      offer={{
        ...values,
        ...rhOfferCompanyIdentity(values, espace, offer),
        publishedAt: offer?.publishedAt ?? null,
        poster,
      }}
    />
  );
};
