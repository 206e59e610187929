import { isPathUnder } from "@/core/navigation/appPaths";

/** The private catalogue, which the readers of a media library see without being members of the workspace. */
export const isReaderRoute = (pathname: string) => isPathUnder(pathname, "/espace/mediatheques/catalogue-prive");
