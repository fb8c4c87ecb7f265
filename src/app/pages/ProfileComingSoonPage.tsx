import { useSearchParams } from "react-router";
import { CheckoutReturn } from "@/wallet/purchase/CheckoutReturn";
import ComingSoonPage from "./ComingSoonPage";

/** The checkout returns to the profile's address. While there is no profile, the buyer goes on to the wallet. */
export default function ProfileComingSoonPage() {
  const [query] = useSearchParams();
  return query.get("recharge") === "success" ? <CheckoutReturn next="/home/wallet" /> : <ComingSoonPage />;
}
