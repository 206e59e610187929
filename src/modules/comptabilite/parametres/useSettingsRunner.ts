import { useQueryClient } from "@tanstack/react-query";
import { refreshQueries } from "@/core/api/queryClient";
import { useAction } from "@/ui/data/useAction";

type SettingsAction = {
  /** A repeat of the same action is ignored while it runs; different ones may overlap. */
  name: string;
  perform: () => Promise<unknown>;
  success?: string;
  /** The list that it changes, or "all" for the whole module and its menu. */
  reloads?: "chartModels" | "postingRules" | "all";
};

export type SettingsRunner = ReturnType<typeof useSettingsRunner>;

/** Runs the actions of the settings page, which share its error line. A toast repeats it, since the page is long. */
export const useSettingsRunner = () => {
  const queryClient = useQueryClient();
  return useAction(
    async ({ perform, reloads }: SettingsAction) => {
      await perform();
      if (reloads) await refreshQueries(queryClient, reloads === "all" ? ["comptabilite"] : ["comptabilite", reloads]);
    },
    {
      keyOf: ({ name }) => name,
      success: (_result, { success }) => success ?? null,
      reloadsIfLost: ["chartModels", "postingRules", "configurationVersions"].map((list) => ["comptabilite", list]),
    },
  );
};
