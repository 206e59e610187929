import type { Message } from "./messages";

const endsOfLine = "br, p, div, li, tr, h1, h2, h3, h4, h5, h6, blockquote, pre";
const unseen = "head, script, style, template";

/** The plain text of a message. HTML is parsed in an inert document, where nothing runs or loads. */
export const messageText = ({ content, contentType }: Pick<Message, "content" | "contentType">) => {
  if (contentType === "text") return content;
  const { documentElement } = new DOMParser().parseFromString(content, "text/html");
  for (const element of documentElement.querySelectorAll(unseen)) element.remove();
  for (const element of documentElement.querySelectorAll(endsOfLine)) element.after("\n");
  return (documentElement.textContent ?? "").replace(/\n\s*\n\s*/g, "\n\n").trim();
};
