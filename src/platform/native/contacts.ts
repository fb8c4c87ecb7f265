/** Every phone number in the phone's address book, with its contact's name. Needs the contacts permission. */
export async function readContactNumbers() {
  const { Contacts } = await import("@capacitor-community/contacts");
  const { contacts } = await Contacts.getContacts({ projection: { name: true, phones: true } });
  return contacts.flatMap(({ name, phones = [] }) =>
    phones.map(({ number }) => ({ name: name?.display || name?.given || "", number: number ?? "" })),
  );
}
