import { prefetchPlatformStatus } from "./platformStatus";

// A module of its own, so that the request leaves before the modules imported after it are evaluated.
prefetchPlatformStatus();
