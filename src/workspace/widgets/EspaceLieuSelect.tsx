/*
 * Offers the workspace's places in a select and reports the chosen one as an id, and as a whole
 * record to forms that ask for it. Archived places in the list are marked as such instead of being
 * filtered out, so a value that points to one still finds its label.
 */
import { espacesApi } from "@/core/api/espacesApi";
import type { Lieu } from "@/core/records/lieu";
import { useEspaceActive } from "@/core/workspace/contextEspaceActive";
import { useEspaceQuery } from "@/ui/data/useEspaceQuery";
import { Select } from "@/ui/inputs/Select";
import { getErrorMessage } from "@/ui/toasts/getErrorMessage";

type EspaceLieuSelectProps = {
  label: string;
  value: number | null;
  onChange: (lieuId: number | null) => void;
  /** For forms that copy more of the place than its id. */
  onLieuChange?: (lieu: Lieu | null) => void;
  required?: boolean;
  disabled?: boolean;
  error?: string;
};

/** Chooses one of the places of the active workspace. */
export const EspaceLieuSelect = ({
  label,
  value,
  onChange,
  onLieuChange,
  required = false,
  disabled = false,
  error,
}: EspaceLieuSelectProps) => {
  const espaceId = useEspaceActive().contexte?.espace.espaceId;
  const { data: lieux = [], error: loadError } = useEspaceQuery(
    ["espace", "lieux", "tous"],
    espaceId ? () => espacesApi.listLieux(espaceId, true) : null,
  );

  const choose = (text: string) => {
    // The select hands over text, so ids are compared as strings: `"12"` finds the place with id
    // 12. Text that matches no place gives null to both callbacks.
    const lieu = lieux.find(({ id }) => String(id) === text) ?? null;
    onChange(lieu?.id ?? null);
    onLieuChange?.(lieu);
  };
  // The field is disabled while there is no unarchived place, which includes the time before the
  // list has loaded. The form's own error takes precedence over a loading error.
  return (
    <Select
      mode="label"
      label={label}
      placeholder="Choisir un lieu"
      options={lieux.map(({ id, nom, ville, archiveLe }) => ({
        value: id,
        label: [nom, ville].filter(Boolean).join(" · "),
        isArchived: archiveLe !== null,
      }))}
      value={value}
      onChange={choose}
      required={required}
      disabled={disabled || !lieux.some(({ archiveLe }) => archiveLe === null)}
      error={error ?? (loadError ? getErrorMessage(loadError, "Chargement des lieux impossible.") : undefined)}
    />
  );
};
