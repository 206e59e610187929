import {
  createContext,
  type PropsWithChildren,
  useContext,
  useEffect,
  useId,
  useState,
  useSyncExternalStore,
} from "react";
import { afterPress } from "../../inputs/frame/afterPress";
import { createFieldTexts, type FieldText, type FieldTexts } from "./createFieldTexts";

const FieldTextsContext = createContext<FieldTexts | null>(null);

/** Around the fields of a form, whose texts the form can then ask for. */
export const FieldTextsProvider = ({ texts, children }: PropsWithChildren<{ texts: FieldTexts }>) => {
  useEffect(() => texts.show(), [texts]);
  return <FieldTextsContext value={texts}>{children}</FieldTextsContext>;
};

type FieldTextOptions = {
  /** Brings the text back when the field is shown anew: it must be the only one of that name in its form. */
  name?: string;
  value: unknown;
  disabled?: boolean;
};

const isSame = (one: unknown, other: unknown) => (one || null) === (other || null);

/** For a field whose text isn't its value: how it reports what isn't settled yet. */
export const useFieldText = ({ name, value, disabled = false }: FieldTextOptions) => {
  const id = useId();
  const key = name ?? id;
  const [ownTexts] = useState(createFieldTexts);
  const texts = useContext(FieldTextsContext) ?? ownTexts;
  const stored = useSyncExternalStore(texts.subscribe, () => texts.get(key));
  const isHidden = disabled || !isSame(stored?.value, value);

  useEffect(() => texts.show(key), [texts, key]);
  useEffect(() => {
    if (stored && Boolean(stored.isHidden) !== isHidden) texts.write(key, { ...stored, isHidden });
  }, [texts, key, stored, isHidden]);

  /** What is typed; null while the field shows its value. */
  const typed = stored && !isHidden ? stored : null;
  /** The same at the moment of the call, for code that resumes later. */
  const latest = () => texts.get(key);
  return {
    typed,
    latest,
    type: (text: FieldText | null) => texts.write(key, text && { isTold: typed?.isTold, ...text }),
    /** When somebody leaves the field: an unclear text stays, with what to do about it. */
    leave: () => {
      if (!latest()?.problem) return texts.write(key, null);
      afterPress(() => {
        const left = latest();
        if (left?.problem) texts.write(key, { ...left, isTold: true });
      });
    },
  };
};
