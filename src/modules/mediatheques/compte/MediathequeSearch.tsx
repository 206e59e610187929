/*
 * Searches libraries by name on submit and shows those found in a table. The typed text and the
 * submitted query are separate states: `text` follows the typing, while `query` is set on submit
 * and drives the request. The `join` action belongs to the parent and is handed on to the table.
 */
import { Search } from "lucide-react";
import { type SubmitEvent, useState } from "react";
import { Button } from "@/ui/buttons/Button";
import { QueryView } from "@/ui/data/QueryView";
import { useLiveQuery } from "@/ui/data/useLiveQuery";
import { EmptyState } from "@/ui/feedback/EmptyState";
import { ListSkeleton } from "@/ui/feedback/ListSkeleton";
import { Input } from "@/ui/inputs/Input";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { showToast } from "@/ui/toasts/showToast";
import { type JoinMediatheque, MediathequeTable } from "./MediathequeTable";
import { mediathequeDirectoryApi } from "./mediathequeDirectoryApi";

export const MediathequeSearch = ({ join }: { join: JoinMediatheque }) => {
  const [text, setText] = useState("");
  /** What was submitted; null again as soon as the text changes. */
  const [query, setQuery] = useState<string | null>(null);
  // A null query gives no fetcher, so nothing is requested before a submit. The rows show the
  // person's access, hence the refresh when a reader changes.
  const found = useLiveQuery(
    ["mediatheques", "trouvees", query],
    query === null ? null : () => mediathequeDirectoryApi.search(query),
    { refreshOn: ["mediathequeReaderChanged"] },
  );

  const search = (event: SubmitEvent) => {
    event.preventDefault();
    const wanted = text.trim();
    // The length is taken after trimming: " a " counts as one character and brings the message,
    // without touching `query`.
    if (wanted.length < 2) showToast("error", "Saisissez au moins deux caractères pour rechercher un espace.");
    else if (wanted === query) found.refetch();
    else setQuery(wanted);
  };

  return (
    <section className="flex flex-col gap-4">
      <SectionHeader
        titre="Découvrir des médiathèques"
        infos="Recherchez un espace par son nom pour accéder à sa médiathèque privée."
      />
      <form className="grid grid-cols-[minmax(0,1fr)_auto] items-end gap-2" onSubmit={search}>
        <Input
          type="search"
          mode="label"
          label="Nom de l’espace"
          placeholder="Rechercher une médiathèque…"
          maxLength={100}
          value={text}
          onChange={(event) => {
            setText(event.target.value);
            // Without this, the earlier results would stay under a text that they don't answer.
            setQuery(null);
          }}
        />
        <Button type="submit" busy={found.isFetching}>
          Rechercher
        </Button>
      </form>
      <QueryView
        query={found}
        loading="Recherche des médiathèques"
        skeleton={<ListSkeleton rows={2} />}
        failure="La recherche des médiathèques a échoué."
        empty={<EmptyState icon={Search} titre="Aucune médiathèque trouvée" text="Essayez un autre nom d’espace." />}
      >
        {(rows) => <MediathequeTable rows={rows} join={join} />}
      </QueryView>
    </section>
  );
};
