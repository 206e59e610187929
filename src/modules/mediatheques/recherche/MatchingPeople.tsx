/*
 * Looks up people for the searched text and offers them as buttons above the works. The hook and
 * the list are separate so that the page can hold back its results until both requests are done.
 */
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";
import { useToastFeedback } from "@/ui/toasts/useToastFeedback";
import { catalogueApi } from "../mediathequesApi";
import { PersonPhoto } from "../personnes/PersonPhoto";
import type { MediathequePersonSummary } from "../records/people";

/** The people whose name holds the searched text, from two characters on. */
export const useMatchingPeople = (text: string) => {
  // A shorter text passes null instead of a request. Eight people are asked for, with no further
  // pages.
  const people = useEspaceQuery(
    ["mediatheques", "matching-people", text],
    text.length >= 2 ? () => catalogueApi.people(text, 8) : null,
    { refreshOn: ["mediathequeCatalogueChanged"] },
  );
  // The toast is the only sign of a failure; the page falls back to an empty list and still shows
  // the works.
  useToastFeedback({
    error: people.error && getErrorMessage(people.error, "La recherche de personnes est inaccessible."),
  });
  return people;
};

/**
 * `onChoose` receives the name, not the id, because the choice becomes a new text search.
 */
type MatchingPeopleProps = { people: MediathequePersonSummary[]; onChoose: (nom: string) => void };

/** One of them searches the library for their works. */
export const MatchingPeople = ({ people, onChoose }: MatchingPeopleProps) =>
  people.length > 0 && (
    <section className="grid gap-2">
      <SectionHeader titre="Personnes" infos="" />
      <div className="flex flex-wrap gap-2">
        {people.map((person) => (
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
