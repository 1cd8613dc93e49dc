interface Props {
  googleMapApiKey: string;
  language: string;
}

export function PlaceSearchProvider(_props: Props) {
  return null;
}
