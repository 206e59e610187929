interface ImportMetaEnv {
  readonly NEXT_PUBLIC_API_URL: string;
  readonly NEXT_PUBLIC_DOMAIN: string;
  readonly NEXT_PUBLIC_AUTH_API_PREFIX?: string;
  readonly NEXT_PUBLIC_WEB_URL?: string;
  readonly NEXT_PUBLIC_SOCKET_PATH?: string;
  readonly NEXT_PUBLIC_SUPPORT_SOCKET_PATH?: string;
  readonly NEXT_PUBLIC_ADMIN_SOCKET_PATH?: string;
  readonly NEXT_PUBLIC_PAPI_FORM_ORIGIN?: string;
  readonly NEXT_PUBLIC_UNLAYER_PROJECT_ID?: string;
  readonly NEXT_PUBLIC_GOOGLE_SCRIPT_URL?: string;
  readonly NEXT_PUBLIC_FACEBOOK_SCRIPT_URL?: string;
}
