/*
 * Lists the signed-in user's posts in two columns, filtered by type and loaded page by page. The
 * chosen type lives in the address, so it survives a reload and can be linked to. A tap on a chip
 * changes the address, which changes the query and so the list.
 */
import { useInfiniteQuery } from "@tanstack/react-query";
import { SquarePen } from "lucide-react";
import { useSearchParams } from "react-router";
import { EmptyPast } from "@/core/auth/HiddenPast";
import { useAuthReady } from "@/core/auth/session";
import { useText } from "@/core/language/useText";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { Chip, ChipRow } from "@/ui/actions/Chip";
import { centreInRow } from "@/ui/actions/centreInRow";
import { Page } from "@/ui/frame/Page";
import { PagedList } from "@/ui/frame/PagedList";
import { myPostsQuery } from "./api";
import { MyPostCard } from "./MyPostCard";
import { myPostsTypeFilters, textRule, texts } from "./texts";

export default function ProfilePostsPage() {
  const t = useText(textRule);
  const [search, setSearch] = useSearchParams();
  // An empty "?type=" counts as "all" too, which ?? would not catch.
  const type = search.get("type") || "all";
  const posts = useInfiniteQuery(myPostsQuery(useAuthReady().accountId, type));

  // Choosing "all" drops the parameter. Replacing the history entry lets Back leave the page
  // instead of stepping through earlier filters.
  const filters = (
    <ChipRow>
      {myPostsTypeFilters.map(({ key, ...name }) => (
        <Chip
          key={key}
          ref={key === type ? centreInRow : undefined}
          selected={key === type}
          onClick={() => setSearch(key === "all" ? {} : { type: key }, { replace: true })}
        >
          {t(name)}
        </Chip>
      ))}
    </ChipRow>
  );
  const create = <ButtonLink to="/home/create?publish=1">{t(texts.create)}</ButtonLink>;

  return (
    <Page title={t(texts.title)} backFallback="/home/profile" toolbar={filters}>
      <PagedList query={posts} empty={<EmptyPast icon={SquarePen} title={t(texts.none)} action={create} />}>
        {(rows) => (
          <div className="grid grid-cols-2 gap-3">
            {rows.map((post) => (
              <MyPostCard key={post.id} post={post} />
            ))}
          </div>
        )}
      </PagedList>
    </Page>
  );
}
