import { Plus, Trash2 } from "lucide-react";
import { useState } from "react";
import { BoutonIcon } from "@/ui/buttons/BoutonIcon";
import { Button } from "@/ui/buttons/Button";
import { Input } from "@/ui/inputs/Input";

type Attributes = Record<string, string>;
type ProductAttributesEditorProps = { attributes: Attributes; onChange: (attributes: Attributes) => void };

const mostAttributes = 50;

export const ProductAttributesEditor = ({ attributes, onChange }: ProductAttributesEditorProps) => {
  const keys = Object.keys(attributes);
  const { rows, renameRow } = useAttributeRows(keys);
  const without = (key: string) => Object.fromEntries(Object.entries(attributes).filter(([other]) => other !== key));

  const add = () => {
    let number = keys.length + 1;
    while (keys.includes(`Caractéristique ${number}`)) number += 1;
    onChange({ ...attributes, [`Caractéristique ${number}`]: "À compléter" });
  };
  /** Under a key that exists already, the two entries become one. */
  const rename = (key: string, newKey: string) => {
    renameRow(key, newKey);
    onChange({ ...without(key), [newKey]: attributes[key] ?? "" });
  };

  return (
    <div className="col-span-full flex flex-col items-start gap-3">
      <h4 className="font-semibold">Attributs et caractéristiques</h4>
      {rows.map(({ id, key }) => (
        <div key={id} className="grid w-full grid-cols-[1fr_1fr_auto] items-end gap-2">
          <KeyInput value={key} onCommit={(newKey) => rename(key, newKey)} />
          <Input
            mode="label"
            label="Valeur"
            placeholder="Ex. : Aluminium"
            maxLength={2000}
            value={attributes[key]}
            onChange={({ target }) => onChange({ ...attributes, [key]: target.value })}
          />
          <BoutonIcon
            icon={Trash2}
            danger
            aria-label="Supprimer cette caractéristique"
            onClick={() => onChange(without(key))}
          />
        </div>
      ))}
      <Button icon={Plus} disabled={keys.length >= mostAttributes} onClick={add}>
        Ajouter une caractéristique
      </Button>
    </div>
  );
};

/** A row for each key, which keeps its place on screen, and so the focus, when it is renamed. */
const useAttributeRows = (keys: string[]) => {
  const [knownRows, setRows] = useState<{ id: number; key: string }[]>([]);
  const rows = knownRows.filter(({ key }) => keys.includes(key));
  const newKeys = keys.filter((key) => !rows.some((row) => row.key === key));
  if (newKeys.length > 0) {
    const nextId = Math.max(0, ...knownRows.map(({ id }) => id)) + 1;
    setRows([...rows, ...newKeys.map((key, index) => ({ id: nextId + index, key }))]);
  }
  const renameRow = (key: string, newKey: string) => {
    if (!keys.includes(newKey)) setRows(rows.map((row) => (row.key === key ? { ...row, key: newKey } : row)));
  };
  return { rows, renameRow };
};

/** Reports the key only once it is whole: "Taille max" passes through "Taille", which may be another attribute. */
const KeyInput = ({ value, onCommit }: { value: string; onCommit: (key: string) => void }) => {
  const [typed, setTyped] = useState<string | null>(null);
  const commit = () => {
    if (typed !== null && typed.trim() !== value) onCommit(typed.trim());
    setTyped(null);
  };
  return (
    <Input
      mode="label"
      label="Caractéristique"
      placeholder="Ex. : Matière"
      maxLength={80}
      value={typed ?? value}
      onChange={({ target }) => setTyped(target.value)}
      onBlur={commit}
      onKeyDown={({ key }) => key === "Enter" && commit()}
    />
  );
};
