import { Search } from "lucide-react";
import { BoutonIcon } from "@/ui/buttons/BoutonIcon";
import { Input } from "@/ui/inputs/Input";

type MediathequeSearchBarProps = { value: string; onChange: (text: string) => void; onSubmit: () => void };

/** Searches the catalogue once submitted; what a blank text does is the caller's affair. */
export const MediathequeSearchBar = ({ value, onChange, onSubmit }: MediathequeSearchBarProps) => (
  <search>
    <form
      onSubmit={(event) => {
        event.preventDefault();
        onSubmit();
      }}
    >
      <Input
        type="search"
        aria-label="Rechercher dans la médiathèque"
        placeholder="Titre, genre ou personne"
        maxLength={200}
        value={value}
        onChange={(event) => onChange(event.target.value)}
        inputAction={<BoutonIcon type="submit" icon={Search} aria-label="Rechercher" />}
      />
    </form>
  </search>
);
