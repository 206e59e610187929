import { moduleScope } from "@platform/core/scopes";

export const mayRead = moduleScope("assets", "assets.read");
export const mayCreate = moduleScope("assets", "assets.create");
export const mayChange = moduleScope("assets", "assets.update");
