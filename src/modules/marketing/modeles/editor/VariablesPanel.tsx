import { Button } from "@/ui/buttons/Button";
import { useAction } from "@/ui/data/useAction";
import type { EmailEditorVariable } from "./editorVariables";

type VariablesPanelProps = {
  variables: readonly EmailEditorVariable[];
  disabled: boolean;
  onAddToSubject: (key: string) => void;
};

export const VariablesPanel = ({ variables, disabled, onAddToSubject }: VariablesPanelProps) => {
  const copy = useAction((key: string) => navigator.clipboard.writeText(key), {
    success: "Variable copiée.",
    failure: () => "Copie indisponible : sélectionnez et copiez la variable manuellement.",
  });
  return (
    <section aria-label="Variables email">
      <div className="flex items-baseline justify-between gap-3">
        <h3 className="font-semibold">Variables disponibles</h3>
        <span className="text-muted text-sm">{variables.length} variable(s)</span>
      </div>
      <p className="mb-2 text-muted text-sm">
        Ajoutez une variable à l’objet, copiez-la ou utilisez-la directement dans l’éditeur visuel.
      </p>
      <ul className="grid grid-cols-[repeat(auto-fill,minmax(13rem,1fr))] gap-2">
        {variables.map(({ key, label, description, example }) => (
          <li key={key} className="card flex justify-between gap-1 p-3 @md:flex-col @max-md:items-center">
            <div className="wrap-anywhere min-w-0 text-sm">
              <code className="select-all text-accent">{key}</code>
              <p className="font-semibold">{label}</p>
              <p className="text-muted">{description}</p>
              {example !== null && <p className="text-muted">Exemple : {example}</p>}
            </div>
            <div className="flex shrink-0 gap-1 *:px-3">
              <Button disabled={disabled} onClick={() => onAddToSubject(key)}>
                Objet
              </Button>
              <Button look="quiet" disabled={disabled} onClick={() => copy.run(key)}>
                Copier
              </Button>
            </div>
          </li>
        ))}
      </ul>
    </section>
  );
};
