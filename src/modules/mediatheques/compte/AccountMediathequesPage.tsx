/*
 * Brings together the nearby search, the search by name and the person's own libraries. Both
 * searches receive the same join action, so a join started in one also disables the join buttons
 * of the other.
 */
import { useAction } from "@/ui/data/useAction";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { MediathequeSearch } from "./MediathequeSearch";
import { mediathequeDirectoryApi } from "./mediathequeDirectoryApi";
import { NearbyMediatheques } from "./NearbyMediatheques";
import { OwnMediatheques } from "./OwnMediatheques";

/** Finds media libraries, and opens those that the person reads. */
const AccountMediathequesPage = () => {
  const join = useAction(mediathequeDirectoryApi.associate, {
    success: "Vous avez maintenant accès à cette médiathèque.",
    failure: "L’association à la médiathèque a échoué.",
    invalidates: [["mediatheques"]],
    // Tells pending joins apart by library, so that just the row being joined changes its words.
    keyOf: (espaceId) => espaceId,
  });
  return (
    <PageHeader
      titre="Médiathèques"
      infos="Découvrez les médiathèques des espaces Brevantil et retrouvez celles auxquelles vous avez accès."
    >
      <div className="flex flex-col gap-8">
        <NearbyMediatheques join={join} />
        <MediathequeSearch join={join} />
        <OwnMediatheques />
      </div>
    </PageHeader>
  );
};

export default AccountMediathequesPage;
