import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";
import { useToastFeedback } from "@/ui/toasts/useToastFeedback";
import { catalogueApi } from "../mediathequesApi";
import { PersonPhoto } from "../personnes/PersonPhoto";

type MatchingPeopleProps = { text: string; onChoose: (nom: string) => void };

/** The people whose name holds the searched text; one of them searches the library for their works. */
export const MatchingPeople = ({ text, onChoose }: MatchingPeopleProps) => {
  const people = useEspaceQuery(["mediatheques", "matching-people", text], () => catalogueApi.people(text, 8), {
    refreshOn: ["mediathequeCatalogueChanged"],
  });
  useToastFeedback({
    error: people.error && getErrorMessage(people.error, "La recherche de personnes est inaccessible."),
  });
  if (!people.data?.items.length) return null;
  return (
    <section className="grid gap-2">
      <SectionHeader titre="Personnes" infos="" />
      <div className="flex flex-wrap gap-2">
        {people.data.items.map((person) => (
          <button
            key={person.acteurId}
            type="button"
            onClick={() => onChoose(person.nom)}
            className="btn-blanc py-0.5 pl-1"
          >
            <PersonPhoto person={person} decorative className="size-9 rounded-control" />
            <span>
              {person.nom} ({person.count})
            </span>
          </button>
        ))}
      </div>
    </section>
  );
};
