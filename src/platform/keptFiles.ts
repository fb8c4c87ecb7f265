/** The files that the browser keeps under a name, with the parameters of their addresses. They outlive the page. */
export async function readKeptFiles(name: string): Promise<{ file: File; about: URLSearchParams }[]> {
  // The check comes first because open() would create an empty cache under the name.
  if (!globalThis.caches || !(await caches.has(name))) return [];
  const kept = await caches.open(name);
  const files = await Promise.all(
    (await kept.keys()).map(async (request) => {
      // An entry that was dropped after keys() listed it has no match. It becomes undefined here
      // and is filtered out below.
      const content = await (await kept.match(request))?.blob();
      const about = new URL(request.url).searchParams;
      return (
        content && { about, file: new File([content], about.get("name") ?? "file", { type: content.type }) }
      );
    }),
  );
  return files.filter((file) => file !== undefined);
}

/** They are given out once. */
export async function takeKeptFiles(name: string): Promise<File[]> {
  const kept = await readKeptFiles(name);
  // Deleted only once every body has been read. A second call then finds no cache and gives an
  // empty list.
  await globalThis.caches?.delete(name);
  return kept.map(({ file }) => file);
}

const addressOf = (name: string, id: string) => `/${name}/${id}`;

export async function keepFile(name: string, id: string, file: File): Promise<void> {
  const about = new URLSearchParams({ id, name: file.name });
  const kept = await globalThis.caches?.open(name);
  // The file's name travels in the query, since the stored response holds only content and type;
  // readKeptFiles takes it from there.
  await kept?.put(`${addressOf(name, id)}?${about}`, new Response(file));
}

export async function dropKeptFile(name: string, id: string): Promise<void> {
  const kept = await globalThis.caches?.open(name);
  // The caller knows the id but not the file's name in the query, so an exact match would find
  // nothing.
  await kept?.delete(addressOf(name, id), { ignoreSearch: true });
}
