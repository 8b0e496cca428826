type ByCategory = Record<string, string | undefined>;

export const categoryTitleMap: ByCategory = {
  VIRTUAL: 'Virtual',
  INCLINIC: 'In-clinic',
  IN_CLINIC: 'In-clinic',
  PHONE: 'Phone',
};

export const categoryToIcon: ByCategory = {
  VIRTUAL: 'iconvirtual',
  INCLINIC: 'iconclinic',
  IN_CLINIC: 'iconclinic',
  PHONE: 'iconphone',
};

/** As the visit card names the kinds that aren't video visits. */
export const categoryToKind: ByCategory = {
  INCLINIC: 'In-clinic Visit',
  IN_CLINIC: 'In-clinic Visit',
  PHONE: 'Phone Call Visit',
};
