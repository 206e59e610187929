import { readLetterSignatureOptions, readSignerName, signerOf } from "@/documents/letters/buildLetterAtoms";
import type { SignatureOptions } from "@/documents/records/cv";
import { letterSignatureOptionsPrefix, type TasmioDocumentContent } from "@/documents/records/tasmioDocument";

// `signatureNom` holds either the signer's name, or the signature options with that name as one more key.

const holdsOptions = (signatureNom: string) => signatureNom.startsWith(letterSignatureOptionsPrefix);

const serialize = (options: SignatureOptions, name: string) =>
  letterSignatureOptionsPrefix + JSON.stringify({ ...options, name: name || undefined });

export const writeSignerName = (signatureNom: string, name: string) =>
  holdsOptions(signatureNom) ? serialize(readLetterSignatureOptions(signatureNom), name) : name;

export const writeLetterSignatureOptions = (signatureNom: string, changes: Partial<SignatureOptions>) =>
  serialize({ ...readLetterSignatureOptions(signatureNom), ...changes }, readSignerName(signatureNom));

/** The name that closes a letter without a picture stays below the first one. */
export const writeSignatureImage = (contenu: TasmioDocumentContent, signatureImage: string) => {
  const closesWithName = !contenu.signatureImage && signerOf(contenu) !== "";
  return {
    signatureImage,
    ...(closesWithName && { signatureNom: writeLetterSignatureOptions(contenu.signatureNom, { showNameBelow: true }) }),
  };
};
