/*
 * Shows the form controls of the app side by side in their various states, in seven blocks stacked
 * by the default export. Each block that has controlled fields keeps their values in its own
 * useState hooks, so a change in one block does not reach another, even where two blocks use the
 * same name for a value. The option lists and filter groups are module constants: they keep the
 * same identity from one render to the next, and some serve several fields. Blocks pass through
 * Section, which sets the fields in two columns, except the search bars, which go straight into
 * KitGroup and take a row each.
 */
import { Building2, ShoppingBag, Wrench } from "lucide-react";
import { type ReactNode, useState } from "react";
import { DateInput } from "@/ui/inputs/DateInput";
import { FileDropZone } from "@/ui/inputs/FileDropZone";
import type { SelectOption } from "@/ui/inputs/fieldTypes";
import { Input } from "@/ui/inputs/Input";
import { NumberInput } from "@/ui/inputs/NumberInput";
import { PhoneInput } from "@/ui/inputs/PhoneInput";
import { PhotoInput } from "@/ui/inputs/PhotoInput";
import { Select } from "@/ui/inputs/Select";
import { SliderSwitch } from "@/ui/inputs/SliderSwitch";
import { SmartInput } from "@/ui/inputs/SmartInput";
import type { SmartInputFilter, SmartInputFilterGroup } from "@/ui/inputs/search/smartFilters";
import { TextArea } from "@/ui/inputs/TextArea";
import { VerificationDocumentsInput } from "@/ui/inputs/VerificationDocumentsInput";
import type { Coordinates } from "@/ui/location/coordinates";
import { GoogleMapsCoordinatesField } from "@/ui/location/GoogleMapsCoordinatesField";
import { LocationAddressField } from "@/ui/location/LocationAddressField";
import type { LocationSuggestion } from "@/ui/location/locationsApi";
import { CurrencyField } from "@/ui/money/CurrencyField";
import { BarcodeScanButton } from "@/ui/scanner/BarcodeScanButton";
import { KitGroup } from "./KitGroup";

/**
 * Used by Choices and by FloatingLabels, so a change here shows in both blocks. The second label
 * is much longer than its neighbours and is the one that shows how Select copes with a text wider
 * than its field.
 */
const natures: SelectOption[] = [
  { value: "produit", label: "Produit", icon: ShoppingBag },
  { value: "service", label: "Prestation de service après-vente et de maintenance", icon: Wrench },
  { value: "immobilisation", label: "Immobilisation", icon: Building2 },
];

/**
 * Numbers the members from 1, since index starts at 0: "Hanta Rakoto" gets value 1 and
 * utilisateurId 1, "Noro Razafy" gets 4. The values are numbers while Choices keeps its selection
 * as text ("1"), so keep both forms in mind when changing either side. With photoProfil null, the
 * avatar has just the name to work from.
 */
const membres: SelectOption[] = ["Hanta Rakoto", "Tiana Rabe", "Mamy Andria", "Noro Razafy"].map((name, index) => ({
  value: index + 1,
  label: name,
  avatar: { name, photoProfil: null, utilisateurId: index + 1 },
}));

/**
 * Mixes a text value with the numbers 30 and 60 in one list, which SelectOption allows. The state
 * in FloatingLabels is a string all the same, because its setter is passed directly as onChange.
 */
const conditions: SelectOption[] = [
  { value: "", label: "Toutes les conditions" },
  { value: 30, label: "30 jours fin de mois" },
  { value: 60, label: "60 jours" },
];

/**
 * The first group sets multiple to false and the second leaves it out, so the pair shows a group
 * held to one choice next to the default behaviour. Two of the bars in Searches receive this same
 * list.
 */
const filtres: SmartInputFilterGroup[] = [
  {
    id: "etat",
    label: "État",
    type: "select",
    multiple: false,
    options: [
      { id: "brouillon", label: "Brouillon", value: "brouillon" },
      { id: "envoyee", label: "Envoyée", value: "envoyee" },
      { id: "payee", label: "Payée", value: "payee" },
    ],
  },
  {
    id: "module",
    label: "Module",
    type: "select",
    options: [
      { id: "ventes", label: "Ventes", value: "ventes" },
      { id: "facturation", label: "Facturation", value: "facturation" },
      { id: "assets", label: "Immobilisations et équipements loués", value: "assets" },
    ],
  },
];

