/*
 * Shows the identity of the workspace and its verification status, and opens the profile modal for
 * those who may change it. The displayed values come from the workspace context, not from a
 * request made here.
 */
import { Pencil } from "lucide-react";
import { useState } from "react";
import { useMay } from "@/core/workspace/useMay";
import { Button } from "@/ui/buttons/Button";
import { PageHeader } from "@/ui/page/header/PageHeader";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { EspaceProfileSection } from "@/workspace/widgets/EspaceProfileSection";
import { useEspaceWorkspace } from "../EspaceWorkspaceProvider";
import { espaceHostname } from "../espaceHostname";
import { EspaceVerificationStatusCard } from "../verification/EspaceVerificationStatusCard";
import { EspaceProfileModal } from "./EspaceProfileModal";

/** Who the workspace is to others, and whether the platform has verified it. */
const EspaceProfilePage = () => {
  const { espace, devise } = useEspaceWorkspace();
  // One right drives both the read-only mark of the header and the edit button, so the two agree.
  // Without it, nothing on this page sets isEditing to true.
  const mayChange = useMay()("espace.profile.update");
  // The modal is mounted only while this is true. Each opening therefore builds a new form from
  // the current context, and closing it drops whatever was typed but not saved.
  const [isEditing, setEditing] = useState(false);
  return (
    <PageHeader
      titre="Profil de l’espace"
      infos="Mettez à jour le nom, les coordonnées et les images de votre espace."
      isReadOnly={!mayChange}
    >
      <div className="flex flex-col gap-6">
        <section className="flex flex-col gap-4">
          <SectionHeader
            titre="Identité de l’espace"
            infos="Informations générales, coordonnées et identité visuelle."
            action={
              mayChange && (
                <Button look="main" icon={Pencil} onClick={() => setEditing(true)}>
                  Modifier le profil
                </Button>
              )
            }
          />
          <EspaceProfileSection
            espace={espace}
            hostname={espaceHostname(espace.sousDomaine)}
            adresse={espace.adresse}
            telephone={espace.telephone}
            devise={devise}
          />
        </section>
        <EspaceVerificationStatusCard />
      </div>
      {isEditing && <EspaceProfileModal onClose={() => setEditing(false)} />}
    </PageHeader>
  );
};

export default EspaceProfilePage;
