/*
 * Lets a person choose the theme, the place of the mobile navigation and, when signed in, who may
 * find them. The first two are handed to the theme provider and to the store of the navigation
 * position, and the page itself keeps only the text of the last success for the toast. The contact
 * preference is left to `ContactPrivacySection`, which loads and saves on its own.
 */
import { Monitor, Moon, PanelBottom, PanelTop, Sun } from "lucide-react";
import { useState, useSyncExternalStore } from "react";
import { useAuth } from "@/core/session/contextAuthentification";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { SectionHeader } from "@/ui/page/SectionHeader";
import {
  readMobileNavPosition,
  subscribeMobileNavPosition,
  writeMobileNavPosition,
} from "@/ui/theme/mobileNavPosition";
import { useTheme } from "@/ui/theme/ThemeProvider";
import { useToastFeedback } from "@/ui/toasts/useToastFeedback";
import { ChoiceTiles } from "./ChoiceTiles";
import { ContactPrivacySection } from "./ContactPrivacySection";

/**
 * `as const` keeps each `value` a literal, so `chosen.value` is "light", "dark" or "system" to the
 * compiler and not just a string.
 */
const themes = [
  { value: "light", label: "Clair", icon: Sun, success: "Thème clair activé" },
  { value: "dark", label: "Sombre", icon: Moon, success: "Thème sombre activé" },
  { value: "system", label: "Automatique", icon: Monitor, success: "Thème automatique activé" },
] as const;

/**
 * `success` is more than `ChoiceTiles` asks for, but its type parameter carries the whole entry
 * through to `onChoose`, so the handler finds the text on the chosen tile.
 */
const positions = [
  { value: "bottom", label: "Bas", icon: PanelBottom, success: "Navigation mobile placée en bas" },
  { value: "top", label: "Haut", icon: PanelTop, success: "Navigation mobile placée en haut" },
] as const;

const PreferencesPage = () => {
  const { utilisateur } = useAuth();
  const { theme, setTheme } = useTheme();
  // The position lives outside React, so the page subscribes to it and keeps no copy that could
  // differ from the store.
  const position = useSyncExternalStore(subscribeMobileNavPosition, readMobileNavPosition);
  // Both handlers write here, so the text of a later choice replaces that of the earlier one.
  const [success, setSuccess] = useState("");
  useToastFeedback({ success });

  return (
    <PageHeader titre="Préférences" infos="Ajustez les réglages de votre compte Brevantil.">
      <div className="flex flex-col gap-8">
        <section className="flex flex-col gap-4">
          <SectionHeader
            titre="Thème d'affichage"
            infos="Choisissez un thème clair, sombre ou automatique selon votre navigateur ou appareil."
          />
          <ChoiceTiles
            label="Choix du thème"
            choices={themes}
            value={theme}
            onChoose={(chosen) => {
              // `ChoiceTiles` keeps no state of its own: the mark moves once `theme` comes back
              // changed from the provider.
              setTheme(chosen.value);
              setSuccess(chosen.success);
            }}
          />
        </section>
        <section className="flex flex-col gap-4">
          <SectionHeader
            titre="Navigation mobile"
            infos="Choisissez où afficher la navigation principale sur mobile."
          />
          <ChoiceTiles
            label="Position de la navigation mobile"
            choices={positions}
            value={position}
            onChoose={(chosen) => {
              // Only the store is written, because the marked tile is read from there.
              writeMobileNavPosition(chosen.value);
              setSuccess(chosen.success);
            }}
          />
        </section>
        {utilisateur && <ContactPrivacySection sessionId={utilisateur.sessionId} />}
      </div>
    </PageHeader>
  );
};

export default PreferencesPage;
