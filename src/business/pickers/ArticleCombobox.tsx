import { useEffect, useEffectEvent, useState } from "react";
import { dynamic } from "@/core/navigation/routes/dynamic";
import type { ConsumerModule } from "@/core/records/consumerModules";
import { wordOf } from "@/core/values/words";
import { LoadingBubble } from "@/ui/feedback/LoadingBubble";
import { type Article, articleTypeWords } from "../references/records/article";
import type { NewArticleValues } from "./NewArticleModal";
import { ReferenceCombobox } from "./ReferenceCombobox";
import { articleKind } from "./referenceKinds";
import { type ReferencePickerProps, useReferencePicker } from "./useReferencePicker";

const NewArticleModal = dynamic(() => import("./NewArticleModal").then((module) => module.NewArticleModal), {
  loading: LoadingBubble,
});

type ArticleComboboxProps = ReferencePickerProps<Article> & {
  consumerModule: ConsumerModule;
  /** Gets each article that becomes the selected one, also when it was loaded from `value`. */
  onResolve?: (article: Article) => void;
};

/** Finds an active article, or creates one on the spot. It has no label: it stands in a document's line. */
export const ArticleCombobox = ({ consumerModule, onResolve, ...props }: ArticleComboboxProps) => {
  const picker = useReferencePicker(articleKind(consumerModule), props);
  const { selected } = picker;
  const [newName, setNewName] = useState<string | null>(null);
  /** The dialog opens again as it was left, under the new name. */
  const [lastValues, setLastValues] = useState<NewArticleValues>();

  const resolve = useEffectEvent(() => selected && onResolve?.(selected));
  const selectedId = selected?.id;
  useEffect(() => {
    if (selectedId) resolve();
  }, [selectedId]);

  return (
    <div className="w-full min-w-0">
      <ReferenceCombobox
        picker={picker}
        aria-label="Produit ou service"
        placeholder="Produit ou service"
        onCreate={setNewName}
      />
      {selected && (
        <p className="mt-1 text-muted text-sm">
          {wordOf(articleTypeWords, selected.articleType)} · réf.{" "}
          {selected.reference || selected.sku || "non renseignée"}
        </p>
      )}
      {newName !== null && (
        <NewArticleModal
          consumerModule={consumerModule}
          initialValues={{ ...lastValues, name: newName }}
          onCreated={picker.choose}
          onError={picker.reportCreationError}
          onClose={(values) => {
            setLastValues(values);
            setNewName(null);
          }}
        />
      )}
    </div>
  );
};
