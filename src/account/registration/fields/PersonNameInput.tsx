/*
 * Draws the input for either part of a name; label, placeholder and autocomplete come from the
 * table and override the caller's.
 */
import type { ComponentProps } from "react";
import { Input } from "@/ui/inputs/Input";

const parts = {
  nom: { label: "Nom", placeholder: "Nom", autoComplete: "family-name" },
  prenom: { label: "Prénom", placeholder: "Prénom", autoComplete: "given-name" },
};

export const PersonNameInput = ({ part, ...input }: ComponentProps<typeof Input> & { part: keyof typeof parts }) => (
  <Input mode="label" {...input} {...parts[part]} maxLength={100} required />
);
