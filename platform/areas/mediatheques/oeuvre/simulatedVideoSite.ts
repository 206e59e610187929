import { once } from "node:events";
import { createServer } from "node:http";
import type { AreaTools } from "@platform/core/area";
import { html } from "@platform/core/http/html";

/**
 * Simulates the outside site that plays the trailers: one page, whatever the address. It opens a port of its own when
 * it is first needed, since the application embeds nothing that comes from its own origins.
 */
export const createVideoSite = (onClose: AreaTools["onClose"]) => {
  const site = createServer((_request, response) =>
    response.setHeader("content-type", "text/html; charset=utf-8").end(player.markup),
  );
  onClose(() => {
    site.close();
    site.closeAllConnections();
  });

  const open = async () => {
    await once(site.listen(0, "127.0.0.1"), "listening");
    return `http://127.0.0.1:${Object(site.address()).port}`;
  };
  let origin: Promise<string> | undefined;
  return () => {
    origin ??= open();
    return origin;
  };
};

const player = html`<!doctype html>
  <html lang="fr">
    <meta charset="utf-8" />
    <title>Lecteur simulé</title>
    <style>
      body { margin: 0; height: 100vh; display: grid; place-content: center; justify-items: center; gap: 12px;
        background: #10202e; color: #e9eff5; font: 15px/22px system-ui, sans-serif }
      svg { width: 64px; fill: #2bb3a6 }
    </style>
    <svg viewBox="0 0 24 24" aria-hidden="true"><path d="M7 4v16l13-8z" /></svg>
    Vidéo simulée
  </html>`;
