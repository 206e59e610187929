import { useDeferredValue, useEffect, useEffectEvent, useRef, useState } from "react";
import { flushSync } from "react-dom";
import { Button } from "@/ui/buttons/Button";
import { TextArea } from "@/ui/inputs/TextArea";
import { EmailFrame } from "../EmailFrame";
import { type EmailWidgetProps, widgetHeight } from "./emailWidget";

const firstSource = "<p>Bonjour {{contact.firstName}},</p>\n<p>Votre message.</p>";

/** Stands in for the hosted editor outside production: the e-mail’s HTML beside its rendering. */
const LocalEmailWidget = ({ mergeTags, onReady, onEdit }: EmailWidgetProps) => {
  const [source, setSource] = useState(firstSource);
  const area = useRef<HTMLTextAreaElement>(null);

  const signalReady = useEffectEvent(() =>
    onReady({
      loadDesign: (design) => setSource(typeof design.source === "string" ? design.source : ""),
      exportHtml: async () => {
        const html = area.current?.value ?? "";
        return { design: { source: html }, html };
      },
    }),
  );
  useEffect(() => signalReady(), []);

  const edit = (next: string) => {
    setSource(next);
    onEdit({ source: next });
  };
  const insert = (key: string) => {
    if (!area.current) return;
    const { selectionStart, selectionEnd } = area.current;
    flushSync(() => edit(source.slice(0, selectionStart) + key + source.slice(selectionEnd)));
    area.current.focus();
    area.current.setSelectionRange(selectionStart + key.length, selectionStart + key.length);
  };

  return (
    <section aria-label="Éditeur local" className="card flex flex-col gap-3" style={{ minHeight: widgetHeight }}>
      <p className="text-muted text-sm">Éditeur local : il remplace ici l’éditeur visuel hébergé.</p>
      <div className="flex flex-wrap gap-2">
        {Object.entries(mergeTags).map(([id, { name, value }]) => (
          <Button key={id} title={`Insérer ${value}`} onClick={() => insert(value)}>
            {name}
          </Button>
        ))}
      </div>
      <div className="grid @3xl:grid-cols-2 grid-cols-1 gap-4">
        <TextArea
          ref={area}
          mode="label"
          label="Contenu HTML"
          rows={20}
          spellCheck={false}
          value={source}
          onChange={edit}
        />
        <EmailFrame title="Rendu" html={useDeferredValue(source)} height={460} />
      </div>
    </section>
  );
};

export default LocalEmailWidget;
