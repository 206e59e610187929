import { Search } from "lucide-react";
import { useState } from "react";
import { BoutonIcon } from "@/ui/buttons/BoutonIcon";
import { Input } from "@/ui/inputs/Input";

type MediathequeSearchBarProps = {
  /** The text for which the page shows results. */
  search?: string;
  /** Gets the trimmed text, which may be empty. */
  onSearch: (text: string) => void;
  label?: string;
  placeholder?: string;
  /** A blank text can't be submitted. */
  required?: boolean;
};

/** Searches once submitted. It keeps what is typed to itself, so that a key never renders the results again. */
export const MediathequeSearchBar = ({
  search = "",
  onSearch,
  label = "Rechercher dans la médiathèque",
  placeholder = "Titre, genre ou personne",
  required = false,
}: MediathequeSearchBarProps) => {
  const [text, setText] = useState(search);
  const [shownSearch, setShownSearch] = useState(search);
  if (search !== shownSearch) {
    setShownSearch(search);
    setText(search);
  }
  return (
    <search className="min-w-0">
      <form
        onSubmit={(event) => {
          event.preventDefault();
          onSearch(text.trim());
        }}
      >
        <Input
          type="search"
          aria-label={label}
          placeholder={placeholder}
          maxLength={200}
          value={text}
          onChange={(event) => setText(event.target.value)}
          inputAction={
            <BoutonIcon type="submit" icon={Search} aria-label="Rechercher" disabled={required && !text.trim()} />
          }
        />
      </form>
    </search>
  );
};
