import type { FastifyInstance, FastifyReply, FastifyRequest } from "fastify";
import { isModuleKey } from "@/core/records/moduleKeys";
import type { PlatformArea, RouteMethods } from "../area";
import { Refusal } from "../refusal";
import { publicScope, type Scope } from "../scopes";
import type { Services } from "../services";
import { answerOnce } from "./answerOnce";
import { bare, envelope, errorHandler, sendJson } from "./answers";
import { readInput } from "./requests";

type Method = "GET" | "POST" | "PUT" | "PATCH" | "DELETE";

export type DeclaredRoute = { method: Method; path: string; scope: Scope<object> };

/** Registers the routes and event handlers of the areas, and lists the routes. */
export const declareAreas = (http: FastifyInstance, services: Services, areas: PlatformArea[]) => {
  const declared: DeclaredRoute[] = [];

  const methodsOf = (
    { withoutEnvelope = [], format: usualFormat = envelope }: PlatformArea,
    { inTransaction }: { inTransaction: boolean },
  ): RouteMethods => {
    const declare =
      (method: Method): RouteMethods["get"] =>
      (path, scope, handle, { repeatable, ...options } = {}) => {
        const format = withoutEnvelope.some((root) => `${path}/`.startsWith(`${root}/`)) ? bare : usualFormat;
        // Tokens can't be guessed: open pages renew theirs often, and a mail provider unsubscribes for many people.
        const isOpenToGuesses = method === "POST" && scope === publicScope && !/\/(refresh|unsubscribe)$/.test(path);
        const handler = async (request: FastifyRequest, reply: FastifyReply) => {
          // Before the input, so that a stranger's upload isn't read; and again after it, since rights may have changed.
          scope(request, services);
          const input = await readInput(request, repeatable);
          const { email, motDePasse } = Object(input.body);
          // A password guards some steps of somebody signed in, too.
          if (isOpenToGuesses || motDePasse !== undefined) services.callLimit.countCall(path, request.ip, email);
          const answer = () => {
            const context = { ...services, ...callerAfterInput(scope, request, services), ...input, request, reply };
            if (method !== "POST" || !inTransaction) return handle(context);
            return answerOnce(context, request.headers["x-request-id"], () => handle(context));
          };
          const data = await (inTransaction ? services.store.transaction(answer) : answer());
          return reply.sent ? reply : sendJson(reply, format.data(data));
        };
        declared.push({ method, path, scope });
        for (const url of aliasesOf(path))
          http.route({ method, url, handler, errorHandler: errorHandler(format), ...options });
      };
    return {
      get: declare("GET"),
      post: declare("POST"),
      put: declare("PUT"),
      patch: declare("PATCH"),
      remove: declare("DELETE"),
    };
  };

  for (const area of areas)
    for (const declareRoutes of area.routes)
      declareRoutes({
        ...methodsOf(area, { inTransaction: true }),
        withoutTransaction: methodsOf(area, { inTransaction: false }),
        on: services.realtime.on,
        admitGuests: services.realtime.admitGuests,
        onStart: (resume) => void http.addHook("onReady", async () => resume(services)),
        onClose: (release) => void http.addHook("onClose", async () => void (await release())),
      });
  return declared;
};

/** A session may be renewed during a long upload, which ends the token it left with: its sender renews, and sends again. */
const callerAfterInput = <Caller extends object>(scope: Scope<Caller>, request: FastifyRequest, services: Services) => {
  try {
    return scope(request, services);
  } catch (error) {
    if (!(error instanceof Refusal) || error.status !== 401) throw error;
    throw new Refusal(401, "sessionExpired", error.message);
  }
};

/** The routes of a module answer with and without "/api" in front. */
const aliasesOf = (path: string) => {
  const plain = path.replace(/^\/api\//, "/");
  return isModuleKey(plain.split("/")[1] ?? "") ? [plain, `/api${plain}`] : [path];
};
