interface SupportPhone {
  countryCode: string | null;
  phoneNumber: string | null;
}

/** What the back end says of the app's successor. */
export interface AppDownloadInfo {
  appLogoUrl: string | null;
  androidAppStoreUrl: string | null;
  iosAppStoreUrl: string | null;
  blockerTitle: string | null;
  blockerMessage: string | null;
  learnMoreUrl: string | null;
  popUpTitle: string | null;
  popUpMessage: string | null;
  supportPhone: SupportPhone;
  forceBlocker: boolean;
  showPopUp: boolean;
  showBlocker: boolean;
}
