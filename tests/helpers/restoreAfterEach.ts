import { afterEach, vi } from "vitest";

// The files of a worker share their modules and globals: no test may leave anything behind.
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllEnvs();
  vi.restoreAllMocks();
});
