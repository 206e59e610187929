import { parseId } from "../../records/parseId";
import type { RouteParamName } from "../routerHooks";
import { useWorkspaceParams } from "../workspaceNavigation";

/** The record id in the page's URL, or null when it isn't one: text from a link must never reach a request path. */
export const useRouteId = (name: RouteParamName = "id") => parseId(useWorkspaceParams()[name]);
