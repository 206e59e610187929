/*
 * Shows the contact step of a CV: photo, name, title, phones, address, and optional or custom
 * fields. The step data is the source of the field values, and edits go back through
 * `onFieldChange`, so the inputs hold no copy of their text. Local state covers only what the CV
 * doesn't store: whether the email has focus, the keys of the phone rows, and which empty optional
 * fields stay visible. Phones are edited as one list, while custom fields go through helpers that
 * take the current data and return the changed data.
 */
import { Plus, Trash2 } from "lucide-react";
import { type ComponentProps, useRef, useState } from "react";
import { flushSync } from "react-dom";
import { emailFormat } from "@/core/records/inputs";
import { formatPrimitiveValue } from "@/core/values/valueFormatting";
import { pictureUrl } from "@/documents/renderers/shared/pictures";
import { BoutonIcon } from "@/ui/buttons/BoutonIcon";
import { Button } from "@/ui/buttons/Button";
import { useSettled } from "@/ui/data/useSettled";
import { DateInput } from "@/ui/inputs/DateInput";
import { Input } from "@/ui/inputs/Input";
import { PhotoInput } from "@/ui/inputs/PhotoInput";
import { MenuModal, type MenuModalItem } from "@/ui/menu/MenuModal";
import { SectionHeader } from "@/ui/page/SectionHeader";
import { isValidEmail } from "../../score/contactRules";
import { CvPhoneInput } from "../CvPhoneInput";
import { addCustomField, changeCustomField, readCustomFields, removeCustomField } from "../customFields";
import { type CvStepFormProps, textOf } from "../cvStepData";
import { listEditor, useTextKeys } from "../sections/listItems";
import { optionalInfoFields } from "./optionalInfoFields";

const twoColumns = "grid grid-cols-1 items-baseline gap-3 @lg:grid-cols-2";

export const CvInfoStepForm = (props: CvStepFormProps) => {
  const { stepData, onFieldChange, onRequestCrop, onUploadPhoto } = props;

  // Without a file nothing happens. When the parent offers cropping, the file goes there instead
  // of being uploaded directly.
  const choosePhoto = (file: File | null) => {
    if (!file) return;
    if (onRequestCrop) onRequestCrop(file, "photo");
    else onUploadPhoto(file);
  };

  // Ties an input to one key for both reading and writing. The raw text is stored, without
  // trimming or checking, so typing isn't disturbed.
  const bind = (key: string) => ({
    mode: "label" as const,
    value: textOf(stepData[key]),
    onChange: ({ target }: { target: { value: string } }) => onFieldChange(key, target.value),
  });

  return (
    <>
      <div className="grid grid-cols-1 items-start gap-3 @lg:grid-cols-[auto_minmax(0,1fr)] @lg:gap-x-6">
        <PhotoInput
          label="Photo du CV"
          width="8rem"
          aspectRatio={1}
          value={pictureUrl(stepData.photo)}
          onChange={choosePhoto}
          onRemove={() => onFieldChange("photo", "")}
        />
        <div className="grid gap-3">
          <Input label="Nom" placeholder="Entrez votre nom" autoComplete="family-name" {...bind("nom")} />
          <Input label="Prénom" placeholder="Saisissez votre prénom" autoComplete="given-name" {...bind("prenom")} />
        </div>
      </div>
      <div className={twoColumns}>
        <div className="col-span-full">
          <Input label="Titre" placeholder="Ex : Développeur web" {...bind("titre")} />
        </div>
        <PhoneRows {...props} />
        <EmailField {...bind("email")} />
        <div className="col-span-full">
          <Input label="Adresse" placeholder="Votre adresse" autoComplete="street-address" {...bind("adresse")} />
        </div>
        <Input label="Code postal" placeholder="Code postal" autoComplete="postal-code" {...bind("postal")} />
        <Input label="Ville" placeholder="Ville" autoComplete="address-level2" {...bind("ville")} />
      </div>
      <section className="mt-2 grid grid-cols-1 gap-3 border-line border-t pt-4">
        <SectionHeader
          titre="Ajouter plus d’informations"
          infos="Ces champs sont optionnels et peuvent être ajoutés ou modifiés à tout moment."
        >
          <OptionalFields {...props} />
        </SectionHeader>
      </section>
    </>
  );
};