/**
 * Repeats the group id, the group label and the whole option from filtres instead of looking them
 * up. An id or label changed there has to be changed here too, or the preselected filter no longer
 * agrees with the list offered beside it.
 */
const impayees: SmartInputFilter[] = [
  { groupId: "etat", groupLabel: "État", option: { id: "envoyee", label: "Envoyée", value: "envoyee" } },
];

/**
 * Has the same type as filtres but enters SmartInput through groupByGroups, apart from the
 * filters. Its group gives no type, where those of filtres say "select".
 */
const regroupements: SmartInputFilterGroup[] = [
  {
    id: "periode",
    label: "Période",
    options: [
      { id: "mois", label: "Mois", value: "mois" },
      { id: "client", label: "Client", value: "client" },
    ],
  },
];

type SectionProps = { title: string; names: string; children: ReactNode };

/**
 * Takes children out and spreads whatever is left onto KitGroup, so a prop added to SectionProps
 * travels there as well and KitGroup must know it. The grid has one column on narrow screens and
 * two from the sm breakpoint; items-start keeps a short field from stretching to the height of a
 * neighbour that carries an error.
 */
const Section = ({ children, ...group }: SectionProps) => (
  <KitGroup {...group}>
    <div className="grid items-start gap-4 sm:grid-cols-2">{children}</div>
  </KitGroup>
);

/**
 * Mixes two ways of holding a value. Fields with value and onChange are driven by the state below;
 * those with defaultValue get a starting text and this component never hears of later edits. To
 * read such a field from here, it would first have to become controlled.
 */
const TextFields = () => {
  const [nom, setNom] = useState("Épicerie Hanta");
  // Has two writers: typing in the field and the scan button set inside it. A scan passes its code
  // straight to the setter, so it replaces what was typed instead of adding to it.
  const [code, setCode] = useState("");
  // Held as year-month-day text, not as a Date object, and DateInput gives back the same kind of
  // value.
  const [date, setDate] = useState("2025-12-31");
  // TextArea calls onChange with the text itself, so the setter can be passed as it is. Input
  // passes the event, which is why the handlers for nom and code read event.target.value.
  const [note, setNote] = useState("Livraison le mardi matin, par l’entrée de la rue Rainitovo.");
  return (
    <Section title="Textes" names="Input, TextArea">
      <Input
        mode="label"
        label="Nom de l’espace"
        required
        value={nom}
        onChange={(event) => setNom(event.target.value)}
      />
      <Input
        mode="label"
        label="Adresse e-mail"
        labelInfo="Les factures et les relances partent à cette adresse."
        type="email"
        placeholder="contact@exemple.mg"
      />
      <Input
        mode="label"
        label="Numéro d’identification fiscale de l’établissement principal"
        defaultValue="40012"
        error="Le numéro fiscal a 10 chiffres."
      />
      <Input mode="label" label="Sous-domaine" defaultValue="epicerie-hanta" status="valid" />
      <Input mode="label" label="Référence" defaultValue="F-2025-014" readOnly />
      <Input mode="label" label="Devise" defaultValue="MGA" disabled />
      <Input
        mode="label"
        label="Code-barres"
        placeholder="4006381333931"
        value={code}
        onChange={(event) => setCode(event.target.value)}
        inputAction={<BarcodeScanButton className="btn-discret" label="Scanner" onScan={setCode} />}
      />
      <DateInput label="Date d’échéance" value={date} onChange={setDate} />
      <TextArea mode="label" label="Note de livraison" value={note} onChange={setNote} />
      <Input mode="label" label="Couleur de la carte" type="color" defaultValue="#0f766e" />
    </Section>
  );
};

/**
 * The disabled select and the disabled switch have constant values and handlers that do nothing,
 * so they keep their state whatever happens in the rest of the block.
 */
const Choices = () => {
  const [nature, setNature] = useState("");
  // Shared by the two member selects, the plain one and the one with selectMode "complex":
  // choosing in either moves both. The avatar beside the second label does not follow, because it
  // is read from the first entry of membres.
  const [membre, setMembre] = useState("1");
  const [isActive, setActive] = useState(true);
  return (
    <Section title="Choix" names="Select, SliderSwitch">
      <Select
        mode="label"
        label="Nature de l’article"
        placeholder="Choisissez une nature"
        options={natures}
        value={nature}
        onChange={setNature}
        required
      />
      <Select mode="label" label="Responsable" options={membres} value={membre} onChange={setMembre} />
      <Select
        mode="label"
        label="Confié à"
        labelAvatar={membres[0]?.avatar}
        options={membres}
        value={membre}
        onChange={setMembre}
        selectMode="complex"
        description="Cette personne reçoit les alertes de stock."
      />
      <Select mode="label" label="Rôle" options={natures} value="produit" onChange={() => {}} disabled />
      <SliderSwitch label="Produit actif" checked={isActive} onChange={setActive} />
      <SliderSwitch label="Diffusion du réseau" checked={false} onChange={() => {}} disabled />
    </Section>
  );
};

