export const WebPage = ({ address }: { address: string }) => (
  <iframe src={address} title={address} style={{ flex: 1, width: '100%', border: 0 }} />
);
