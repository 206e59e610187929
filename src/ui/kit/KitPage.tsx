import { Moon, Sun } from "lucide-react";
import { type ComponentType, lazy, Suspense, useState } from "react";
import { Button } from "@/ui/Button";
import { LoadingBubble } from "@/ui/LoadingBubble";
import { useTheme } from "@/ui/theme/ThemeProvider";

const sections: Record<string, ComponentType> = {
  Champs: lazy(() => import("./InputsKit")),
  Dialogues: lazy(() => import("./OverlaysKit")),
  Tableaux: lazy(() => import("./TablesKit")),
  Chiffres: lazy(() => import("./DashboardKit")),
  Lecteur: lazy(() => import("./ScannerKit")),
  Présence: lazy(() => import("./PresenceKit")),
};

const sectionInAddress = () => decodeURIComponent(window.location.hash.slice(1));

/** Every shared component in all its states: the place to look before building a screen and after changing the kit. */
const KitPage = () => {
  const { resolvedTheme, setTheme } = useTheme();
  const [chosen, setChosen] = useState(sectionInAddress() in sections ? sectionInAddress() : "Champs");
  const Section = sections[chosen];

  const choose = (name: string) => {
    setChosen(name);
    window.history.replaceState(window.history.state, "", `#${name}`);
  };
  return (
    <div className="mx-auto flex max-w-[1200px] flex-col gap-6 p-4 sm:p-6">
      <header className="flex flex-wrap items-center gap-2">
        <h1 className="mr-auto text-2xl font-semibold">Composants</h1>
        {Object.keys(sections).map((name) => (
          <Button key={name} look={name === chosen ? "main" : "quiet"} onClick={() => choose(name)}>
            {name}
          </Button>
        ))}
        <Button
          icon={resolvedTheme === "dark" ? Sun : Moon}
          aria-label={resolvedTheme === "dark" ? "Thème clair" : "Thème sombre"}
          onClick={() => setTheme(resolvedTheme === "dark" ? "light" : "dark")}
        />
      </header>
      <Suspense fallback={<LoadingBubble />}>{Section && <Section />}</Suspense>
    </div>
  );
};

export default KitPage;
