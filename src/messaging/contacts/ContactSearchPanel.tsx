import { useState } from "react";
import { useSettled } from "@/ui/data/useSettled";
import { SmartInput } from "@/ui/inputs/SmartInput";
import { ContactSearchResults } from "./ContactSearchResults";

/** Finds the people of the platform whom one could ask for contact. */
export const ContactSearchPanel = () => {
  const [text, setText] = useState("");
  const wanted = text.trim();
  const search = useSettled(wanted, 400);
  return (
    <search aria-label="Recherche de contacts" className="flex flex-col gap-4">
      <SmartInput
        value={text}
        onSearchChange={setText}
        placeholder="Rechercher (email, nom, sous-domaine...)"
        maxLength={255}
      />
      {wanted && search && <ContactSearchResults search={search} />}
    </search>
  );
};
