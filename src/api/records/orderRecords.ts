export interface SupplyOrder {
  id: string;
  /** Not known yet of an order that was just placed. */
  orderNumber?: string;
  createdAt: string;
  status: string;
  pickup: boolean;
  pickupLocation: string;
  phone: { countryCode: string; number: string };
  shipTo: {
    name: string;
    /** Absent for an order that is fetched at the clinic. */
    address?: {
      streetName: string;
      streetNumber: string;
      unit: string;
      city: string;
      state: string;
      country: string | { code: string; description: string };
      postCode: string;
    };
  };
}
