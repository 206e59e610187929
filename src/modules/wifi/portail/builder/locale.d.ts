/** The page builder ships its translations without types. */
declare module "grapesjs/locale/fr.mjs" {
  const messages: Record<string, unknown>;
  export default messages;
}
