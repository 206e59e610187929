/*
 * Shows one section of the component gallery at a time, with a row of buttons to change section
 * and another button to switch the theme. The address fragment gives the first section; after that
 * the state decides and the fragment is rewritten to follow it. Each section is a separate lazy
 * module, so its code is fetched when it is first shown, with the loading bubble in its place.
 */
import { Moon, Sun } from "lucide-react";
import { type ComponentType, lazy, Suspense, useState } from "react";
import { tabLook } from "@/ui/menu/tabLook";
import { useTheme } from "@/ui/theme/ThemeProvider";
import { Button } from "../buttons/Button";
import { InfosIcon } from "../buttons/InfosIcon";
import { LoadingBubble } from "../feedback/LoadingBubble";

/**
 * The keys do three jobs: button text, React key and address fragment, so renaming one breaks
 * saved links to it. The lazy calls must stay outside the component, or each render would make new
 * component types and reset the section.
 */
const sections: Record<string, ComponentType> = {
  Base: lazy(() => import("./BaseKit")),
  Champs: lazy(() => import("./InputsKit")),
  Données: lazy(() => import("./DataKit")),
  Dialogues: lazy(() => import("./OverlaysKit")),
  Tableaux: lazy(() => import("./TablesKit")),
  Cartes: lazy(() => import("./CardsKit")),
  Chiffres: lazy(() => import("./DashboardKit")),
  Lecteur: lazy(() => import("./ScannerKit")),
  Présence: lazy(() => import("./PresenceKit")),
};

/**
 * Drops the leading "#" and undoes the percent encoding, without which accented names would not
 * match: "#Donn%C3%A9es" becomes "Données".
 */
const sectionInAddress = () => decodeURIComponent(window.location.hash.slice(1));

const ThemeButton = () => {
  const { resolvedTheme, setTheme } = useTheme();
  // Reads the theme in effect. Icon and label name the one a click will bring, not the present
  // one.
  const isDark = resolvedTheme === "dark";
  const label = isDark ? "Thème clair" : "Thème sombre";
  return (
    <InfosIcon labelIcon={label}>
      <Button icon={isDark ? Sun : Moon} aria-label={label} onClick={() => setTheme(isDark ? "light" : "dark")} />
    </InfosIcon>
  );
};

/** Every shared component in all its states: the place to look before building a screen and after changing the kit. */
const KitPage = () => {
  // An unknown name falls back to "Base". Only the first render uses this value.
  const [chosen, setChosen] = useState(sectionInAddress() in sections ? sectionInAddress() : "Base");
  const Section = sections[chosen];

  const choose = (name: string) => {
    setChosen(name);
    // Replaces the history entry, so changing section adds no step to the back button while a
    // reload returns to the same section. The existing history state is passed on, because a
    // router may keep its own data there.
    window.history.replaceState(window.history.state, "", `#${name}`);
  };
  return (
    <div className="mx-auto flex max-w-[1200px] flex-col gap-6 p-4 sm:p-6">
      <header className="flex flex-wrap items-center justify-between gap-3">
        <h1 className="font-semibold text-2xl">Composants</h1>
        <ThemeButton />
        <nav aria-label="Composants" className="-mx-1 flex w-full flex-wrap gap-1">
          {Object.keys(sections).map((name) => (
            <button
              key={name}
              type="button"
              aria-current={name === chosen ? "true" : undefined}
              className={tabLook(name === chosen)}
              onClick={() => choose(name)}
            >
              {name}
            </button>
          ))}
        </nav>
      </header>
      <Suspense fallback={<LoadingBubble />}>{Section && <Section />}</Suspense>
    </div>
  );
};

export default KitPage;