/**
 * Phone numbers are kept as text and amounts as numbers, and the handlers differ accordingly:
 * PhoneInput hands over an object whose target.value is read, while CurrencyField hands over the
 * amount itself, or null.
 */
const Figures = () => {
  // Starts in the national form, with its leading 0 and spaces, while the next state starts in the
  // international form with the prefix +261. Both fields have the default country "mg", so
  // together they show the two notations under one setting.
  const [telephone, setTelephone] = useState("034 12 345 67");
  const [international, setInternational] = useState("+261341234567");
  const [prix, setPrix] = useState<number | null>(12500);
  // Null stands for no amount. The error is worked out again on each render from whether this
  // value is truthy: null and 0 both show the message, and 3500 removes it. No separate error
  // state has to be kept in step.
  const [prixEuro, setPrixEuro] = useState<number | null>(null);
  return (
    <Section title="Téléphones et montants" names="PhoneInput, CurrencyField">
      <PhoneInput
        mode="label"
        label="Téléphone"
        defaultCountry="mg"
        value={telephone}
        onChange={(change) => setTelephone(change.target.value)}
      />
      <PhoneInput
        mode="label"
        label="Téléphone professionnel"
        defaultCountry="mg"
        value={international}
        onChange={(change) => setInternational(change.target.value)}
        error="Ce numéro est déjà celui d’un autre compte."
      />
      <CurrencyField
        mode="label"
        label="Prix de vente"
        placeholder="0"
        currency="MGA"
        value={prix}
        onChange={setPrix}
      />
      <CurrencyField
        mode="label"
        label="Coût d’achat"
        placeholder="0"
        currency="EUR"
        value={prixEuro}
        onChange={setPrixEuro}
        error={prixEuro ? undefined : "Indiquez ce que l’article vous coûte."}
      />
    </Section>
  );
};

/**
 * Most fields here leave mode out and so show what the components do by default; NumberInput asks
 * for "floating" by name. The refusal field has a constant value and a handler that does nothing,
 * so its error stays up for good.
 */
const FloatingLabels = () => {
  const [condition, setCondition] = useState("");
  // Independent of the nature held in Choices. The error under the field is derived from it on
  // each render, so it goes as soon as a nature is chosen.
  const [nature, setNature] = useState("");
  const [telephone, setTelephone] = useState("");
  // Its field gets a placeholder and no label, unlike the other fields of the block.
  const [prix, setPrix] = useState<number | null>(null);
  const [places, setPlaces] = useState<number | null>(12);
  return (
    <Section title="Libellé sur le bord" names="mode=floating, sans autre choix">
      <Input label="Nom" placeholder="Nom" required />
      <Input label="Prénom" placeholder="Prénom" defaultValue="Hanta" />
      <NumberInput
        mode="floating"
        label="Nombre de places"
        value={places}
        onChange={setPlaces}
        labelInfo="Sans compter la terrasse."
      />
      <Select label="Conditions de paiement" options={conditions} value={condition} onChange={setCondition} />
      <PhoneInput
        label="Téléphone"
        placeholder="Téléphone"
        defaultCountry="mg"
        value={telephone}
        onChange={(change) => setTelephone(change.target.value)}
      />
      <CurrencyField placeholder="Prix de vente" currency="MGA" value={prix} onChange={setPrix} />
      <Select
        label="Nature"
        placeholder="Nature"
        options={natures}
        value={nature}
        onChange={setNature}
        error={nature ? undefined : "Choisissez la nature de l’article."}
      />
      <TextArea label="Motif du refus" value="" onChange={() => {}} error="Indiquez pourquoi la demande est refusée." />
    </Section>
  );
};

/**
 * Goes from a bar with filters, groupings, favourites and a scanner, to one that opens with a
 * filter already set, to one with a placeholder alone. No state is kept here: SmartInput looks
 * after its own text and filters, and the favourite handlers do nothing. TablesKit has the
 * controlled use, with value and onSearchChange.
 */
