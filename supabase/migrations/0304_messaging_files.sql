-- Pictures and files sent in chats, and the materials of creation tasks. Whoever has an address reads it.

insert into storage.buckets (id, name, public, file_size_limit, allowed_mime_types)
values ('task-materials', 'task-materials', true, 50 * 1024 * 1024,
  -- A chat sends any file, but what is not on the list only to be downloaded.
  private.media_types() || '{application/pdf,text/plain,application/octet-stream}');

create policy "Users upload chat files under their own id" on storage.objects
  for insert to authenticated
  with check (bucket_id = 'task-materials' and (storage.foldername(name))[1] = (select auth.uid())::text);

create policy "Users list their own chat files" on storage.objects
  for select to authenticated
  using (bucket_id = 'task-materials' and (storage.foldername(name))[1] = (select auth.uid())::text);

-- Nobody can be put back into a group that everybody has left, so its pictures need not stay public. A file stays: a
-- member may have passed its link on.
create function private.remove_left_pictures() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  v_caller constant text := current_setting('request.jwt.claims', true);
begin
  -- In nobody's name, or they would be more than its last member may change in a minute.
  perform set_config('request.jwt.claims', '', true);
  update public.chat_messages set deleted_at = now()
  where conversation_id = new.id and deleted_at is null and media_url is not null;
  perform set_config('request.jwt.claims', v_caller, true);
  return null;
end;
$$;

create trigger remove_left_pictures after update of member_count on public.chat_conversations
  for each row when (new.type = 'group' and old.member_count > 0 and new.member_count = 0)
  execute function private.remove_left_pictures();
