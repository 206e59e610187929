type FormField = string | Blob;

/** A multipart body with the fields in their order; a list gives one field of that name for each element. */
export const formBody = (fields: Record<string, FormField | readonly FormField[]>) => {
  const body = new FormData();
  for (const [name, value] of Object.entries(fields)) {
    for (const part of [value].flat()) body.append(name, part);
  }
  return body;
};
