-- My AI reports on a post that went to an outside platform, at the nodes of its author's cadence.

create table public.user_preferences (
  user_id uuid primary key references public.users on delete cascade,
  -- `{ preset, nodes }`. Empty stands for the default cadence.
  publish_report_schedule jsonb check (jsonb_typeof(publish_report_schedule) = 'object')
    check (length(publish_report_schedule::text) <= 500)
);

alter table public.user_preferences enable row level security;
call private.limit_inserts('public.user_preferences', 20, '1 day');

grant select, insert, update on public.user_preferences to authenticated;

create policy "Users keep their own preferences" on public.user_preferences
  for all to authenticated using (user_id = (select auth.uid()));

-- The nodes of all cadences. A tracked post is looked at on each, so a change of cadence holds for it at once.
create view private.report_nodes (code, after, is_default) with (security_invoker) as
values
  ('D1', interval '1 day', false), ('D2', '2 days', true), ('D3', '3 days', false), ('W1', '1 week', true),
  ('W2', '2 weeks', false), ('M1', '1 month', true), ('Q1', '3 months', true), ('Y1', '1 year', true);

alter table public.publish_tracking
  -- The nodes up to this time have been dealt with.
  add column polled_at timestamptz,
  -- How often the figures of the due node could not be read.
  add column failed_polls integer not null default 0;

-- A row starts at "D2" whatever the cadence, which would miss a report on the first day.
create function private.poll_from_first_day() returns trigger
language plpgsql set search_path = '' as $$
begin
  new.next_poll_at := new.published_at + interval '1 day';
  return new;
end;
$$;

create trigger poll_from_first_day before insert on public.publish_tracking
  for each row execute function private.poll_from_first_day();

-- `node` is the latest node of the author's cadence that has passed since the last poll, if any.
create view private.due_publish_polls with (security_invoker) as
select tracking.id, platform, external_id, next_poll_at, (
  select code from private.report_nodes
  where coalesce(preferences.publish_report_schedule -> 'nodes' ? code, is_default)
    and published_at + after <= now() and published_at + after > coalesce(polled_at, published_at)
  order by after desc limit 1
) as node
from public.publish_tracking as tracking
left join public.user_preferences as preferences using (user_id)
where status = 'active' and next_poll_at <= now();

-- Moves a due row on to its next node, with a report if there are figures. Of two runs, only the first does.
create function private.finish_publish_poll(p_id uuid, p_node text, p_views bigint, p_likes bigint) returns void
language plpgsql set search_path = '' as $$
declare
  tracking public.publish_tracking;
  upcoming record;
  v_title text;
  v_friends bigint;
begin
  select * into tracking from public.publish_tracking
  where id = p_id and status = 'active' and next_poll_at <= now() for no key update;
  if not found then return; end if;

  select code, tracking.published_at + after as due_at into upcoming
  from private.report_nodes where tracking.published_at + after > now() order by after limit 1;

  update public.publish_tracking
  set polled_at = now(), failed_polls = 0, next_poll_at = upcoming.due_at,
    current_node = coalesce(upcoming.code, current_node),
    status = case when upcoming.code is null then 'completed' else status end
  where id = p_id;
  if p_node is null then return; end if;

  v_title := coalesce((select ' · ' || left(nullif(title, ''), 40) from public.posts where id = tracking.post_id), '');
  select count(*) into v_friends from public.friendships
  where tracking.user_id in (user_a_id, user_b_id) and is_active and a_confirmed and b_confirmed
    and greatest(a_confirmed_at, b_confirmed_at) > tracking.published_at;

  perform private.tell_as_my_ai(
    tracking.user_id,
    format(E'📊 Publish report %s · %s%s\nViews %s · Likes %s · New friends %s',
      overlay(p_node placing '+' from 2 for 0), initcap(tracking.platform), v_title, p_views, p_likes, v_friends),
    format(E'📊 投放回馈 %s · %s%s\n观看 %s · 点赞 %s · 新朋友 %s',
      overlay(p_node placing '+' from 2 for 0), initcap(tracking.platform), v_title, p_views, p_likes, v_friends)
  );
end;
$$;

-- A platform may be down for a day. A post that is gone never answers, so its node then passes without a report.
create function private.put_off_publish_poll(p_id uuid) returns void
language plpgsql set search_path = '' as $$
begin
  update public.publish_tracking set failed_polls = failed_polls + 1, next_poll_at = now() + interval '6 hours'
  where id = p_id and next_poll_at <= now() and failed_polls < 4;
  if not found then
    perform private.finish_publish_poll(p_id, null, null, null);
  end if;
end;
$$;

insert into private.jobs (name, every) values ('deliver-post-reports', '5 minutes');
