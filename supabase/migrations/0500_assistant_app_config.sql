-- Display texts that an operator can change without a release.
create table public.app_config (
  key text primary key,
  value_zh text not null,
  value_en text not null
);

alter table public.app_config enable row level security;

grant select on public.app_config to anon, authenticated;

create policy "Everyone reads the display texts" on public.app_config
  for select to anon, authenticated using (true);

insert into public.app_config (key, value_zh, value_en) values ('my_ai_subtitle', '您的专属AI', 'Your personal AI');
