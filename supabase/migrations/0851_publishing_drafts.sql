-- Videos that are submitted to a channel which needs a review.

create table public.publish_drafts (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references auth.users on delete cascade,
  channel text not null check (channel in ('mall', 'news')),
  content_type text not null check (content_type in ('video')),
  content_url text not null check (length(content_url) <= 2000),
  thumbnail_url text check (length(thumbnail_url) <= 2000),
  title text check (length(title) <= 500),
  description text check (length(description) <= 50000),
  metadata jsonb check (length(metadata::text) <= 256000),
  review_status text not null default 'pending' check (review_status in ('pending', 'approved', 'rejected', 'withdrawn')),
  -- What it became.
  post_id uuid references public.posts on delete set null,
  created_at timestamptz not null default now()
);

create index on public.publish_drafts (user_id, created_at desc);
create index on public.publish_drafts (post_id);

alter table public.publish_drafts enable row level security;
-- A submission counts as a post.
call private.limit_inserts('public.publish_drafts', 10, '6 hours', 'public.posts', 20);

grant select, insert (id, user_id, channel, content_type, content_url, thumbnail_url, title, description, metadata)
on public.publish_drafts to authenticated;

create trigger insert_once before insert on public.publish_drafts
  for each row when (current_user = 'authenticated') execute function private.insert_once();

create policy "Users keep their own submissions" on public.publish_drafts
  for all to authenticated using (user_id = (select auth.uid()));

-- An operator decides in the SQL editor, as docs/features/publishing.md describes. The author is told by My AI.
create function private.decide_submission(p_id uuid, p_from text[], p_to text, p_english text, p_chinese text)
returns public.publish_drafts
language plpgsql set search_path = '' as $$
declare
  v_draft public.publish_drafts;
begin
  update public.publish_drafts set review_status = p_to where id = p_id and review_status = any (p_from)
  returning * into v_draft;
  if not found then
    raise 'submission_not_open';
  end if;
  perform private.tell_as_my_ai(
    v_draft.user_id,
    format(p_english, left(coalesce(v_draft.title, '…'), 40), case v_draft.channel when 'mall' then 'Zumi Mall' else 'News' end),
    format(p_chinese, left(coalesce(v_draft.title, '…'), 40), case v_draft.channel when 'mall' then 'Zumi Mall' else '新闻' end));
  return v_draft;
end;
$$;

-- Publishes it, and gives the post's id.
create function private.approve_submission(p_id uuid) returns uuid
language plpgsql set search_path = '' as $$
declare
  v_draft constant public.publish_drafts := private.decide_submission(
    p_id, '{pending}', 'approved', '✅ “%s” was approved and is now in %s.', '✅ 《%s》已通过审核，并发布到 %s。');
  v_post_id uuid;
begin
  insert into public.posts (user_id, type, title, description, media_url, thumbnail_url, metadata)
  values (
    v_draft.user_id, case v_draft.channel when 'mall' then 'product' else 'news' end, v_draft.title,
    left(v_draft.description, 10000), v_draft.content_url, v_draft.thumbnail_url, '{"source": "submission"}'
  )
  returning id into v_post_id;
  update public.publish_drafts set post_id = v_post_id where id = p_id;
  return v_post_id;
end;
$$;

-- The reason is shown as it is written, in either language.
create function private.refuse_submission(p_id uuid, p_reason text) returns void
language plpgsql set search_path = '' as $$
begin
  perform private.decide_submission(
    p_id, '{pending}', 'rejected',
    '❌ “%s” was not accepted for %s. ' || replace(p_reason, '%', '%%'),
    '❌ 《%s》未通过 %s 的审核。' || replace(p_reason, '%', '%%'));
end;
$$;

-- Takes back what was approved, or was submitted by mistake.
create function private.withdraw_submission(p_id uuid) returns void
language plpgsql set search_path = '' as $$
declare
  v_draft constant public.publish_drafts := private.decide_submission(
    p_id, '{pending, approved}', 'withdrawn', '↩️ “%s” was withdrawn from %s.', '↩️ 《%s》已从 %s 撤回。');
begin
  delete from public.posts where id = v_draft.post_id;
end;
$$;
