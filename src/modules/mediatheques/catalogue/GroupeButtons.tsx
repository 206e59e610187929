import { ChoiceButtons } from "@/ui/buttons/ChoiceButtons";
import { type MediathequeGroupe, mediathequeGroupeTabs } from "../records/catalogue";

const groupes = mediathequeGroupeTabs.map(({ groupe, label }) => ({ id: groupe, name: label }));

type GroupeButtonsProps = { value: MediathequeGroupe; onChange: (groupe: MediathequeGroupe) => void };

/** Chooses one kind of works. */
export const GroupeButtons = (props: GroupeButtonsProps) => (
  <ChoiceButtons inOneRow label="Type d’œuvre" choices={groupes} {...props} />
);

type GroupeFilterProps = { value: MediathequeGroupe | null; onChange: (groupe: MediathequeGroupe | null) => void };

/** The same, with all kinds together first. */
export const GroupeFilter = (props: GroupeFilterProps) => (
  <ChoiceButtons<MediathequeGroupe | null>
    inOneRow
    label="Catégories du catalogue"
    choices={[{ id: null, name: "Tous" }, ...groupes]}
    {...props}
  />
);