/** Any text is saved, also half an address: it is called wrong once the field is left. */
const EmailField = ({ value, ...input }: Omit<ComponentProps<typeof Input>, "value"> & { value: string }) => {
  // Starts as not focused, so an invalid address that was already stored can be reported without a
  // visit to the field. A blank one isn't called wrong.
  const [isFocused, setFocused] = useState(false);
  // The press that leaves the field ends first: the message would move its button away.
  const isWrong = useSettled(!isFocused && value.trim() !== "" && !isValidEmail(value), 300);
  return (
    <Input
      {...input}
      label="Email"
      type="email"
      placeholder="Ex : prenom.nom@example.com"
      autoComplete="email"
      value={value}
      error={isWrong ? emailFormat.message : undefined}
      onFocus={() => setFocused(true)}
      onBlur={() => setFocused(false)}
    />
  );
};

/**
 * Builds the menu entry shared by phones and optional fields; the caller decides what deletion
 * means.
 */
const deleteItem = (onClick: () => void): MenuModalItem => ({
  label: "Supprimer",
  icon: <Trash2 size={18} strokeWidth={1.75} aria-hidden />,
  danger: true,
  onClick,
});

/** Its negative margins keep the label's row as low as that of the other fields. */
const FieldMenu = ({ label, items }: { label: string; items: MenuModalItem[] }) => (
  <span className="-mt-4 -mb-2 flex sm:-mt-1">
    <MenuModal placement="bottom-right" ariaLabel={`Actions ${label}`} items={items} />
  </span>
);

const PhoneRows = ({ stepData, onFieldChange }: CvStepFormProps) => {
  // `focusIndex` isn't passed on, so the editor lists every phone, or one blank row when there is
  // none.
  const phones = listEditor({ step: "telephones", stepData, onFieldChange });
  // Phones are plain texts without an id. Keys by position would hand a removed row's input state
  // to the row below it.
  const keys = useTextKeys(phones.items);
  const addItem: MenuModalItem = {
    label: "Ajouter un autre numéro",
    icon: <Plus size={18} strokeWidth={1.75} aria-hidden />,
    // An empty list already shows one row that isn't stored. Adding a single "" would still show
    // one row, so two are stored and a second one appears.
    onClick: () => (phones.items.length > 0 ? phones.add("") : phones.add("", "")),
  };

  // Typing in the blank row of an empty list calls `change` at position 0, which is past the end,
  // so the phone is appended as the first item.
  return phones.positions.map((position) => {
    const label = position === 0 ? "Numéro de téléphone" : "Autre numéro de téléphone";
    return (
      <CvPhoneInput
        key={keys[position]}
        label={label}
        value={textOf(phones.items[position])}
        labelAction={<FieldMenu label={label} items={[addItem, deleteItem(() => phones.remove(position))]} />}
        onChange={(phone) => phones.change(position, () => phone)}
      />
    );
  });
};

/**
 * A field is visible while it has text or its key is kept. The buttons below keep a key without
 * writing to the CV, so a field that is added but left blank stores nothing.
 */
