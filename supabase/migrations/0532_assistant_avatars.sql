-- Profile photos, and the look of a user's AI persona in its three framings.

create table public.my_ai_avatars (
  id uuid primary key default gen_random_uuid(),
  user_id uuid not null references public.users on delete cascade,
  head_url text check (length(head_url) <= 2000),
  half_url text check (length(half_url) <= 2000),
  full_url text check (length(full_url) <= 2000),
  source text not null default 'template' check (source in ('template', 'upload', 'mixed')),
  template_id text check (template_id is null or source = 'template') check (length(template_id) <= 64),
  is_active boolean not null default true,
  created_at timestamptz not null default now(),
  updated_at timestamptz not null default now()
);

create index on public.my_ai_avatars (user_id);
create unique index on public.my_ai_avatars (user_id) where is_active;

create trigger touch_updated_at before update on public.my_ai_avatars
  for each row execute function private.touch_updated_at();

alter table public.my_ai_avatars enable row level security;
call private.limit_inserts('public.my_ai_avatars', 100, '1 hour');

grant
  select,
  insert (user_id, head_url, half_url, full_url, source, template_id, is_active),
  update (head_url, half_url, full_url, source, template_id, is_active)
on public.my_ai_avatars to authenticated;

create policy "Avatars are written by their owner" on public.my_ai_avatars
  for all to authenticated using (user_id = (select auth.uid()));

insert into storage.buckets (id, name, public, file_size_limit, allowed_mime_types)
values ('avatars', 'avatars', true, 10 * 1024 * 1024, private.picture_types());

-- "templates/" matches neither folder, so only the server writes there.
create policy "Users upload pictures into their own avatar folders" on storage.objects
  for insert to authenticated
  with check (
    bucket_id = 'avatars'
    and (name like (select auth.uid())::text || '/%' or name like 'users/' || (select auth.uid())::text || '/%')
  );
