import { Building2, ShoppingBag, Wrench } from "lucide-react";
import { type ReactNode, useState } from "react";
import { FileDropZone } from "@/ui/inputs/FileDropZone";
import type { SelectOption } from "@/ui/inputs/fieldTypes";
import { Input } from "@/ui/inputs/Input";
import { PhoneInput } from "@/ui/inputs/PhoneInput";
import { PhotoInput } from "@/ui/inputs/PhotoInput";
import { Select } from "@/ui/inputs/Select";
import { SliderSwitch } from "@/ui/inputs/SliderSwitch";
import { SmartInput } from "@/ui/inputs/SmartInput";
import type { SmartInputFilterGroup } from "@/ui/inputs/search/smartFilters";
import { TextArea } from "@/ui/inputs/TextArea";
import { VerificationDocumentsInput } from "@/ui/inputs/VerificationDocumentsInput";
import type { Coordinates } from "@/ui/location/coordinates";
import { GoogleMapsCoordinatesField } from "@/ui/location/GoogleMapsCoordinatesField";
import { LocationAddressField } from "@/ui/location/LocationAddressField";
import type { LocationSuggestion } from "@/ui/location/locationsApi";
import { CurrencyField } from "@/ui/money/CurrencyField";
import { BarcodeScanButton } from "@/ui/scanner/BarcodeScanButton";

const natures: SelectOption[] = [
  { value: "produit", label: "Produit", icon: ShoppingBag },
  { value: "service", label: "Prestation de service après-vente et de maintenance", icon: Wrench },
  { value: "immobilisation", label: "Immobilisation", icon: Building2 },
];

const membres: SelectOption[] = ["Hanta Rakoto", "Tiana Rabe", "Mamy Andria", "Noro Razafy"].map((name, index) => ({
  value: index + 1,
  label: name,
  avatar: { name, photoProfil: null, utilisateurId: index + 1 },
}));

const conditions: SelectOption[] = [
  { value: "", label: "Toutes les conditions" },
  { value: 30, label: "30 jours fin de mois" },
  { value: 60, label: "60 jours" },
];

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

const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <section className="grid gap-3">
    <h2 className="font-semibold text-lg">{title}</h2>
    <div className="grid items-start gap-x-4 gap-y-3 sm:grid-cols-2">{children}</div>
  </section>
);

const TextFields = () => {
  const [nom, setNom] = useState("Épicerie Hanta");
  const [note, setNote] = useState("Livraison le mardi matin, par l’entrée de la rue Rainitovo.");
  return (
    <Section title="Textes">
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
        inputAction={<BarcodeScanButton className="btn-discret" label="Scanner" onScan={() => {}} />}
      />
      <Input mode="label" label="Date d’échéance" type="date" defaultValue="2025-12-31" />
      <Input label="Nom" placeholder="Nom" required />
      <Input label="Prénom" placeholder="Prénom" defaultValue="Hanta" />
      <Input label="Nombre de places" type="number" min={1} defaultValue={12} labelInfo="Sans compter la terrasse." />
      <Input mode="label" label="Couleur de la carte" type="color" defaultValue="#0f766e" />
      <TextArea mode="label" label="Note de livraison" value={note} onChange={setNote} />
      <TextArea label="Motif du refus" value="" onChange={() => {}} error="Indiquez pourquoi la demande est refusée." />
    </Section>
  );
};

const Choices = () => {
  const [nature, setNature] = useState("");
  const [membre, setMembre] = useState("1");
  const [condition, setCondition] = useState("");
  const [isActive, setActive] = useState(true);
  return (
    <Section title="Choix">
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
      <Select label="Conditions de paiement" options={conditions} value={condition} onChange={setCondition} />
      <Select
        label="Nature"
        placeholder="Nature"
        options={natures}
        value={nature}
        onChange={setNature}
        error={nature ? undefined : "Choisissez la nature de l’article."}
      />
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

const Figures = () => {
  const [telephone, setTelephone] = useState("034 12 345 67");
  const [international, setInternational] = useState("+261341234567");
  const [prix, setPrix] = useState("12500");
  const [prixEuro, setPrixEuro] = useState("");
  return (
    <Section title="Téléphones et montants">
      <PhoneInput
        mode="label"
        label="Téléphone"
        defaultCountry="mg"
        value={telephone}
        onChange={(change) => setTelephone(change.target.value)}
      />
      <PhoneInput
        label="Téléphone professionnel"
        placeholder="+261…"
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
      <CurrencyField placeholder="Coût d’achat" currency="EUR" value={prixEuro} onChange={setPrixEuro} />
    </Section>
  );
};

const Searches = () => (
  <section className="grid gap-3">
    <h2 className="font-semibold text-lg">Recherche</h2>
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
    <SmartInput placeholder="Rechercher un lieu" />
  </section>
);

const Files = () => {
  const [photo, setPhoto] = useState<File | null>(null);
  const [file, setFile] = useState<File | null>(null);
  const [documents, setDocuments] = useState<File[]>([]);
  return (
    <Section title="Fichiers">
      <PhotoInput
        label="Logo de l’espace"
        width={160}
        aspectRatio={1}
        fit="contain"
        value={photo}
        onChange={setPhoto}
        onRemove={() => setPhoto(null)}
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

const Places = () => {
  const [place, setPlace] = useState<LocationSuggestion | null>(null);
  const [coordinates, setCoordinates] = useState<Coordinates | null>(null);
  const [isConfirmed, setConfirmed] = useState(false);
  return (
    <Section title="Lieux">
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
          setConfirmed(false);
        }}
        onConfirm={() => setConfirmed(true)}
      />
    </Section>
  );
};

export default function InputsKit() {
  return (
    <div className="grid gap-8">
      <TextFields />
      <Choices />
      <Figures />
      <Searches />
      <Files />
      <Places />
    </div>
  );
}
