/** The line with which a quote’s notes start when it was prepared from a deal. What is typed next stands below it. */
export const writeDealNote = (opportunityId: string, title: string) => `Opportunité CRM ${opportunityId} : ${title}\n`;

/** That line is for colleagues: the customer’s paper leaves it out. */
export const withoutDealNote = (notes: string) => notes.replace(/^Opportunité CRM \d+ : .*(\n|$)/m, "");
