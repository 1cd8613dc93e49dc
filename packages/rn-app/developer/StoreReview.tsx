import { Button } from "@tarvik/rn-components/Button";
import { Title6 } from "@tarvik/rn-components/typography";
import { useToast } from "@tarvik/rn-components/useToast";

import { askForStoreReview } from "../askForStoreReview";

export function StoreReview() {
  const toast = useToast();
  const request = () => askForStoreReview().catch((error) => toast.error(String(error)));
  return (
    <>
      <Title6>Store review</Title6>
      <Button onPress={request}>Request store review</Button>
    </>
  );
}
