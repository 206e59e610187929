import type { PlatformArea } from "@platform/core/area";
import { peopleDemo } from "./people.demo";
import { personalProfile } from "./personalProfile";
import { personalVerification } from "./personalVerification";
import { personalVerificationDemo } from "./personalVerification.demo";
import { passwordReset } from "./signIn/passwordReset";
import { registration } from "./signIn/registration";
import { sessionDevices } from "./signIn/sessionDevices";
import { signIn } from "./signIn/signIn";
import { socialLinksDemo } from "./signIn/socialLinks.demo";
import { socialSignIn } from "./signIn/socialSignIn";
import { twoFactor } from "./signIn/twoFactor";

/** Sign-in, registration and the personal account. */
export const account: PlatformArea = {
  routes: [
    signIn,
    registration,
    passwordReset,
    socialSignIn,
    twoFactor,
    sessionDevices,
    personalProfile,
    personalVerification,
  ],
  demoData: [peopleDemo, socialLinksDemo, personalVerificationDemo],
};
