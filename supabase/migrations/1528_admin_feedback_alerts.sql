-- Urgent feedback: the chat messages that `send_feedback_message` has marked. The platform's owner reaches them
-- through two procedures, because a row rule of theirs would be weighed for every message that anyone reads.

create index feedback_alerts on public.chat_messages (created_at desc) where metadata ->> 'p0_alert' = 'true';

-- Apart from the message, which its sender reads.
create table private.alert_analyses (
  alert_id uuid primary key references public.chat_messages on delete cascade,
  analysis jsonb not null
);

alter table private.alert_analyses enable row level security;

create function private.require_platform_owner() returns void
language plpgsql stable set search_path = '' as $$
begin
  if not exists (
    select from public.admin_roles
    where user_id = (select auth.uid()) and tier = 'platform' and revoked_at is null
      and notes = private.setting_text('admin.owner_marker', null)
  ) then
    raise 'not_platform_owner';
  end if;
end;
$$;

create function public.list_feedback_alerts()
returns table (id uuid, content text, metadata jsonb, created_at timestamptz, sender_id uuid)
language sql stable security definer set search_path = '' as $$
  select private.require_platform_owner();
  select id, content, metadata || jsonb_strip_nulls(jsonb_build_object('llm_analysis', analysis)), created_at, sender_id
  from public.chat_messages left join private.alert_analyses on alert_id = id
  where metadata ->> 'p0_alert' = 'true'
  -- What is open comes first: a danger to a child, then the gravest, and of equals the one that has waited longest.
  order by
    coalesce(metadata ->> 'alert_status', 'new') in ('new', 'fixing') desc,
    coalesce(metadata ->> 'source' = 'child-safety', false) desc, metadata ->> 'severity', created_at, id;
$$;

-- Merges into the stored metadata, so an earlier hash stays. What is "fixed" has one; a report that needed a deed and no
-- change of the app is "handled".
create function public.set_alert_status(p_alert_id uuid, p_status text, p_commit_hash text default null)
returns void
language plpgsql security definer set search_path = '' as $$
declare
  v_hash text := nullif(btrim(p_commit_hash), '');
begin
  perform private.require_platform_owner();
  if p_status is null or p_status not in ('new', 'fixing', 'fixed', 'handled', 'wontfix') or length(v_hash) > 100 then
    raise 'VALIDATION_ERROR';
  elsif p_status = 'fixed' and v_hash is null then
    raise 'commit_hash_required';
  end if;

  update public.chat_messages
  set metadata = metadata || jsonb_strip_nulls(jsonb_build_object(
    'alert_status', p_status,
    'commit_hash', v_hash,
    'alert_updated_at', to_char(now() at time zone 'UTC', 'YYYY-MM-DD"T"HH24:MI:SS.MS"Z"')))
  where id = p_alert_id and metadata ->> 'p0_alert' = 'true';
  if not found then
    raise 'NOT_FOUND';
  end if;
end;
$$;

grant execute on function public.list_feedback_alerts, public.set_alert_status to authenticated;

insert into private.jobs (name, every) values ('feedback-triage', '1 minute');

-- What a report was about, kept when it is removed. No row rule opens it, so only the platform's secret key does.
insert into storage.buckets (id, name, public, file_size_limit) values ('evidence', 'evidence', false, 200 * 1024 * 1024);
