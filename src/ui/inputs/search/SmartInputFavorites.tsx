import { Star } from "lucide-react";
import { type KeyboardEvent, useState } from "react";
import { Button } from "@/ui/buttons/Button";
import { Input } from "../Input";
import { SmartInputPanelRow } from "./SmartInputPanelRow";

export type SmartInputFavoritesProps = {
  savedFavorites: readonly string[];
  onChooseFavorite?: (name: string) => void;
  onSaveFavorite?: (name: string) => void;
};

/** The searches that the page keeps under a name. */
export const SmartInputFavorites = ({ savedFavorites, onChooseFavorite, onSaveFavorite }: SmartInputFavoritesProps) => (
  <>
    {savedFavorites.map((name) => (
      <SmartInputPanelRow key={name} icon={Star} label={name} onPress={() => onChooseFavorite?.(name)} />
    ))}
    {onSaveFavorite && <NewFavorite onSave={onSaveFavorite} />}
  </>
);

const NewFavorite = ({ onSave }: { onSave: (name: string) => void }) => {
  const [name, setName] = useState<string | null>(null);
  if (name === null) return <Button onClick={() => setName("")}>Enregistrer la recherche</Button>;

  const save = () => {
    if (!name.trim()) return;
    onSave(name.trim());
    setName(null);
  };
  const handleKey = (event: KeyboardEvent) => {
    if (event.key !== "Enter" && event.key !== "Escape") return;
    // Don't submit an enclosing form, and keep the panel open.
    event.preventDefault();
    event.stopPropagation();
    if (event.key === "Enter") save();
    else setName(null);
  };
  return (
    <Input
      ref={takeFocus}
      aria-label="Nom du favori"
      placeholder="Nom du favori…"
      value={name}
      onChange={(event) => setName(event.target.value)}
      onKeyDown={handleKey}
      inputAction={
        <Button look="quiet" onClick={save}>
          OK
        </Button>
      }
    />
  );
};

const takeFocus = (input: HTMLInputElement | null) => input?.focus();
