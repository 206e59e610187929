/** Names of the platform's own services, which no workspace can take. */
export const infrastructureSubdomains = [
  "admin",
  "api",
  "assets",
  "automation",
  "auth",
  "cdn",
  "dev",
  "front-dev",
  "label-studio",
  "mail",
  "mcp",
  "n8n",
  "s3",
  "static",
  "status",
  "support",
  "vpn",
  "wifi",
  "www",
];

/** Whether a workspace can have this sub-domain. */
export const isTenantLabel = (label: string) =>
  /^[a-z0-9](?:[a-z0-9-]{0,61}[a-z0-9])?$/.test(label) &&
  !infrastructureSubdomains.includes(label) &&
  !label.startsWith("dev-") &&
  !label.startsWith("xn--");