const OptionalFields = ({ stepData, onFieldChange }: CvStepFormProps) => {
  /** Shown although they may be empty: added, or edited, since the form opened. */
  const [keptKeys, setKeptKeys] = useState<string[]>([]);
  // Returns the same array for a key already kept, so repeated keystrokes cause no needless state
  // change.
  const keep = (key: string) => setKeptKeys((keys) => (keys.includes(key) ? keys : [...keys, key]));
  const storedText = (key: string) => formatPrimitiveValue(stepData[key], "information TASMIO");
  const isShown = (key: string) => keptKeys.includes(key) || storedText(key).trim() !== "";

  // Both steps are needed: a key still kept would show an empty field, and a text still stored
  // would show it again.
  const remove = (key: string) => {
    setKeptKeys(keptKeys.filter((other) => other !== key));
    onFieldChange(key, "");
  };

  const addCustom = () => {
    // The `custom_` prefix isn't free to change: `stepDataToSectionPatch` picks the flat keys to
    // save by it.
    const id = `custom_${Date.now()}`;
    onFieldChange("champsPersonnalises", (data) => addCustomField(data, id));
  };

  const section = useRef<HTMLDivElement>(null);
  /** The new field appears above its button, on a phone out of sight. */
  const addAndFocus = (add: () => void) => {
    // Queries the DOM anew at each call, because the inputs before and after the addition are
    // compared.
    const fields = () => [...(section.current?.querySelectorAll("input") ?? [])];
    const before = fields();
    // Makes React render before the next line runs. With an ordinary batched update the new input
    // wouldn't exist yet, and nothing would be found to focus.
    flushSync(add);
    // Takes the first input that wasn't there before. A new custom field brings two, and its name
    // comes first in the markup, so that one gets the focus.
    fields()
      .find((field) => !before.includes(field))
      ?.focus();
  };

  return (
    <div ref={section} className="contents">
      <div className={`${twoColumns} empty:hidden`}>
        {optionalInfoFields
          .filter(({ key }) => isShown(key))
          .map(({ key, isDate, ...field }) => {
            const props = {
              ...field,
              value: storedText(key),
              labelAction: <FieldMenu label={field.label} items={[deleteItem(() => remove(key))]} />,
            };
            // Keeping the key first means that a field whose last character is deleted stays open.
            // Otherwise its text would be "" and the input would vanish while in use.
            const change = (text: string) => {
              keep(key);
              onFieldChange(key, text);
            };
            // `DateInput` hands over the text itself, while `Input` hands over an event, so only
            // the latter needs unwrapping.
            return isDate ? (
              <DateInput key={key} {...props} onChange={change} />
            ) : (
              <Input key={key} {...props} mode="label" onChange={({ target }) => change(target.value)} />
            );
          })}
      </div>
      <CustomFields stepData={stepData} onFieldChange={onFieldChange} />
      <div className="flex flex-wrap gap-2 text-sm">
        {optionalInfoFields.map(({ key, label }) => (
          <Button key={key} className="px-3" disabled={isShown(key)} onClick={() => addAndFocus(() => keep(key))}>
            + {label}
          </Button>
        ))}
        <Button className="px-3" onClick={() => addAndFocus(addCustom)}>
          + Champ personnalisé
        </Button>
      </div>
    </div>
  );
};

/**
 * Rows are keyed by the field's id, so renaming a field doesn't remount its inputs.
 */
const CustomFields = ({ stepData, onFieldChange }: Pick<CvStepFormProps, "stepData" | "onFieldChange">) =>
  readCustomFields(stepData).map(({ id, label, value }) => {
    // The computed key changes the label or the value alone. The updater works on the data it is
    // given, not on what this render saw, so it doesn't write back an older list.
    const change = (part: "label" | "value", text: string) =>
      onFieldChange("champsPersonnalises", (data) => changeCustomField(data, id, { [part]: text }));
    return (
      <div key={id} className={twoColumns}>
        <div className="flex items-end gap-1">
          <Input
            mode="label"
            label="Nom du champ"
            placeholder="Nom du champ"
            value={label}
            onChange={({ target }) => change("label", target.value)}
          />
          <BoutonIcon
            icon={Trash2}
            danger
            aria-label="Supprimer le champ personnalisé"
            onClick={() => onFieldChange("champsPersonnalises", (data) => removeCustomField(data, id))}
          />
        </div>
        <Input
          mode="label"
          label={label || "Valeur du champ"}
          placeholder="Valeur du champ"
          value={value}
          onChange={({ target }) => change("value", target.value)}
        />
      </div>
    );
  });
