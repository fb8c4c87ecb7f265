-- A user's registration in an event, and their running totals. No client writes here.

create table public.pageant_contestants (
  id uuid primary key default gen_random_uuid(),
  event_id uuid not null references public.pageant_events on delete cascade,
  user_id uuid not null references public.users on delete cascade,
  display_name text not null check (length(display_name) between 1 and 64),
  -- A country's code if the event's theme shows flags, else free text such as a genre.
  country_code text not null check (length(country_code) between 1 and 64),
  contestant_number integer not null check (contestant_number between 1 and 200),
  bio text check (length(bio) <= 200),
  status text not null default 'pending' check (status in ('pending', 'approved', 'active', 'eliminated', 'withdrew')),
  avatar_id uuid references public.my_ai_avatars on delete set null,
  knowledge_base_id uuid references public.act_knowledge_bases on delete set null,
  -- Kept by each vote's transaction, so that no reader counts votes.
  free_votes bigint not null default 0,
  paid_votes bigint not null default 0,
  package_votes bigint not null default 0,
  lottery_votes bigint not null default 0,
  total_engagement_points bigint not null default 0 check (total_engagement_points >= 0),
  engagement_votes bigint not null default 0,
  total_votes bigint not null
    generated always as (free_votes + paid_votes + package_votes + lottery_votes + engagement_votes) stored,
  created_at timestamptz not null default now(),
  unique (event_id, contestant_number),
  unique (user_id, event_id)
);

create index on public.pageant_contestants (avatar_id);
create index on public.pageant_contestants (knowledge_base_id);

alter table public.pageant_contestants enable row level security;

grant select on public.pageant_contestants to authenticated;
-- Everything but the user's id.
grant select (
  id, event_id, display_name, country_code, contestant_number, bio, status, avatar_id, free_votes, paid_votes,
  package_votes, lottery_votes, total_engagement_points, engagement_votes, total_votes, created_at
) on public.pageant_contestants to anon;

create policy "Anyone reads contestants past review, and users their own registrations" on public.pageant_contestants
  for select using (status <> 'pending' or user_id = (select auth.uid()));

-- Nobody else sees a registration under review, yet it has its number.
create function public.pageant_number_is_taken(p_event_id uuid, p_number integer) returns boolean
language sql stable security definer set search_path = '' as $$
  select exists (
    select from public.pageant_contestants where event_id = p_event_id and contestant_number = p_number);
$$;

grant execute on function public.pageant_number_is_taken to authenticated;

grant select (id, head_url) on public.my_ai_avatars to anon;

create policy "Anyone sees contestants' avatars" on public.my_ai_avatars
  for select using (id in (select avatar_id from public.pageant_contestants where status <> 'pending'));

create function private.count_engagement_votes() returns trigger
language plpgsql set search_path = '' as $$
begin
  new.engagement_votes :=
    floor(new.total_engagement_points / greatest(private.setting_number('arena.engagement_to_vote_ratio', 100), 1));
  return new;
end;
$$;

create trigger count_engagement_votes before insert or update of total_engagement_points on public.pageant_contestants
  for each row execute function private.count_engagement_votes();

create function private.recount_engagement_votes() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  -- Naming the column is enough to run the trigger above.
  update public.pageant_contestants set total_engagement_points = total_engagement_points
  where total_engagement_points > 0;
  return null;
end;
$$;

create trigger recount_engagement_votes after update on public.admin_config
  for each row when (new.key = 'arena.engagement_to_vote_ratio') execute function private.recount_engagement_votes();

create view public.contestant_total_votes with (security_invoker = true) as
select
  event_id, id as contestant_id,
  rank() over (partition by event_id order by total_votes desc, total_engagement_points desc, contestant_number) as rank,
  display_name, contestant_number, country_code,
  free_votes, paid_votes, package_votes, lottery_votes, engagement_votes, total_votes
from public.pageant_contestants
where status = 'active';

grant select on public.contestant_total_votes to anon, authenticated;

-- The detail of 'requirements_missing' names what the user lacks, parted by commas.
create function private.register_pageant_contestant(
  p_user_id uuid, p_slug text, p_name text, p_attribute text, p_number integer, p_bio text, p_base_id uuid
) returns void
language plpgsql set search_path = '' as $$
declare
  v_event public.pageant_events;
  v_account public.users;
  v_avatar public.my_ai_avatars;
  v_missing text;
begin
  select * into v_event from public.pageant_events where slug = p_slug;
  if not found then raise 'event_not_found'; end if;
  if v_event.status <> 'registration' then raise 'registration_closed'; end if;

  select * into v_account from public.users where user_id = p_user_id;
  select * into v_avatar from public.my_ai_avatars where user_id = p_user_id and is_active;
  select string_agg(name, ',') into v_missing
  from (values
    ('kyc', v_account.kyc_status in ('verified', 'completed')),
    ('avatar_head', v_avatar.head_url <> ''),
    ('avatar_half', v_avatar.half_url <> ''),
    ('avatar_full', v_avatar.full_url <> ''),
    ('voice', v_account.voice_id <> ''),
    ('knowledge_base', exists (select from public.act_knowledge_bases where id = p_base_id and owner_id = p_user_id))
  ) as requirements (name, is_met)
  where is_met is not true;
  if v_missing is not null then raise 'requirements_missing' using detail = v_missing; end if;

  insert into public.pageant_contestants
    (event_id, user_id, display_name, country_code, contestant_number, bio, avatar_id, knowledge_base_id)
  values (v_event.id, p_user_id, p_name, p_attribute, p_number, p_bio, v_avatar.id, p_base_id)
  on conflict do nothing;
  if found then return; end if;

  perform from public.pageant_contestants where user_id = p_user_id and event_id = v_event.id;
  raise '%', case when found then 'already_registered' else 'number_taken' end;
end;
$$;

-- For an operator: no screen reviews a registration. The answer names whom it was about, and their former status takes
-- a mistake back.
create function private.review_pageant_contestant(p_slug text, p_number integer, p_status text) returns text
language plpgsql set search_path = '' as $$
declare
  v_event constant public.pageant_events := (select event from public.pageant_events as event where slug = p_slug);
  v_former public.pageant_contestants;
begin
  select * into v_former from public.pageant_contestants
  where contestant_number = p_number and event_id = v_event.id for update;
  if not found then raise 'contestant_not_found'; end if;
  update public.pageant_contestants set status = p_status where id = v_former.id;
  if v_former.status = 'pending' and p_status in ('approved', 'active') then
    perform private.tell_as_my_ai(
      v_former.user_id,
      format('🎉 You are in: your registration for "%s" was approved, as number %s.', v_event.name, p_number),
      format('🎉 你在「%s」的报名已通过审核，编号 %s。', v_event.name, p_number));
  elsif v_former.status <> 'pending' and p_status = 'pending' then
    perform private.tell_as_my_ai(
      v_former.user_id,
      format('Your registration for "%s" is under review again.', v_event.name),
      format('你在「%s」的报名正在重新审核。', v_event.name));
  end if;
  return format('%s: %s, before %s', v_former.display_name, p_status, v_former.status);
end;
$$;
