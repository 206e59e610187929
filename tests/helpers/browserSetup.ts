import { beforeEach } from "vitest";
import { forgetLastPress } from "@/ui/buttons/onPress";
import "@/ui/theme.css";

beforeEach(forgetLastPress);
