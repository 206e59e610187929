import { useEffect, useEffectEvent } from "react";

type ScriptLoaderProps = { src: string | undefined; onReady: () => void; onError: () => void };

/** Loads somebody else's script once for the whole page, and tells when it is there. */
export const ScriptLoader = ({ src, onReady, onError }: ScriptLoaderProps) => {
  const tellReady = useEffectEvent(onReady);
  const tellError = useEffectEvent(onError);

  useEffect(() => {
    if (!src) {
      console.error("Une URL de script est requise.");
      return tellError();
    }
    const known = [...document.scripts].find((script) => script.getAttribute("src") === src);
    if (known?.dataset.loaded === "true") return tellReady();

    const script = known ?? document.createElement("script");
    if (!known) {
      // These stay when the person goes to another page: whoever comes next must find the script loaded, or gone.
      script.addEventListener("load", () => {
        script.dataset.loaded = "true";
      });
      script.addEventListener("error", () => script.remove());
      document.head.append(Object.assign(script, { src, async: true }));
    }
    const onLoad = () => tellReady();
    const onFailure = () => tellError();
    script.addEventListener("load", onLoad);
    script.addEventListener("error", onFailure);
    return () => {
      script.removeEventListener("load", onLoad);
      script.removeEventListener("error", onFailure);
    };
  }, [src]);
  return null;
};
