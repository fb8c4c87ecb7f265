-- An announcement's course: draft, live, and then revoked or expired. The server functions have checked the operator.

create function private.draft_announcement(p_operator_id uuid, p_fields jsonb) returns uuid
language plpgsql set search_path = '' as $$
declare
  v_id uuid;
begin
  insert into public.platform_announcements (title, body, severity, target_filter, ends_at)
  select title, body, severity, target_filter, ends_at
  from jsonb_populate_record(null::public.platform_announcements, p_fields)
  returning id into v_id;
  perform private.audit(p_operator_id, 'announcement_created', 'platform_announcements', v_id::text, null, p_fields);
  return v_id;
end;
$$;

-- Refuses an announcement that nobody would see, and one whose country list would let everybody through.
create function private.publish_announcement(p_operator_id uuid, p_id uuid) returns uuid
language plpgsql set search_path = '' as $$
declare
  v_row public.platform_announcements;
begin
  update public.platform_announcements set status = 'live', starts_at = coalesce(starts_at, now())
  where id = p_id and status = 'draft'
  returning * into v_row;
  if not found then
    raise 'not_a_draft';
  elsif v_row.target_filter = '{}' then
    raise 'empty_audience';
  elsif v_row.target_filter -> 'country_codes' = '[]' then
    raise 'empty_country_list';
  elsif v_row.target_filter ? 'vip_min' and private.vip_rank(v_row.target_filter ->> 'vip_min') is null then
    raise 'unknown_level';
  elsif v_row.ends_at <= now() then
    raise 'already_ended';
  end if;
  perform private.audit(
    p_operator_id, 'announcement_published', 'platform_announcements', p_id::text,
    '{"status": "draft"}', '{"status": "live"}');
  return p_id;
end;
$$;

create function private.revoke_announcement(p_operator_id uuid, p_id uuid) returns void
language plpgsql set search_path = '' as $$
declare
  v_former text;
begin
  select status into v_former from public.platform_announcements
  where id = p_id and status in ('draft', 'live') for update;
  if not found then
    raise 'already_ended';
  end if;
  update public.platform_announcements set status = 'revoked' where id = p_id;
  perform private.audit(
    p_operator_id, 'announcement_revoked', 'platform_announcements', p_id::text,
    jsonb_build_object('status', v_former), '{"status": "revoked"}');
end;
$$;

create function private.expire_announcements() returns void
language sql set search_path = '' as $$
  with expired as (
    update public.platform_announcements set status = 'expired' where status = 'live' and ends_at <= now() returning id
  )
  select private.audit(
    null, 'announcement_expired', 'platform_announcements', id::text, '{"status": "live"}', '{"status": "expired"}')
  from expired;
$$;

insert into private.jobs (name, every, function_name)
values ('expire-announcements', '1 minute', 'private.expire_announcements');
