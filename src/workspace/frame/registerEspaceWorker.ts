/** Lets the workspace be installed as an application, where the page says that it can be. */
export const registerEspaceWorker = async () => {
  if (!("serviceWorker" in navigator) || !document.querySelector('link[rel="manifest"]')) return;
  try {
    await navigator.serviceWorker.register("/espace/service-worker", { scope: "/espace" });
  } catch (error) {
    console.error("Échec de l’enregistrement du service worker PWA.", error);
  }
};
