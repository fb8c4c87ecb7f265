import { toast } from "sonner";
import { useNavigate } from "@/ui/frame/useNavigate";
import { useExclusive } from "../async/useExclusive";
import { explainFailure } from "../backend/explainFailure";
import { useText } from "../language/useText";
import { findByNumber } from "./findByNumber";
import { isZumiNumber } from "./zumiNumber";

const gone = { en: "This number no longer leads to anyone", zh: "此号码已无法联系到对方" };

/** The parameters that name a person. */
const PERSON_KEYS = ["u", "to"];

/** The parameter of a path of the app that names a person by their number, as in "/home/add-friend?u=21150001234". */
export function personKeyOf(path: string) {
  const query = new URLSearchParams(path.split("?")[1]);
  return PERSON_KEYS.find((key) => isZumiNumber(query.get(key) ?? ""));
}

/**
 * Opens a page to which something written leads, be it a message, a notice or a card. A number in its path means whoever
 * went by it then, and may be a stranger's by now.
 */
export function useFollowPath() {
  const t = useText();
  const navigate = useNavigate();
  const [, run] = useExclusive();

  async function follow(path: string, writtenAt: string) {
    const key = personKeyOf(path);
    if (!key) return void navigate(path);
    const [page, search] = path.split("?");
    const query = new URLSearchParams(search);
    try {
      const person = await findByNumber(query.get(key) ?? "", writtenAt);
      if (!person) return void toast.info(t(gone));
      query.set(key, person.zumi_number);
      navigate(`${page}?${query}`);
    } catch (error) {
      toast.error(explainFailure(error));
    }
  }

  // Each further press while the person is looked up would leave the page in the history once more.
  return (path: string, writtenAt: string) => run(() => follow(path, writtenAt));
}
