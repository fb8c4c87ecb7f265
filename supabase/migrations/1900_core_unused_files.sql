-- A stored file goes once no row keeps it. Only a user's own rows keep what lies in their folder: whoever else notes the
-- address, in a message or as a product's picture, must not keep public what its owner has deleted.

-- How many rows keep a public file.
create table private.file_uses (
  bucket_id text not null,
  name text not null,
  uses integer not null,
  primary key (bucket_id, name)
);

create index on private.file_uses (bucket_id) where uses <= 0;

alter table private.file_uses enable row level security;

-- Whose a row is. It must say so itself, since a parent may be gone when the row is deleted: see `private.name_owner`.
create function private.owner_of_row(p_row jsonb) returns text
language sql immutable return coalesce(
  p_row ->> 'user_id', p_row ->> 'sender_id', p_row ->> 'creator_id', p_row ->> 'organizer_user_id'
);

-- The public files that a row keeps: anywhere in its texts, as the messages of a chat do. Not those that the platform
-- keeps for everybody, or a user could write down such an address and take it back.
create function private.files_of(p_row jsonb) returns table (bucket_id text, name text)
language sql stable set search_path = '' as $$
  select distinct parts[1], parts[2]
  -- Some texts are Markdown, with the address in brackets.
  from regexp_matches(p_row::text, '/storage/v1/object/public/([^/"\s]+)/([^"\\\s?#<>)]+)', 'g') as address (parts)
  where parts[1] in (select id from storage.buckets where public and id <> 'bgm-library')
    and parts[2] not like 'templates/%'
    and coalesce(
      private.owner_of_file(parts[1], parts[2]) = private.owner_of_row(p_row),
      private.owner_of_file(parts[1], parts[2]) is null
    )
    -- A burned message stays as a row, and so do a work that was removed and a submission that was decided.
    and p_row ->> 'deleted_at' is null and p_row ->> 'status' is distinct from 'removed'
    and coalesce(p_row ->> 'review_status', 'pending') = 'pending'
    -- Strangers write these into the user's own chat.
    and coalesce(p_row ->> 'content_type', '') !~ '_notification$';
$$;

-- These only tell what was done with a file, or show nothing but words, and keep none.
create function private.notes_about_files() returns regclass[]
language sql stable return array[
  'public.video_publish_tasks', 'private.outside_posts', 'private.publications_under_way', 'public.admin_audit_logs',
  'public.mobile_diagnostics', 'private.deeds', 'public.live_comments', 'public.email_threads', 'public.email_messages'
]::regclass[];

create function private.count_file_uses() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  insert into private.file_uses as known
  select bucket_id, name, sum(change) from (
    select *, 1 as change from private.files_of(to_jsonb(new))
    union all
    select *, -1 from private.files_of(to_jsonb(old))
  ) as changes
  group by bucket_id, name having sum(change) <> 0
  -- Always in one order, so that two writers do not wait for each other.
  order by bucket_id, name
  on conflict (bucket_id, name) do update set uses = known.uses + excluded.uses;
  return null;
end;
$$;

-- A part of `private.guard_table`.
create procedure private.watch_files(p_table regclass)
language plpgsql set search_path = '' as $$
begin
  if p_table = any (private.notes_about_files())
    -- Its rows are counted already.
    or exists (select from pg_trigger where tgrelid = p_table and tgname = 'count_new_files')
  then
    return;
  end if;
  execute format(
    'create trigger count_new_files after insert on %1$s for each row
       when (new::text like ''%%/object/public/%%'') execute function private.count_file_uses();
     create trigger count_changed_files after update on %1$s for each row
       when ((old::text || new::text) like ''%%/object/public/%%'' and old::text <> new::text)
       execute function private.count_file_uses();
     create trigger count_deleted_files after delete on %1$s for each row
       when (old::text like ''%%/object/public/%%'') execute function private.count_file_uses()',
    p_table);
  -- The new triggers keep writers out until this commits, so no row is missed or counted twice.
  execute format(
    'insert into private.file_uses as known
     select file.bucket_id, file.name, count(*)
     from %s as present_row cross join private.files_of(to_jsonb(present_row)) as file
     where present_row::text like ''%%/object/public/%%''
     group by file.bucket_id, file.name
     on conflict (bucket_id, name) do update set uses = known.uses + excluded.uses',
    p_table);
end;
$$;

-- A file belongs to the storage service, so a server function removes it.
insert into private.jobs (name, every) values ('remove-unused-files', '1 minute');

-- Whether the file at this address is there, and will stay: one of the user's own, or one in nobody's folder.
create function private.has_file(p_user_id uuid, p_address text) returns boolean
language sql stable set search_path = '' as $$
  select exists (
    select from private.files_of(jsonb_build_object('user_id', p_user_id, 'address', p_address))
    join storage.objects using (bucket_id, name)
    left join private.file_uses as known using (bucket_id, name)
    where coalesce(uses, 1) > 0
  );
$$;

-- What a user uploaded, or had stored by a server function, and then never used, as when the page was closed before the
-- post was sent.
create function private.find_stray_files() returns void
language sql set search_path = '' as $$
  insert into private.file_uses
  select file.bucket_id, file.name, 0
  from storage.objects as file join storage.buckets as bucket on bucket.id = file.bucket_id
  where bucket.public and file.created_at < now() - interval '7 days'
    and (file.owner_id is not null or private.owner_of_file(file.bucket_id, file.name) is not null)
    -- Without this, each of millions of files is looked up by itself, every night.
    and not exists (
      select from private.file_uses as known where (known.bucket_id, known.name) = (file.bucket_id, file.name)
    )
  on conflict do nothing;
$$;

insert into private.jobs (name, at_time, function_name) values ('find-stray-files', '03:40', 'private.find_stray_files');
