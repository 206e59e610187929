import { useEffect, useEffectEvent, useState } from "react";
import { dynamic } from "@/core/navigation/routes/dynamic";
import { useWorkspaceRouter, useWorkspaceSearchParams } from "@/core/navigation/workspaceNavigation";
import { showToast } from "@/ui/toasts/showToast";
import type { AssetReferences } from "./useAssetReferences";

/** Imported lazily, with the forms and the scanner: most visits only look something up. */
const AssetCreateModal = dynamic(async () => (await import("./AssetCreateModal")).AssetCreateModal);

type AssetCreationOptions = {
  mayCreate: boolean;
  references: AssetReferences | null;
  isReloading: boolean;
  onRetry: () => void;
};

/** The dialog that registers an asset. `ask`, or `new=1` in the address, waits for the references. */
export const useAssetCreation = ({ mayCreate, references, isReloading, onRetry }: AssetCreationOptions) => {
  const router = useWorkspaceRouter();
  const [isAsked, setAsked] = useState(useWorkspaceSearchParams().get("new") === "1" && mayCreate);
  // Once opened it stays mounted, and so keeps what was typed.
  const [wasAsked, setWasAsked] = useState(false);
  if (isAsked && !wasAsked) setWasAsked(true);

  const missing = [
    ...(references?.types.length === 0
      ? [{ subject: "Types d’assets", one: "type d’asset", href: "/espace/assets/natures?action=create" }]
      : []),
    ...(references?.lieux.length === 0 ? [{ subject: "Emplacements", one: "emplacement", href: "/espace/lieux" }] : []),
  ];
  // An empty list may be from before the person went to fill it.
  const isRefused = isAsked && !isReloading && missing.length > 0;
  const refuse = useEffectEvent(() => {
    setAsked(false);
    void showMissingAssetSetup(missing.map(({ href, ...item }) => ({ ...item, onClick: () => router.push(href) })));
  });
  useEffect(() => {
    if (isRefused) refuse();
  }, [isRefused]);

  const ask = () => {
    onRetry();
    setAsked(true);
  };
  const dialog = wasAsked && references && missing.length === 0 && (
    <AssetCreateModal open={isAsked} references={references} onClose={() => setAsked(false)} />
  );
  return { ask, dialog };
};

const showMissingAssetSetup = (missing: { subject: string; one: string; onClick: () => void }[]) => {
  const [only] = missing;
  if (only && missing.length === 1) {
    const text = `Il manque un ${only.one} pour pouvoir créer des assets.`;
    return showToast("info", text, { label: "Cliquez ici pour configurer", onClick: only.onClick });
  }
  return showToast(
    "info",
    "Plusieurs éléments de configuration sont manquants. Configurez-les en cliquant ci-dessous :",
    missing.map(({ subject, onClick }) => ({ subject, onClick, label: "Configurer" })),
  );
};
