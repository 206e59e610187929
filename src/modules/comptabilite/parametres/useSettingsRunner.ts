import { useQueryClient } from "@tanstack/react-query";
import { useState } from "react";
import { refreshQueries } from "@/core/api/queryClient";
import { describeError, useAction } from "@/ui/data/useAction";

type SettingsAction = {
  /** A repeat of the same action is ignored while it runs; different ones may overlap. */
  name: string;
  perform: () => Promise<unknown>;
  success?: string;
  /** The list that it changes. */
  reloads?: "chartModels" | "postingRules";
};

export type SettingsRunner = ReturnType<typeof useSettingsRunner>;

/** The actions of the settings page share its error line. A toast repeats it, since the page is long. */
export const useSettingsRunner = () => {
  const queryClient = useQueryClient();
  const [isPending, setPending] = useState(false);
  const [error, setError] = useState<string | null>(null);

  const watch = async <Result>(request: () => Promise<Result>) => {
    setPending(true);
    setError(null);
    try {
      return await request();
    } catch (thrown) {
      setError(describeError(thrown, undefined));
      throw thrown;
    } finally {
      setPending(false);
    }
  };

  const { run } = useAction(
    ({ perform, reloads }: SettingsAction) =>
      watch(async () => {
        await perform();
        if (reloads) await refreshQueries(queryClient, ["comptabilite", reloads]);
      }),
    {
      keyOf: ({ name }) => name,
      success: (_result, { success }) => success ?? null,
      reloadsIfLost: ["chartModels", "postingRules"].map((list) => ["comptabilite", list]),
    },
  );
  return {
    /** For a button: resolves to whether the action succeeded. */
    run,
    /** For a form, which has to know of a failure: passes it on. */
    watch,
    isPending,
    error,
  };
};
