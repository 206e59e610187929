/**
 * Recognises e-mail addresses, telephone numbers and street addresses in a line of text. The
 * finders return every match or an empty list, and the line tests build on them; a line with
 * contact details is never taken for an address.
 */
const emails = /(?<![\w.+-])[\w.+-]+@[\w-]+(\.[\w-]+)+/g;
/**
 * Accepts + with 8 to 14 digits, or 0 with nine more, each separated by at most one space, dot or
 * hyphen.
 */
const telephones = /(\+\d([ .-]?\d){7,13}|(?<!\d ?)0([ .-]?\d){9})(?!\d)/g;
const contactLabels =
  /(?<!\p{L})(t[ée]l([ée]phones?)?|phone|mobile|portable|gsm|fixe|whatsapp|e-?mail|mail|courriel|contact|adresse [ée]lectronique)(?!\p{L})/giu;

export const findEmails = (text: string): string[] => text.match(emails) ?? [];

export const findTelephones = (text: string): string[] => text.match(telephones) ?? [];

export const isContactLine = (text: string) => findEmails(text).length > 0 || findTelephones(text).length > 0;

/** It says nothing but e-mail addresses and telephone numbers, with their labels. */
export const isOnlyContact = (text: string) =>
  !/[\p{L}\d]/u.test(text.replace(emails, "").replace(telephones, "").replace(contactLabels, ""));

export const isAddressLine = (text: string) =>
  /(?<!\p{L})(lot|bp|rue|allée|avenue|boulevard|chemin(?! de fer)|impasse|route|cité|villa|immeuble|quai(?= d)|quartier|(?<!en )place(?= d)|^zone|street|road)(?!\p{L})/iu.test(
    text,
  ) && !isContactLine(text);
