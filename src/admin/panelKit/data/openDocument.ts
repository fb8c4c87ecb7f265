import { unwrap } from "@/core/backend/outcome";
import { queryClient } from "@/core/backend/queryClient";
import { storage } from "@/core/backend/storage";
import { openExternalLink } from "@/platform/openExternalLink";

const ADDRESS_SECONDS = 600;

/** Shows a paper that somebody proves their identity with, by a signed address that is reused for half its life. */
export async function openDocument(path: string) {
  const { signedUrl } = await queryClient.fetchQuery({
    queryKey: ["document_address", path],
    queryFn: () => unwrap(storage.from("kyc-documents").createSignedUrl(path, ADDRESS_SECONDS)),
    staleTime: (ADDRESS_SECONDS / 2) * 1000,
  });
  openExternalLink(signedUrl);
}