const Searches = () => (
  <KitGroup title="Recherche" names="SmartInput">
    <SmartInput
      placeholder="Rechercher une facture, un client ou un code"
      filterGroups={filtres}
      groupByGroups={regroupements}
      savedFavorites={["Impayées de décembre"]}
      onChooseFavorite={() => {}}
      onSaveFavorite={() => {}}
      scannerEnabled
      scannerLabel="Scanner une facture"
    />
    <SmartInput filterGroups={filtres} initialFilters={impayees} />
    <SmartInput placeholder="Rechercher un lieu" />
  </KitGroup>
);

/**
 * The two photo fields differ in how they get their size: the logo has a width and an aspect ratio
 * of 1, so 160 by 160, while the cover fills the width at a fixed height. The drop zones are given
 * ids of their own, which must stay distinct because they share one page.
 */
const Files = () => {
  // Can hold three things: a string for the address of an image that already exists, a File once
  // somebody picks one, and null after removal. Code that reads it must tell the first two apart
  // before using it.
  const [logo, setLogo] = useState<File | string | null>("/icons/icon.svg");
  const [cover, setCover] = useState<File | null>(null);
  const [file, setFile] = useState<File | null>(null);
  // An array where the other fields hold one file. The setter is passed directly, so
  // VerificationDocumentsInput has to hand back the whole new list, not just the document added or
  // removed.
  const [documents, setDocuments] = useState<File[]>([]);
  return (
    <Section title="Fichiers" names="PhotoInput, FileDropZone, VerificationDocumentsInput">
      <PhotoInput
        label="Logo de l’espace"
        width={160}
        aspectRatio={1}
        fit="contain"
        value={logo}
        onChange={setLogo}
        onRemove={() => setLogo(null)}
      />
      <PhotoInput
        label="Couverture de l’espace"
        width="100%"
        height={160}
        value={cover}
        onChange={setCover}
        onRemove={() => setCover(null)}
      />
      <FileDropZone
        id="kit-facture"
        label="Facture du fournisseur"
        accept=".pdf,image/*"
        file={file}
        onFile={setFile}
        help="Une page lisible suffit."
      />
      <VerificationDocumentsInput
        label="Justificatifs de l’établissement"
        placeholder="Ajoutez le justificatif de l’établissement"
        documents={documents}
        onChange={setDocuments}
      />
      <FileDropZone id="kit-ferme" label="Contrat signé" accept=".pdf" disabled />
    </Section>
  );
};

/**
 * The address and the point on the map are separate values. Choosing a place changes the address
 * given to the map field, but within this component the coordinates change just through that
 * field's own onChange.
 */
const Places = () => {
  // Null until a suggestion is chosen. Meanwhile the map field receives the fallback "Analakely,
  // Antananarivo", as it also does if a place comes without a formattedAddress.
  const [place, setPlace] = useState<LocationSuggestion | null>(null);
  const [coordinates, setCoordinates] = useState<Coordinates | null>({ latitude: -18.9105, longitude: 47.5229 });
  // Belongs to the current coordinates, not to the field in general: it becomes true through
  // onConfirm and must fall back whenever the point changes.
  const [isConfirmed, setConfirmed] = useState(false);
  return (
    <Section title="Lieux" names="LocationAddressField, GoogleMapsCoordinatesField">
      <LocationAddressField
        label="Adresse de l’établissement"
        labelInfo="Sélectionnez une adresse dans les suggestions."
        required
        value={place}
        onChange={setPlace}
      />
      <GoogleMapsCoordinatesField
        address={place?.formattedAddress ?? "Analakely, Antananarivo"}
        value={coordinates}
        confirmed={isConfirmed}
        onChange={(next) => {
          setCoordinates(next);
          // A confirmation given for the previous point says nothing about the new one. Without
          // this line, a moved point would still count as confirmed.
          setConfirmed(false);
        }}
        onConfirm={() => setConfirmed(true)}
      />
    </Section>
  );
};

/**
 * Has to stay the default export, because KitPage loads this module through lazy, which reads the
 * default.
 */
export default function InputsKit() {
  return (
    <div className="grid gap-8">
      <TextFields />
      <Choices />
      <Figures />
      <FloatingLabels />
      <Searches />
      <Files />
      <Places />
    </div>
  );
}
