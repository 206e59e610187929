import { ChoiceButtons } from "@/ui/buttons/ChoiceButtons";
import { type MediathequeGroupe, mediathequeGroupeTabs } from "../records/catalogue";

const groupes = mediathequeGroupeTabs.map(({ groupe, label }) => ({ id: groupe, name: label }));

type GroupeButtonsProps = { label: string; value: MediathequeGroupe; onChange: (groupe: MediathequeGroupe) => void };

/** Chooses one kind of works. */
export const GroupeButtons = (props: GroupeButtonsProps) => <ChoiceButtons inOneRow choices={groupes} {...props} />;

type GroupeFilterProps = {
  label: string;
  value: MediathequeGroupe | null;
  onChange: (groupe: MediathequeGroupe | null) => void;
};

/** The same, with all kinds together first. */
export const GroupeFilter = (props: GroupeFilterProps) => (
  <ChoiceButtons<MediathequeGroupe | null> inOneRow choices={[{ id: null, name: "Tous" }, ...groupes]} {...props} />
);
