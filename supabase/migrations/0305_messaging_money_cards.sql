-- A transfer or a red packet is shown by a text that names it (src/core/chat/conventions.ts). Anybody can
-- type such a text, so only the one true card is admitted.

create unique index one_card_for_each_transfer on public.chat_messages (right(content, 36))
  where content_type = 'text' and content ~ '^(🔥)?(🧧RP|💸XF)::';

create function private.check_money_card() returns trigger
language plpgsql security definer set search_path = '' as $$
declare
  card text[] := regexp_match(new.content, '^(?:🔥)?(🧧RP|💸XF)::([0-9a-f]{8}(?:-[0-9a-f]{4}){3}-[0-9a-f]{12})$');
begin
  if new.content_type <> 'text' or not exists (
    select from public.wallet_transfers as transfer
    join public.chat_conversations as chat on chat.id = new.conversation_id
    where transfer.id = card[2]::uuid and transfer.from_user_id = new.sender_id
      and transfer.kind = case card[1] when '🧧RP' then 'redpacket' else 'transfer' end
      and (
        transfer.to_user_id = any (chat.direct_pair)
        or exists (select from public.chat_members where conversation_id = chat.id and user_id = transfer.to_user_id)
      )
  ) or exists (
    -- The same id is a resend, which the client recognises by the key's own error.
    select from public.chat_messages
    where content_type = 'text' and content ~ '^(🔥)?(🧧RP|💸XF)::' and right(content, 36) = card[2] and id <> new.id
  ) then
    raise 'false_money_card';
  end if;
  return new;
end;
$$;

-- The client looks for the marker behind burn marks and spaces too.
create trigger check_money_card before insert on public.chat_messages
  for each row when (new.content_type in ('text', 'image', 'video') and new.content ~ '^(🔥.*)?(🧧RP|💸XF)::')
  execute function private.check_money_card();
