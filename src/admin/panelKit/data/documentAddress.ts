import { unwrap } from "@/core/backend/outcome";
import { queryClient } from "@/core/backend/queryClient";
import { storage } from "@/core/backend/storage";

const ADDRESS_SECONDS = 600;

/** Where a paper that somebody proves their identity with can be read: a signed address, reused for half its life. */
export async function documentAddress(path: string) {
  const { signedUrl } = await queryClient.fetchQuery({
    queryKey: ["document_address", path],
    queryFn: () => unwrap(storage.from("kyc-documents").createSignedUrl(path, ADDRESS_SECONDS)),
    staleTime: (ADDRESS_SECONDS / 2) * 1000,
  });
  return signedUrl;
}
