-- The arena console's Market tab decides on the number listings that wait for review.

grant update (status) on public.number_marketplace to authenticated;

create policy "User administrators approve or reject pending listings" on public.number_marketplace
  for update to authenticated
  using (status = 'pending' and (select private.administers_module('users')))
  with check (status in ('active', 'rejected') and (select private.administers_module('users')));
