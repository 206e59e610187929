/**
 * What an invoice starts with when the service ordered by a client opened it; else null. The client is only a name there:
 * it stands in the field as if it had been typed.
 */
export const readServicePrefill = (parameters: URLSearchParams) => {
  const clientName = parameters.get("clientName");
  const description = parameters.get("description");
  if (!clientName || !description) return null;
  return { clientName, line: { description, unitPrice: String(Number(parameters.get("unitPrice")) || 0) } };
};
