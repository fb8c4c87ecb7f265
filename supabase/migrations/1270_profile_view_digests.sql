-- My AI tells an author how often a post was viewed, for as long and as often as they ask.

create table public.post_view_subscriptions (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references public.users on delete cascade,
  post_id uuid not null references public.posts on delete cascade,
  window_code text not null default '1d' check (window_code in ('1d', '1w', '1m', '3m', '6m', '1y')),
  frequency text not null default 'daily' check (frequency in ('hourly', 'daily', 'on_expire')),
  active boolean not null default true,
  started_at timestamptz not null default now(),

  -- Kept by the backend.
  expires_at timestamptz,
  next_digest_at timestamptz,
  -- The post's count when the author was last told, or switched this on.
  known_views bigint not null default 0,
  unique (user_id, post_id)
);

create index on public.post_view_subscriptions (post_id);
create index on public.post_view_subscriptions (next_digest_at) where active;

alter table public.post_view_subscriptions enable row level security;
call private.limit_inserts('public.post_view_subscriptions', 300, '1 hour');

grant
  select,
  insert (user_id, post_id, window_code, frequency, active, started_at),
  update (user_id, post_id, window_code, frequency, active, started_at)
on public.post_view_subscriptions to authenticated;

create policy "Authors follow their own posts" on public.post_view_subscriptions
  for all to authenticated using (user_id = (select auth.uid()))
  with check (
    user_id = (select auth.uid())
    and exists (select from public.posts where id = post_id and user_id = (select auth.uid()))
  );

create function private.next_digest_time(p_frequency text, p_after timestamptz, p_expires_at timestamptz)
returns timestamptz
language sql stable set search_path = '' as $$
  select least(
    p_expires_at, p_after + case p_frequency when 'hourly' then interval '1 hour' when 'daily' then '1 day' end
  );
$$;

create function private.start_view_window() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  -- Not the device's clock, whose word could also put an author at the head of the job's queue for good.
  new.started_at := now();
  new.expires_at := new.started_at + case new.window_code
    when '1d' then interval '1 day' when '1w' then '1 week' when '1m' then '1 month'
    when '3m' then '3 months' when '6m' then '6 months' else '1 year'
  end;
  new.next_digest_at := private.next_digest_time(new.frequency, new.started_at, new.expires_at);
  -- A change of window or frequency keeps the views that have not been told yet.
  if old.active is not true or old.post_id <> new.post_id then
    new.known_views := coalesce((select view_count from public.posts where id = new.post_id), 0);
  end if;
  return new;
end;
$$;

create trigger start_view_window
  before insert or update of post_id, window_code, frequency, started_at on public.post_view_subscriptions
  for each row execute function private.start_view_window();

-- A line of the assistant's in the user's My AI chat, in the language that they read.
create function private.tell_as_my_ai(
  p_user_id uuid, p_english text, p_chinese text, p_metadata jsonb default '{}'
) returns void
language plpgsql set search_path = '' as $$
declare
  v_caller constant text := current_setting('request.jwt.claims', true);
begin
  -- Written for nobody who is signed in, or it would count among what its cause, such as an asker, may write themselves.
  perform set_config('request.jwt.claims', '', true);
  insert into public.chat_messages (conversation_id, sender_id, content_type, content, metadata)
  select private.find_or_create_personal_chat(user_id, 'my_ai'), user_id, 'ai',
    -- A stranger's name in it makes no link.
    replace(case when language like 'zh%' then p_chinese else p_english end, '://', ' '),
    -- It is no part of the conversation: "buy it" does not mean a number that is named here.
    p_metadata || '{"is_notice": true}'
  from public.user_profiles where user_id = p_user_id;
  perform set_config('request.jwt.claims', v_caller, true);
end;
$$;

-- What `tell_as_my_ai` takes for a button under the line. A number in the path leads to whoever has it as that is written.
create function private.page_button(p_english text, p_chinese text, p_path text) returns jsonb
language sql immutable set search_path = '' as $$
  select jsonb_build_object('inline_actions', jsonb_build_array(jsonb_build_object(
    'id', 'answer', 'label_en', p_english, 'label_cn', p_chinese, 'action', 'open_page', 'path', p_path)));
$$;

-- A period without new views passes in silence, unless it is the last.
create function private.deliver_view_digests() returns void
language plpgsql set search_path = '' as $$
declare
  due record;
begin
  for due in
    select
      subscription.*, post.view_count, post.view_count - known_views as new_views, expires_at <= now() as is_last,
      left(coalesce(nullif(post.title, ''), nullif(post.description, ''), '…'), 40) as title
    from public.post_view_subscriptions as subscription
    join public.posts as post on post.id = subscription.post_id
    where active and next_digest_at <= now()
    order by next_digest_at limit 500
    for no key update of subscription skip locked
  loop
    update public.post_view_subscriptions
    set known_views = due.view_count, active = not due.is_last,
      next_digest_at = private.next_digest_time(frequency, now(), expires_at)
    where id = due.id;

    continue when due.new_views = 0 and not due.is_last;
    perform private.tell_as_my_ai(
      due.user_id,
      format('👁 New views of “%s”: %s (%s in all).', due.title, due.new_views, due.view_count)
        || case when due.is_last then ' Its tracking window has ended.' else '' end,
      format('👁 《%s》新增 %s 次浏览，累计 %s 次。', due.title, due.new_views, due.view_count)
        || case when due.is_last then '追踪周期已结束。' else '' end
    );
  end loop;
end;
$$;
