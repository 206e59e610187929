/** What a production build needs to know, for checks that ask no server. */
export const buildSettings = {
  NEXT_PUBLIC_API_URL: "https://api.brevantil.test",
  NEXT_PUBLIC_DOMAIN: "https://brevantil.test",
};
