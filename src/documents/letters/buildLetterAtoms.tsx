import type { ReactNode } from "react";
import { isPlainObject } from "@/core/values/isPlainObject";
import type { DocumentAtom } from "../atoms/documentDefinition";
import { defaultSignatureOptions, type SignatureOptions } from "../records/cv";
import {
  letterSignatureOptionsPrefix,
  type TasmioDocumentContent,
  type TasmioDocumentDraft,
} from "../records/tasmioDocument";
import { pictureUrl } from "../renderers/shared/pictures";
import { RichText } from "../renderers/shared/RichText";
import { SignatureBlock } from "../renderers/shared/SignatureBlock";
import { splitLetterParagraphs } from "./splitLetterParagraphs";

const paragraphFields = [
  ["introduction", "introduction"],
  ["body", "corps"],
  ["conclusion", "conclusion"],
  ["politeness", "formulePolitesse"],
] as const;

/** The section of an atom is the content field that the editor opens when the block is clicked. */
const atom = (key: string, section: keyof TasmioDocumentContent | "document", element: ReactNode): DocumentAtom => ({
  key,
  section,
  kind: "content",
  element,
});

const filled = (...values: string[]) => values.map((value) => value.trim()).filter(Boolean);

/** The blocks of a letter or job request, from its title to its signature. */
export const buildLetterAtoms = ({ titre, contenu }: TasmioDocumentDraft): DocumentAtom[] => {
  const header = (
    <div className="cv-document-header">
      <div className="cv-document-header-rule" />
      <div className="cv-document-title">{titre}</div>
      <div className="cv-document-header-rule cv-document-header-rule-end" />
    </div>
  );
  const placeholder = <div className="cv-document-empty">Commencez la rédaction dans le panneau de contenu.</div>;
  const body = [...openingAtoms(contenu), ...paragraphAtoms(contenu), ...buildLetterSignatureBlock(contenu)];
  return [
    atom("document-header", "document", header),
    ...(body.length > 0 ? body : [atom("empty", "introduction", placeholder)]),
  ];
};

const letterDate = new Intl.DateTimeFormat("fr-FR", { dateStyle: "long", timeZone: "UTC" });

/** The editor's date field gives "2026-01-12"; any other text is printed as it is. */
export const dateInWords = (date: string) =>
  /^\d{4}-\d\d-\d\d$/.test(date) ? letterDate.format(new Date(date)).replace(/^1 /, "1er ") : date;

const openingAtoms = (contenu: TasmioDocumentContent) => {
  const { objet, civilite } = contenu;
  const sender = filled(
    contenu.expediteurNom,
    contenu.expediteurAdresse,
    contenu.expediteurTelephone,
    contenu.expediteurEmail,
  );
  const recipient = filled(
    contenu.destinataireNom,
    contenu.destinataireFonction,
    contenu.destinataireEntreprise,
    contenu.destinataireAdresse,
  );
  const placeAndDate = filled(contenu.ville, dateInWords(contenu.date)).join(", le ");
  const object = (
    <div className="cv-document-object">
      <span>Objet</span>
      <strong>{objet}</strong>
    </div>
  );
  return [
    sender.length > 0 && atom("sender", "expediteurNom", <Lines className="cv-document-sender" lines={sender} />),
    recipient.length > 0 &&
      atom("recipient", "destinataireNom", <Lines className="cv-document-recipient" lines={recipient} />),
    placeAndDate !== "" && atom("location-date", "date", <div className="cv-document-date">{placeAndDate}</div>),
    objet.trim() !== "" && atom("object", "objet", object),
    civilite.trim() !== "" &&
      atom("civilite", "civilite", <p className="cv-document-paragraph cv-document-civilite">{civilite}</p>),
  ].filter((block) => block !== false);
};

const Lines = ({ className, lines }: { className: string; lines: string[] }) => (
  <div className={className}>
    {lines.map((line, index) => (
      <span key={index}>{line}</span>
    ))}
  </div>
);

const paragraphAtoms = (contenu: TasmioDocumentContent) =>
  paragraphFields.flatMap(([key, field]) =>
    splitLetterParagraphs(contenu[field]).map((html, index) =>
      atom(`${key}-${index}`, field, <RichText className="cv-document-paragraph" html={html} />),
    ),
  );

/** The name that signs a letter: the sender's, unless another one is given. */
export const signerOf = ({ signatureNom, expediteurNom }: TasmioDocumentContent) =>
  readSignerName(signatureNom).trim() || expediteurNom.trim();

/** Without a picture to sign with, the signer's name always closes the letter. */
const buildLetterSignatureBlock = (contenu: TasmioDocumentContent) => {
  const { signatureImage, signatureNom } = contenu;
  const signer = signerOf(contenu);
  const options = readLetterSignatureOptions(signatureNom);
  const hasPicture = pictureUrl(signatureImage) !== null;
  if (!hasPicture && !signer) return [];
  const showNameBelow = options.showNameBelow || !hasPicture;
  const block = <SignatureBlock image={signatureImage} name={signer} options={{ ...options, showNameBelow }} />;
  return [{ ...atom("signature", "signatureImage", block), staysWithPrevious: contenu.formulePolitesse.trim() !== "" }];
};

export const readLetterSignatureOptions = (signatureNom: string): SignatureOptions => {
  if (!signatureNom.startsWith(letterSignatureOptionsPrefix)) return defaultSignatureOptions;
  try {
    const stored: unknown = JSON.parse(signatureNom.slice(letterSignatureOptionsPrefix.length));
    return { ...defaultSignatureOptions, ...(isPlainObject(stored) && stored) };
  } catch {
    return defaultSignatureOptions;
  }
};

/** The name is stored by itself, or as one more key of the options. */
export const readSignerName = (signatureNom: string) => {
  if (!signatureNom.startsWith(letterSignatureOptionsPrefix)) return signatureNom;
  const options = readLetterSignatureOptions(signatureNom);
  return "name" in options && typeof options.name === "string" ? options.name : "";
};
