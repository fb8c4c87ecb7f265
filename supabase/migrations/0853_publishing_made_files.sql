-- Files that the server makes for a user out of others: the copy that goes with a post, while the chat keeps the original,
-- and a video with its sound mixed in.

create table private.made_files (
  user_id uuid not null references auth.users on delete cascade,
  -- Of what it was made from.
  source_digest bytea not null,
  file_id uuid not null references storage.objects on delete cascade,
  -- My AI made the original for the user.
  is_my_ais boolean not null,
  primary key (user_id, source_digest)
);

create index on private.made_files (file_id);

alter table private.made_files enable row level security;

-- Whoever asks again, as after a lost reply, gets the same file. But not one that its owner has deleted since: such an
-- address never comes back.
create function private.find_made_file(p_user_id uuid, p_source text) returns text
language plpgsql stable set search_path = '' as $$
begin
  return (
    select name from private.made_files join storage.objects as file on file.id = file_id
    where user_id = p_user_id and source_digest = sha256(convert_to(p_source, 'utf8'))
      and not exists (
        select from private.file_uses as known
        where known.bucket_id = file.bucket_id and known.name = file.name and uses <= 0
      )
  );
end;
$$;

-- Gives the file that stands from now on: another one, if two were made at once.
create function private.note_made_file(p_user_id uuid, p_source text, p_original text, p_name text) returns text
language plpgsql set search_path = '' as $$
declare
  v_earlier text;
begin
  perform pg_advisory_xact_lock(hashtextextended('made-file:' || p_user_id, 0));
  v_earlier := private.find_made_file(p_user_id, p_source);
  if v_earlier is null then
    insert into private.made_files
    select p_user_id, sha256(convert_to(p_source, 'utf8')), id, private.was_made_for(p_user_id, p_original)
    from storage.objects where bucket_id = 'published-media' and name = p_name
    on conflict (user_id, source_digest) do update set file_id = excluded.file_id;
  end if;
  return coalesce(v_earlier, p_name);
end;
$$;
